namespace VellowMere;

public partial class GameManager
{
    public const string Version = "1.0";

    /// <summary>Month, day, hour and minute in which the game was built, as eight digits.</summary>
    public static string GetBuildStamp() => buildStamp;
    static readonly string buildStamp = File.GetLastWriteTimeUtc(Path.Combine(AppContext.BaseDirectory, "game.dll")).ToString("MMddHHmm");

    /// <summary>From the first dots to the first scene.</summary>
    public void Boot() => Start(StartRoutine());

    /// <summary>The network gets a moment to tell the time, which nobody notices; a later answer still counts.</summary>
    Steps StartRoutine()
    {
        var loading = Add(new LoadingBar { Position = Viewport.Centre });
        yield return Start(WaitUntilReadable());
        var clock = Tm.Start(Tm.SetServerTime());
        for (var patience = World.RealTime + 0.3; clock.IsRunning && World.RealTime < patience;) yield return Frame;
        var mode = LoadLocalGameData();
        ApplyLanguage();
        loading.Destroy();
        if (store.DamagedFiles.Count > 0) yield return ShowDamagedFiles();
        if (LostRun is { } lost)                                // closed before he was asked whether he wants it back
        {
            ProSv = lost;
            StageOutcomes.GameOver();
        }
        else SceneDirector.Run(mode, StageOutcomes.ApplySavedOutcome);
    }

    /// <summary>Nobody plays on from nothing because a virus scanner is looking at his progress.</summary>
    Steps WaitUntilReadable()
    {
        const double moment = 2;
        for (var patience = World.RealTime + moment; GetReadError() is { } reason;)
        {
            yield return RealSeconds(0.1);
            if (World.RealTime < patience) continue;
            World.ReportError($"The records cannot be read now: {reason}");
            yield return Start(AskToRetryReading());
            patience = World.RealTime + moment;
        }
    }

    string? GetReadError()
    {
        try { ReadFiles(); return null; }
        catch (IOException e) { return e.Message; }
    }
}
