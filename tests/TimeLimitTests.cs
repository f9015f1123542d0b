namespace VellowMere;

/// <summary>Sets the time zone of the whole program, so nothing else runs beside it.</summary>
[CollectionDefinition("time zone", DisableParallelization = true)]
public class TimeZoneCollection;

[Collection("time zone")]
public sealed class TimeLimitTests : FolderTests
{
    DateTime now = new(2026, 10, 24, 18, 0, 0, DateTimeKind.Utc);
    World world = null!;
    GameManager game = null!;

    public override void Dispose()
    {
        Travel(null);
        Task.WaitAny(game.SignIn());                            // the menu tries the cloud's folder in the background
        base.Dispose();
    }

    static void Travel(string? zone)
    {
        Environment.SetEnvironmentVariable("TZ", zone);
        TimeZoneInfo.ClearCachedData();
    }

    void Open()
    {
        world = new World();
        game = world.PersistentScene.Add(new GameManager(new() { Folder = folder, Clock = () => now.ToLocalTime() }));
        game.LoadLocalGameData();
    }

    void Play(double seconds)
    {
        for (; seconds > 0; seconds -= 0.1)
        {
            now = now.AddSeconds(0.1);
            world.Advance(0.1);
        }
    }

    /// <summary>To a second or two.</summary>
    static void AssertLeft(TimeSpan left) => Assert.InRange((TimeLimit.Left - left).TotalSeconds, -2, 2);

    /// <summary>The hour between two and three comes twice that night.</summary>
    [Fact]
    public void Seven_days_are_seven_days_in_autumn_asleep_and_abroad()
    {
        Travel("Europe/Berlin");
        Open();
        (game.ProSv.PortNameLvl[0], game.ProSv.EndTime) = (3, TimeLimit.InSevenDays);
        Assert.Equal(new(7, 0, 0, 0), TimeLimit.Left);
        game.MedSv.MediLvl[(int)MediKind.COMBO_MULTIPLER] = 3;
        Meditation.StartTimer(0, MediKind.COMBO_MULTIPLER, price: 15_000);
        Assert.Equal(TimeSpan.FromHours(10), Meditation.GetTimeLeft(0));
        Play(0.1);
        now = new(2026, 10, 25, 0, 59, 58, DateTimeKind.Utc);
        Play(3.05);
        AssertLeft(new(6, 16, 59, 59));
        Assert.InRange(Meditation.GetTimeLeft(0).TotalHours, 2.99, 3.01);
        Assert.Equal(2, game.Tm.GetCurrentTime().Hour);

        now = now.AddDays(2);                                   // the lid was closed
        Play(1.2);
        AssertLeft(new(4, 16, 59, 58));

        var left = TimeLimit.Left;
        game.SaveLocalGameData(SaveSection.PROG);
        Travel("Asia/Seoul");
        Open();
        AssertLeft(left);
    }

    /// <summary>A menu does not stop it, nor does whatever else is open.</summary>
    [Fact]
    public void When_the_last_second_is_over_so_is_the_run()
    {
        Open();
        (game.ProSv.PortNameLvl[0], game.ProSv.EndTime) = (5, game.Tm.In(TimeSpan.FromSeconds(6)));
        SceneDirector.Run(SceneEntryMode.Surrender);
        Play(4);
        Assert.NotNull(world.Find<Corridor>());
        world.Add(new Menu());
        Play(1);
        Assert.Equal((true, 5), (world.IsPaused, game.ProSv.PortNameLvl[0]));
        Play(2);
        Assert.Null(world.Find<Menu>());
        Assert.Equal((false, 3), (world.IsPaused, game.ProSv.PortNameLvl[0]));
        Assert.Empty(world.Errors);
    }
    /// <summary>The game's own count runs a little ahead of the machine's clock.</summary>
    [Fact]
    public void No_run_ends_before_the_time_has_been_asked_for_once_more()
    {
        Open();
        (game.ProSv.PortNameLvl[0], game.ProSv.EndTime) = (5, game.Tm.In(TimeSpan.FromSeconds(6)));
        SceneDirector.Run(SceneEntryMode.Surrender);
        Play(5);
        now = now.AddSeconds(-1.8);                             // too little to be noticed
        Play(2);
        Assert.Equal(5, game.ProSv.PortNameLvl[0]);
        Play(2);
        Assert.Equal(3, game.ProSv.PortNameLvl[0]);
    }

    /// <summary>An old machine has forgotten the date, the network is away, and he plays on. Then somebody sets the clock right.</summary>
    [Fact]
    public void A_clock_that_is_slow_for_one_evening_ends_no_run()
    {
        File.WriteAllText(Path.Combine(folder, "settings.json"), """{"timeServer": "127.0.0.1"}""");
        Open();
        (game.ProSv.PortNameLvl, game.ProSv.EndTime) = ([12, 8, 8], game.Tm.In(TimeSpan.FromDays(3)));
        game.SaveLocalGameData(SaveSection.ALL);
        foreach (var months in (int[])[-1, 1])
        {
            now = now.AddMonths(months);
            Open();
            SceneDirector.Run(SceneEntryMode.Surrender);
            Play(4);
            game.SaveLocalGameData(SaveSection.ALL);
        }
        Assert.Equal(12, game.ProSv.PortNameLvl[0]);
        Assert.InRange(TimeLimit.Left.TotalDays, 2.99, 3);
    }

    [Fact]
    public void What_began_by_a_clock_that_was_a_year_fast_takes_no_longer_than_it_should()
    {
        File.WriteAllText(Path.Combine(folder, "settings.json"), """{"timeServer": ""}""");
        Open();
        (game.ProSv.PortNameLvl[0], game.ProSv.EndTime) = (5, TimeLimit.InSevenDays);
        Meditation.StartTimer(0, MediKind.HERO_HEALTH, price: 90);
        Play(1);
        now = now.AddYears(-1);
        Play(2);
        SceneDirector.Run(SceneEntryMode.Surrender);
        Play(4);
        Assert.InRange(TimeLimit.Left.TotalDays, 6.9, 7);
        Assert.InRange(Meditation.GetTimeLeft(0).TotalMinutes, 3.9, 4);
        Play(5);
        Assert.InRange(Meditation.GetTimeLeft(0).TotalMinutes, 3.8, 3.95);

        now = now.AddDays(1);
        Open();
        Assert.InRange(TimeLimit.Left.TotalDays, 5.9, 6);
        Assert.True(Meditation.GetTimeLeft(0) < TimeSpan.Zero);
    }
}
