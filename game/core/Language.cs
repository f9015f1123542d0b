namespace VellowMere;

public partial class GameManager
{
    /// One of Texts.Languages. All words follow it.
    public string Language { get; set; }

    /// The one that suits a device, which says it in two letters.
    public static string LanguageOf(string device) => device switch { "ko" => Texts.Korean, "de" => Texts.German, _ => Texts.English };

    /// The player's choice, or the device's language the first time.
    public void ApplyLanguage()
    {
        if (MenSv.Lang < 0) MenSv.Lang = Array.IndexOf(Texts.Languages, LanguageOf(Device.Language));
        Language = MenSv.Lang < Texts.Languages.Length ? Texts.Languages[MenSv.Lang] : Texts.English;
    }
}
