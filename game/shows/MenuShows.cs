namespace VellowMere;

/// <summary>What is written on paper and walls of the servants' passage.</summary>
static class MenuShows
{
    public static void Consent()
    {
        var page = World.Current.Add(new SceneEula());
        page.Start(page.StartUpEULA());
    }

    /// <summary>In a third week, with records that take all the room there is.</summary>
    public static void Corridor()
    {
        (Game.RecSv.Round, Game.RecSv.RecordsTime[0], Game.RecSv.RecordsStageComplete) = (3, new(2, 3, 4, 5), [1, 0.146f]);
        Game.MenSv.Sound = false;
        World.Current.Add(new Menu());
    }

    public static void Battle(ShowOptions o)
    {
        BattleShows.LoadBattle(o.Portrait, o.Level);
        World.Current.Add(new Menu());
    }
}
