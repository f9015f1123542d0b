namespace VellowMere;

/// <summary>The terms that a player accepts before the first game, and again when they have changed.</summary>
public static class Consent
{
    /// <summary>One paragraph a line.</summary>
    public static string ConsentText => ReadConsent("EULA_");
    /// <summary>What is remembered of an accepted text.</summary>
    public static string ConsentDate => ReadConsent("EULA_date_").Split('\n')[0];

    public static bool IsEulaChanged() => ConsentDate != Game.EtcSv.EulaStr;

    /// <summary>Before the openings. Only one language asks for it.</summary>
    public static bool IsRequired => Texts.Language == Texts.Korean && IsEulaChanged();

    static string ReadConsent(string filePrefix)
    {
        var language = Texts.Language == Texts.Korean ? Texts.Korean : Texts.English;
        using var text = new StreamReader(typeof(Consent).Assembly.GetManifestResourceStream($"EULA/{filePrefix}{language}")!);
        return text.ReadToEnd().ReplaceLineEndings("\n");
    }
}
