namespace VellowMere;

public partial class GameManager
{
    public const string Version = "1.0";

    /// Month, day, hour and minute in which the game was built, as eight digits.
    public static string GetBuildStamp() => buildStamp;
    static readonly string buildStamp = (File.Exists(typeof(GameManager).Assembly.Location) ? File.GetLastWriteTimeUtc(typeof(GameManager).Assembly.Location) : DateTime.UtcNow).ToString("MMddHHmm");

    /// The player's choice, or the device's language the first time.
    public void ApplyLanguage()
    {
        if (MenSv.Lang < 0)
            MenSv.Lang = Array.IndexOf(Texts.Languages, device.Language switch { "ko" => Texts.Korean, "de" => Texts.German, _ => Texts.English });
        Texts.Language = MenSv.Lang < Texts.Languages.Length ? Texts.Languages[MenSv.Lang] : Texts.English;
    }
}
