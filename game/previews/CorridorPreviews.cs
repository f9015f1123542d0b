namespace VellowMere;

/// <summary>Previews of the corridor between two battles. `Level`: victories over each portrait (1 or 2: only over the lady).</summary>
static class CorridorPreviews
{
    public static void Load(PreviewOptions options)
    {
        Game.ProSv.EndTime = Game.Tm.GetTimeAfter(new(5, 12, 40, 31));
        Load(options, SceneEntryMode.Next);
    }

    /// <summary>Plays what follows a defeat. The random seed decides whether a relic cracks or is found.</summary>
    public static void LoadAfterDefeat(PreviewOptions options)
    {
        SetProgress(options);
        (Game.CorRedfragMulti, Game.RelicForNxtPuz) = (0.5f, Relics.InvenRelicData[0]);
        StageOutcomes.PrepareAftermath(hasWon: false, options.PortraitId);
        World.Current.PersistentScene.Add(new SceneDirector(SceneEntryMode.Retry));
    }

    /// <summary>Loads an hour in which the given portrait is awakened, and thus stronger.</summary>
    public static void LoadAwakenedPortrait(PreviewOptions options)
    {
        Game.ProSv.EndTime = Game.Tm.GetTimeAfter(new(4 + (int)options.PortraitId, 40, 0));
        Load(options with { Level = 12 }, SceneEntryMode.Next);
    }

    /// <summary>Loads the last hour of a run. `Level`: minutes left.</summary>
    public static void LoadLastHour(PreviewOptions options)
    {
        Game.ProSv.EndTime = Game.Tm.GetTimeAfter(new(0, options.Level, 5));
        Load(options with { Level = 12 }, SceneEntryMode.Next);
    }

    /// <summary>Loads the beginning of a day. `Level`: day of the run.</summary>
    public static void LoadDay(PreviewOptions options) => LoadLogin(options.Level, streakDays: 0);

    /// <summary>Shows the reward for playing on several days in a row. `Level`: number of days.</summary>
    public static void LoadLoginBonus(PreviewOptions options) => LoadLogin(3, options.Level);

    static void LoadLogin(int day, int streakDays)
    {
        var now = Game.Tm.GetCurrentTime();
        Game.ProSv.EndTime = now.AddDays(7.5 - day);
        Game.RecSv.Round = 2;
        Game.DaiSv = new() { LastLoginTime = now.AddDays(streakDays > 0 ? -1 : 0), ConsecutiveDays = streakDays - 1 };
        Load(new(Level: 12), SceneEntryMode.Start);
    }

    static void Load(PreviewOptions options, SceneEntryMode mode)
    {
        SetProgress(options);
        var manor = World.Current.LoadScene(new ManorScene());
        manor.Start(PlayCorridor(manor, new(mode)));
    }

    static void SetProgress(PreviewOptions options)
    {
        var otherLevels = options.Level < 3 ? 0 : options.Level;
        Game.ProSv.PrevPort = options.PortraitId;
        Game.ProSv.PortNameLvl = [options.Level, otherLevels, otherLevels];
        if (options.Level >= 30) Previews.DefeatAllPortraits(options.PortraitId);
        if (RunClock.Remaining <= TimeSpan.Zero) Game.ProSv.EndTime = Game.Tm.GetTimeAfter(new(4, 11, 30, 0));
        (Game.MonSv.RedFrag, Game.MonSv.BlueFrag, Game.StageRedFrag) = (1280, 36, 24);
        if (Game.TotalLevel >= Thresholds.StartAllLvlRelic) FeaturePreviews.FillBag(options.Level, relicCount: 2);
    }

    static Steps PlayCorridor(ManorScene manor, Corridor corridor)
    {
        manor.Add(corridor);
        yield return corridor.Start(corridor.Play());
        BattleScene.Load();
        manor.Destroy();
    }
}
