namespace VellowMere;

/// Casket and cabinet over a dark hall. The level is how many jewels are his.
static class CasketShows
{
    public static void Stones(ShowOptions o)
    {
        Game.StoSv.JewelLvl = o.Level;
        Open(o, FeatureButton.Stones());
    }

    /// The portrait is the one that has earned a gravestone.
    public static void Award(ShowOptions o)
    {
        var hall = Hall(o);
        Game.StoSv.JewelLvl = o.Level;
        hall.Add(new StonesWindow()).Open();
    }

    public static void Shop(ShowOptions o) => Open(o, FeatureButton.Shop());

    public static void ShopWaiting(ShowOptions o)
    {
        Game.ShoSv.ShopAdTime = Game.Tm.GetCurrentTime().AddSeconds(-20);
        Shop(o);
    }

    static void Open(ShowOptions o, FeatureButton button)
    {
        Hall(o).Add(button).Appear();
        button.Press();
    }

    /// With the wallets.
    static Node Hall(ShowOptions o)
    {
        var hall = BagShows.Hall(o, relics: 0);
        Game.ProSv.PortNameLvl = [21, 15, 9];
        Game.MonSv.BlueFrag = 36;
        var manor = hall.Parent!.Add(new Manor());
        manor.Red.StartUp(showMultiplier: false);
        manor.Blue.StartUp();
        return hall;
    }
}
