namespace VellowMere;

static class MenuPreviews
{
    public static void LoadLicenceAgreement()
    {
        var page = World.Current.Add(new SceneEula());
        page.Start(page.StartUpEULA());
    }

    /// <summary>Opens the menu with the longest possible records.</summary>
    public static void LoadCorridorMenu()
    {
        (Game.RecSv.Round, Game.RecSv.RecordsTime[0], Game.RecSv.RecordsStageComplete) = (3, new(2, 3, 4, 5), [1, 0.146f]);
        Game.MenSv.Sound = false;
        World.Current.Add(new Menu());
    }

    public static void LoadBattleMenu(PreviewOptions options)
    {
        BattlePreviews.LoadBattle(options.PortraitId, options.Level);
        World.Current.Add(new Menu());
    }
}
