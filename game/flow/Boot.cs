/*
 * Takes the game from launch to its first scene. StartRoutine first waits for readable files, then
 * loads the data, and SceneDirector takes over, with a run whose end is still undecided going to
 * GameOver.
 */
namespace VellowMere;

/// <summary>This part loads the saved files and starts the first scene.</summary>
public partial class GameManager
{
    public void Boot() => Start(StartRoutine());

    Steps StartRoutine()
    {
        var loading = Add(new LoadingBar { Position = Viewport.Centre });
        yield return Start(WaitUntilReadable());
        var clock = Tm.Start(Tm.SetServerTime());
        var deadline = World.RealTime + 0.3;                    // a later answer still counts
        while (clock.IsRunning && World.RealTime < deadline) yield return Frame;
        var mode = LoadLocalGameData();
        ApplyLanguage();
        loading.Destroy();
        if (store.DamagedFiles.Count > 0) yield return ShowDamagedFiles();
        if (LostRun is { } lost)                                // closed before the player had decided
        {
            // The end of the run has already demoted ProSv; going back to the copy from before
            // keeps a second demotion from hitting another portrait.
            ProSv = lost;
            SceneDirector.GameOver();
        }
        else SceneDirector.Run(mode, StageOutcomes.ApplySavedOutcome);
    }

    /// <summary>Waits while other programs lock saved files.</summary>
    Steps WaitUntilReadable()
    {
        const double secondsToWait = 2;
        // The condition reads the files anew each round; after 2 seconds of failures the player is
        // asked, and his answer starts another 2 seconds.
        for (var deadline = World.RealTime + secondsToWait; GetReadError() is { } reason;)
        {
            yield return RealSeconds(0.1);
            if (World.RealTime < deadline) continue;
            World.ReportError($"The saved files cannot be read now: {reason}");
            yield return Start(AskToRetryReading());
            deadline = World.RealTime + secondsToWait;
        }
    }

    /// <summary>
    /// Only an IOException leads to another try; other exceptions reach the caller.
    /// </summary>
    string? GetReadError()
    {
        try { ReadFiles(); return null; }
        catch (IOException e) { return e.Message; }
    }
}
