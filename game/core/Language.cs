namespace VellowMere;

public partial class GameManager
{
    /// The player's choice, or the device's language the first time.
    public void ApplyLanguage()
    {
        if (MenSv.Lang < 0)
            MenSv.Lang = Array.IndexOf(Texts.Languages, device.Language switch { "ko" => Texts.Korean, "de" => Texts.German, _ => Texts.English });
        Texts.Language = MenSv.Lang < Texts.Languages.Length ? Texts.Languages[MenSv.Lang] : Texts.English;
    }
}
