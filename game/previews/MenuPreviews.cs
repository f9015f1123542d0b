/*
 * Opens the licence page, and the menu either by itself with prepared records or on top of a
 * battle.
 */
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
        // Written before the Menu is created, so that the values are in place whenever it reads
        // them.
        Game.RecSv.Round = 3;
        Game.RecSv.RecordsTime[0] = new(2, 3, 4, 5);
        Game.RecSv.RecordsStageComplete = [1, 0.146f];
        Game.MenSv.Sound = false;
        World.Current.Add(new Menu());
    }

    public static void LoadBattleMenu(PreviewOptions options)
    {
        BattlePreviews.LoadBattle(options.PortraitId, options.Level);
        World.Current.Add(new Menu());
    }
}
