namespace VellowMere;

/// <summary>The corridor after as many wins over each of the three.</summary>
static class CorridorShows
{
    public static void Load(ShowOptions o)
    {
        Game.ProSv.EndTime = Game.Tm.In(new(5, 12, 40, 31));
        Load(o, SceneEntryMode.Next);
    }

    /// <summary>What follows a defeat, by the seed: a crack in the relic, a new one, both or nothing.</summary>
    public static void LoadLost(ShowOptions o)
    {
        SetRecords(o);
        (Game.CorRedfragMulti, Game.RelicForNxtPuz) = (0.5f, Relics.InvenRelicData[0]);
        World.Current.PersistentScene.Add(new SceneDirector(SceneEntryMode.Retry));
    }

    /// <summary>The portrait is the one whose hour it is.</summary>
    public static void LoadHour(ShowOptions o)
    {
        Game.ProSv.EndTime = Game.Tm.In(new(4 + (int)o.Portrait, 40, 0));
        Load(o with { Level = 12 }, SceneEntryMode.Next);
    }

    /// <summary>The level is the minutes that are left.</summary>
    public static void LoadLastHour(ShowOptions o)
    {
        Game.ProSv.EndTime = Game.Tm.In(new(0, o.Level, 5));
        Load(o with { Level = 12 }, SceneEntryMode.Next);
    }

    /// <summary>The level is the day.</summary>
    public static void LoadDay(ShowOptions o) => ComeBack(o.Level, daysInARow: 0);

    /// <summary>The level is the day of the row.</summary>
    public static void LoadBonus(ShowOptions o) => ComeBack(3, o.Level);

    static void ComeBack(int day, int daysInARow)
    {
        var now = Game.Tm.GetCurrentTime();
        Game.ProSv.EndTime = now.AddDays(7.5 - day);
        Game.RecSv.Round = 2;
        Game.DaiSv = new() { LastLoginTime = now.AddDays(daysInARow > 0 ? -1 : 0), ConsecutiveDays = daysInARow - 1 };
        Load(new(Level: 12), SceneEntryMode.Start);
    }

    static void Load(ShowOptions o, SceneEntryMode mode)
    {
        SetRecords(o);
        var manor = World.Current.LoadScene(new Manor());
        manor.Start(PlayCorridor(manor, new(mode)));
    }

    static void SetRecords(ShowOptions o)
    {
        (Game.ProSv.PrevPort, Game.ProSv.PortNameLvl) = (o.Portrait, o.Level < 3 ? [o.Level, 0, 0] : [o.Level, o.Level, o.Level]);
        if (o.Level >= 30) Shows.AllFall(o.Portrait);
        if (TimeLimit.Left <= TimeSpan.Zero) Game.ProSv.EndTime = Game.Tm.In(new(4, 11, 30, 0));
        (Game.MonSv.RedFrag, Game.MonSv.BlueFrag, Game.StageRedFrag) = (1280, 36, 24);
        if (Game.TotalLevel >= Thresholds.StartAllLvlRelic) FeatureShows.FillBag(o.Level, relics: 2);
    }

    static Steps PlayCorridor(Manor manor, Corridor corridor)
    {
        manor.Add(corridor);
        yield return corridor.Start(corridor.Play());
        BattleScene.Load();
        manor.Destroy();
    }
}
