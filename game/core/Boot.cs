namespace VellowMere;

public partial class GameManager
{
    public const string Version = "1.0";

    /// Month, day, hour and minute in which the game was built, as eight digits.
    public static string GetBuildStamp() => buildStamp;
    static readonly string buildStamp = File.GetLastWriteTimeUtc(Path.Combine(AppContext.BaseDirectory, "game.dll")).ToString("MMddHHmm");

    /// Starts the game in this thread's world.
    public static void Boot(Device device)
    {
        var game = World.Current.Always.Add(new GameManager(device));
        game.Start(game.StartRoutine());
    }

    /// The network gets a moment to tell the time, which nobody notices; a later answer still counts.
    Steps StartRoutine()
    {
        var loading = Add(new LoadingBar { Place = Picture.Middle });
        var clock = Tm.Start(Tm.SetServerTime());
        for (var patience = World.RealTime + 0.3; clock.Running && World.RealTime < patience;) yield return Frame;
        var mode = LoadLocalGameData();
        ApplyLanguage();
        loading.Destroy();
        Add(new Label($"{Version}.{EtcSv.BuildTime}", 0.3f)
        {
            Name = "version", Place = new(-6.43f, -1.34f, 0), Align = Align.Left, Below = 0, Alpha = 0.5f, Font = Font.Numbers,
        });
        Pass.To(mode);
    }
}
