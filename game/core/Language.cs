namespace VellowMere;

/// <summary>This part chooses the language of all texts.</summary>
public partial class GameManager
{
    /// <summary>Returns the language for a two-letter code; English if there is no translation.</summary>
    public static string GetLanguageFor(string languageCode) =>
        languageCode switch { "ko" => Texts.Korean, "de" => Texts.German, _ => Texts.English };

    /// <summary>Switches to the language chosen in the menu, at first the system's.</summary>
    public void ApplyLanguage()
    {
        if (MenSv.Lang < 0) MenSv.Lang = Array.IndexOf(Texts.Languages, GetLanguageFor(Device.LanguageCode));
        Texts.Language = MenSv.Lang < Texts.Languages.Length ? Texts.Languages[MenSv.Lang] : Texts.English;
    }
}
