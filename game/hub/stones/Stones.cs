namespace VellowMere;

/// Larger jewels, which the man buys, and larger gravestones, which the portraits earn. Both come in the same order.
public static class Stones
{
    /// In cells. The smallest big stone is everybody's from the beginning.
    public static readonly (int Width, int Height)[] Sizes = Grid.MergeSizes[1..];

    /// Of the first one; each costs so much more than the last.
    const int FirstPrice = 400;

    /// Null when all of them are his.
    public static int? NextPrice => Game.StoSv.JewelLvl < Sizes.Length ? FirstPrice * (Game.StoSv.JewelLvl + 1) : null;

    /// It has been paid for. From the next battle on, red jewels grow together up to its size.
    public static void Unlock()
    {
        Game.StoSv.JewelLvl++;
        Game.SaveLocalGameData(SaveSection.STONE);
        Game.Uam.ReportStoneUpgrade(Game.StoSv.JewelLvl);
    }

    /// How many a portrait has.
    public static int Earned(PortraitId portrait, bool before = false) => Balance.PortGaryBlkLvlManager(portrait, Sizes.Length, before);

    /// The last victory has taught the beaten portrait a larger one, and the player has not been told yet.
    public static bool PortraitHasNewOne =>
        Earned(Game.ProSv.PrevPort) != Earned(Game.ProSv.PrevPort, before: true) && Game.DueStory is not { StoneShown: true };

    public static void PortraitHasShownIt()
    {
        Game.DueStory?.StoneShown = true;
        Game.SaveLocalGameData(SaveSection.STONE);
    }
}
