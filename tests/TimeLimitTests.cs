/*
 * Runs the game on a simulated system clock and checks how much time runs and meditations have
 * left after standby, restarts, time zone changes and wrong clocks. The field now holds that
 * clock; Play moves it together with the world, while a direct assignment moves the clock alone,
 * as if the computer had slept or been set. Calling OpenGame again acts as a restart, because a
 * fresh world loads what was saved in the same folder. Each test has to open a game, since Dispose
 * uses it.
 */
namespace VellowMere;

/// <summary>These tests change the time zone of the whole process, so no others may run at the same time.</summary>
[CollectionDefinition("time zone", DisableParallelization = true)]
public class TimeZoneCollection;

[Collection("time zone")]
public sealed class TimeLimitTests : TestWithSaveFolder
{
    /// <summary>
    /// Kept in UTC, so that ToLocalTime gives the game a local time that follows the zone set by
    /// the test.
    /// </summary>
    DateTime now = new(2026, 10, 24, 18, 0, 0, DateTimeKind.Utc);
    World world = null!;
    GameManager game = null!;

    public override void Dispose()
    {
        SetTimeZone(null);
        // WaitAny returns even when the task has failed, where Wait would throw and keep the
        // folder from being deleted.
        Task.WaitAny(game.SignIn());                            // the menu may still be using the cloud folder
        base.Dispose();
    }

    static void SetTimeZone(string? zone)
    {
        Environment.SetEnvironmentVariable("TZ", zone);
        // TimeZoneInfo remembers the local zone, so a new TZ would go unnoticed without this.
        TimeZoneInfo.ClearCachedData();
    }

    void OpenGame()
    {
        world = new World();
        // The lambda reads the field at each call, so later changes of now reach the game that is
        // already open.
        game = world.PersistentScene.Add(new GameManager(new() { SaveFolder = SaveFolder, GetSystemTime = () => now.ToLocalTime() }));
        game.LoadLocalGameData();
    }

    void Play(double seconds)
    {
        // A remainder counts as a whole step: Play(3.05) takes 31 steps, or 3.1 seconds.
        for (; seconds > 0; seconds -= 0.1)
        {
            now = now.AddSeconds(0.1);
            world.Advance(0.1);
        }
    }

    static void AssertRemainingTime(TimeSpan expected) => Assert.InRange((RunClock.Remaining - expected).TotalSeconds, -2, 2);

    /// <summary>Summer time ends in this night, so the hour from two to three comes twice.</summary>
    [Fact]
    public void A_run_lasts_seven_days_despite_standby_and_time_zone_changes()
    {
        SetTimeZone("Europe/Berlin");
        OpenGame();
        game.ProSv.PortNameLvl[0] = 3;
        game.ProSv.EndTime = RunClock.NewEndTime;
        Assert.Equal(new(7, 0, 0, 0), RunClock.Remaining);
        game.MedSv.MediLvl[(int)MediKind.COMBO_MULTIPLER] = 3;
        Meditation.StartUpgradeTimer(0, MediKind.COMBO_MULTIPLER, price: 15_000);
        Assert.Equal(TimeSpan.FromHours(10), Meditation.GetTimeLeft(0));
        Play(0.1);
        // Berlin leaves summer time at 01:00 UTC, so the next steps lead from 02:59:58 back to
        // shortly after 02:00. Seven hours have passed since 18:00 UTC, which leaves 6 days and 17
        // hours of the run and 3 of the 10 hours of the meditation.
        now = new(2026, 10, 25, 0, 59, 58, DateTimeKind.Utc);
        Play(3.05);
        AssertRemainingTime(new(6, 16, 59, 59));
        Assert.InRange(Meditation.GetTimeLeft(0).TotalHours, 2.99, 3.01);
        Assert.Equal(2, game.Tm.GetCurrentTime().Hour);

        now = now.AddDays(2);                                   // the computer was on standby
        Play(1.2);
        AssertRemainingTime(new(4, 16, 59, 58));

        var left = RunClock.Remaining;
        game.SaveLocalGameData(SaveSection.PROG);
        // The local time jumps by eight hours here, but the time left that was saved in Berlin
        // must be the same after loading.
        SetTimeZone("Asia/Seoul");
        OpenGame();
        AssertRemainingTime(left);
    }

    [Fact]
    public void The_run_ends_when_its_time_is_up_even_if_the_menu_is_open()
    {
        OpenGame();
        game.ProSv.PortNameLvl[0] = 5;
        game.ProSv.EndTime = game.Tm.GetTimeAfter(TimeSpan.FromSeconds(6));
        SceneDirector.Run(SceneEntryMode.Surrender);
        Play(4);
        Assert.NotNull(world.Find<Corridor>());
        // The menu pauses the world about one second before the limit. When the limit passes, the
        // end of the run has to remove the menu, lift the pause and lower the level from 5 to 3.
        world.Add(new Menu());
        Play(1);
        Assert.Equal((true, 5), (world.IsPaused, game.ProSv.PortNameLvl[0]));
        Play(2);
        Assert.Null(world.Find<Menu>());
        Assert.Equal((false, 3), (world.IsPaused, game.ProSv.PortNameLvl[0]));
        Assert.Empty(world.Errors);
    }

    /// <summary>The game counts the seconds itself, and may be slightly ahead of the computer's clock.</summary>
    [Fact]
    public void The_clock_is_checked_again_before_a_run_ends()
    {
        OpenGame();
        game.ProSv.PortNameLvl[0] = 5;
        game.ProSv.EndTime = game.Tm.GetTimeAfter(TimeSpan.FromSeconds(6));
        SceneDirector.Run(SceneEntryMode.Surrender);
        Play(5);
        // The clock now shows about 3.2 seconds since the start. After two more it shows 5.2, so
        // the run must go on although the game has counted 7; another two bring it to 7.2, past
        // the limit of 6.
        now = now.AddSeconds(-1.8);                             // too little for the game to notice
        Play(2);
        Assert.Equal(5, game.ProSv.PortNameLvl[0]);
        Play(2);
        Assert.Equal(3, game.ProSv.PortNameLvl[0]);
    }

    /// <summary>The computer has lost the date, and no time server answers. Later its clock is set right.</summary>
    [Fact]
    public void A_clock_that_is_slow_for_a_while_does_not_end_the_run()
    {
        File.WriteAllText(Path.Combine(SaveFolder, "settings.json"), """{"timeServer": "127.0.0.1"}""");
        OpenGame();
        game.ProSv.PortNameLvl = [12, 8, 8];
        game.ProSv.EndTime = game.Tm.GetTimeAfter(TimeSpan.FromDays(3));
        game.SaveLocalGameData(SaveSection.ALL);
        // The first start sees a clock that is a month slow and saves in that state, the second
        // sees the right date again. Neither may end the run or change its end.
        foreach (var months in (int[])[-1, 1])
        {
            now = now.AddMonths(months);
            OpenGame();
            SceneDirector.Run(SceneEntryMode.Surrender);
            Play(4);
            game.SaveLocalGameData(SaveSection.ALL);
        }
        Assert.Equal(12, game.ProSv.PortNameLvl[0]);
        Assert.InRange(RunClock.Remaining.TotalDays, 2.99, 3);
    }

    [Fact]
    public void Correcting_a_fast_clock_does_not_lengthen_runs_and_meditations()
    {
        File.WriteAllText(Path.Combine(SaveFolder, "settings.json"), """{"timeServer": ""}""");
        OpenGame();
        game.ProSv.PortNameLvl[0] = 5;
        game.ProSv.EndTime = RunClock.NewEndTime;
        Meditation.StartUpgradeTimer(0, MediKind.HERO_HEALTH, price: 90);
        Play(1);
        // If the end were kept as a plain date, the run would now have about 372 days left instead
        // of 7.
        now = now.AddYears(-1);
        Play(2);
        SceneDirector.Run(SceneEntryMode.Surrender);
        Play(4);
        Assert.InRange(RunClock.Remaining.TotalDays, 6.9, 7);
        Assert.InRange(Meditation.GetTimeLeft(0).TotalMinutes, 3.9, 4);
        Play(5);
        Assert.InRange(Meditation.GetTimeLeft(0).TotalMinutes, 3.8, 3.95);

        // A day later the run has lost one day, and the meditation of a few minutes is over, which
        // shows as a negative time left.
        now = now.AddDays(1);
        OpenGame();
        Assert.InRange(RunClock.Remaining.TotalDays, 5.9, 6);
        Assert.True(Meditation.GetTimeLeft(0) < TimeSpan.Zero);
    }
}
