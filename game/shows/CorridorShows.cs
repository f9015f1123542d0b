namespace VellowMere;

/// <summary>The corridor after as many wins over each of the three.</summary>
static class CorridorShows
{
    public static void Load(ShowOptions options)
    {
        Game.ProSv.EndTime = Game.Tm.GetTimeAfter(new(5, 12, 40, 31));
        Load(options, SceneEntryMode.Next);
    }

    /// <summary>What follows a defeat, by the seed: a crack in the relic, a new one, both or nothing.</summary>
    public static void LoadAfterDefeat(ShowOptions options)
    {
        SetProgress(options);
        (Game.CorRedfragMulti, Game.RelicForNxtPuz) = (0.5f, Relics.InvenRelicData[0]);
        World.Current.PersistentScene.Add(new SceneDirector(SceneEntryMode.Retry));
    }

    /// <summary>The portrait is the one whose hour it is.</summary>
    public static void LoadAwakenedPortrait(ShowOptions options)
    {
        Game.ProSv.EndTime = Game.Tm.GetTimeAfter(new(4 + (int)options.PortraitId, 40, 0));
        Load(options with { Level = 12 }, SceneEntryMode.Next);
    }

    /// <summary>The level is the minutes that are left.</summary>
    public static void LoadLastHour(ShowOptions options)
    {
        Game.ProSv.EndTime = Game.Tm.GetTimeAfter(new(0, options.Level, 5));
        Load(options with { Level = 12 }, SceneEntryMode.Next);
    }

    /// <summary>The level is the day.</summary>
    public static void LoadDay(ShowOptions options) => LoadLogin(options.Level, streakDays: 0);

    /// <summary>The level is the day of the row.</summary>
    public static void LoadLoginBonus(ShowOptions options) => LoadLogin(3, options.Level);

    static void LoadLogin(int day, int streakDays)
    {
        var now = Game.Tm.GetCurrentTime();
        Game.ProSv.EndTime = now.AddDays(7.5 - day);
        Game.RecSv.Round = 2;
        Game.DaiSv = new() { LastLoginTime = now.AddDays(streakDays > 0 ? -1 : 0), ConsecutiveDays = streakDays - 1 };
        Load(new(Level: 12), SceneEntryMode.Start);
    }

    static void Load(ShowOptions o, SceneEntryMode mode)
    {
        SetProgress(o);
        var manor = World.Current.LoadScene(new ManorScene());
        manor.Start(PlayCorridor(manor, new(mode)));
    }

    static void SetProgress(ShowOptions options)
    {
        (Game.ProSv.PrevPort, Game.ProSv.PortNameLvl) = (options.PortraitId, options.Level < 3 ? [options.Level, 0, 0] : [options.Level, options.Level, options.Level]);
        if (options.Level >= 30) Shows.DefeatAllPortraits(options.PortraitId);
        if (TimeLimit.Remaining <= TimeSpan.Zero) Game.ProSv.EndTime = Game.Tm.GetTimeAfter(new(4, 11, 30, 0));
        (Game.MonSv.RedFrag, Game.MonSv.BlueFrag, Game.StageRedFrag) = (1280, 36, 24);
        if (Game.TotalLevel >= Thresholds.StartAllLvlRelic) FeatureShows.FillBag(options.Level, relicCount: 2);
    }

    static Steps PlayCorridor(ManorScene manor, Corridor corridor)
    {
        manor.Add(corridor);
        yield return corridor.Start(corridor.Play());
        BattleScene.Load();
        manor.Destroy();
    }
}
