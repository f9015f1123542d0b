namespace VellowMere;

/// The terms that a player accepts before the first game, and again when they have changed.
public static class Consent
{
    /// One paragraph a line.
    public static string ConsentText => ReadConsent("EULA_");
    /// What is remembered of an accepted text.
    public static string ConsentDate => ReadConsent("EULA_date_").Split('\n')[0];

    public static bool IsEulaChanged() => ConsentDate != Game.EtcSv.EulaStr;

    /// Before the openings. Only one language asks for it.
    public static bool IsDue => Texts.Language == Texts.Korean && IsEulaChanged();

    static string ReadConsent(string name)
    {
        var language = Texts.Language == Texts.Korean ? Texts.Korean : Texts.English;
        using var text = new StreamReader(typeof(Consent).Assembly.GetManifestResourceStream($"EULA/{name}{language}")!);
        return text.ReadToEnd().ReplaceLineEndings("\n");
    }
}
