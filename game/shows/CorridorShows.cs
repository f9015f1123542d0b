namespace VellowMere;

/// The corridor after as many wins over each of the three.
static class CorridorShows
{
    public static void Load(ShowOptions o) => Load(o, SceneEntryMode.Next);

    static void Load(ShowOptions o, SceneEntryMode mode)
    {
        var game = GameManager.Current;
        (game.ProSv.PrevPort, game.ProSv.PortNameLvl) = (o.Portrait, [o.Level, o.Level, o.Level]);
        game.RevealPortraitNames();
        (game.MonSv.RedFrag, game.MonSv.BlueFrag, game.StageRedFrag) = (1280, 36, 24);
        if (game.AllLevels >= Thresholds.StartAllLvlRelic) BagShows.Fill(o.Level, relics: 2);
        World.Current.Always.Add(new Pass(mode));
    }
}
