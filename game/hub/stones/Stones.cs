namespace VellowMere;

/// <summary>Larger jewels, which the man buys, and larger gravestones, which the portraits earn. Both come in the same order.</summary>
public static class Stones
{
    /// <summary>In cells. The smallest big stone is everybody's from the beginning.</summary>
    public static readonly (int Width, int Height)[] Sizes = Grid.MergeSizes[1..];

    /// <summary>Of the first one; each costs so much more than the last.</summary>
    const int FirstPrice = 400;

    /// <summary>Null when all of them are his.</summary>
    public static int? NextPrice => Game.StoSv.JewelLvl < Sizes.Length ? FirstPrice * (Game.StoSv.JewelLvl + 1) : null;

    /// <summary>It has been paid for. From the next battle on, red jewels grow together up to its size.</summary>
    public static void Unlock()
    {
        Game.StoSv.JewelLvl++;
        Game.SaveLocalGameData(SaveSection.STONE);
        Game.Uam.ReportStoneUpgrade(Game.StoSv.JewelLvl);
    }

    /// <summary>How many a portrait has.</summary>
    public static int Earned(PortraitId portrait, bool before = false) => Balance.PortGaryBlkLvlManager(portrait, Sizes.Length, before);

    /// <summary>The last victory has taught the beaten portrait a larger one, and the player has not been told yet.</summary>
    public static bool PortraitHasNewOne =>
        Earned(Game.ProSv.PrevPort) != Earned(Game.ProSv.PrevPort, before: true) && Game.DueStory is not { StoneShown: true };

    public static void PortraitHasShownIt()
    {
        Game.DueStory?.StoneShown = true;
        Game.SaveLocalGameData(SaveSection.STONE);
    }
}
