namespace VellowMere;

/// <summary>The terms, which only players with Korean texts must accept.</summary>
public static class Consent
{
    /// <summary>The terms, one paragraph per line.</summary>
    public static string EulaText => ReadEulaFile("EULA_");
    public static string EulaDate => ReadEulaFile("EULA_date_").Split('\n')[0];

    public static bool IsEulaChanged() => EulaDate != Game.EtcSv.EulaStr;

    /// <summary>Whether the player must accept the terms now.</summary>
    public static bool IsRequired => Texts.Language == Texts.Korean && IsEulaChanged();

    static string ReadEulaFile(string filePrefix)
    {
        var language = Texts.Language == Texts.Korean ? Texts.Korean : Texts.English;
        using var text = new StreamReader(typeof(Consent).Assembly.GetManifestResourceStream($"EULA/{filePrefix}{language}")!);
        return text.ReadToEnd().ReplaceLineEndings("\n");
    }
}
