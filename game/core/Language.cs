namespace VellowMere;

public partial class GameManager
{
    /// <summary>One of Texts.Languages. All words follow it.</summary>
    public string Language { get; set; }

    /// <summary>The one that suits a device, which says it in two letters.</summary>
    public static string GetLanguageFor(string languageCode) => languageCode switch { "ko" => Texts.Korean, "de" => Texts.German, _ => Texts.English };

    /// <summary>The player's choice, or the device's language the first time.</summary>
    public void ApplyLanguage()
    {
        if (MenSv.Lang < 0) MenSv.Lang = Array.IndexOf(Texts.Languages, GetLanguageFor(Device.LanguageCode));
        Language = MenSv.Lang < Texts.Languages.Length ? Texts.Languages[MenSv.Lang] : Texts.English;
    }
}
