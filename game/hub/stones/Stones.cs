namespace VellowMere;

/// <summary>The largest size to which blocks merge in a battle. The player buys larger red jewels; each portrait earns larger gray stones.</summary>
public static class Stones
{
    /// <summary>Sizes of jewels and gray stones in cells, in the order of unlocking. 2 x 2 is missing: it is never locked.</summary>
    public static readonly (int Width, int Height)[] UnlockableSizes = Grid.MergeSizes[1..];

    /// <summary>Price of the first jewel. Each further jewel costs this much more than the one before.</summary>
    const int FirstPrice = 400;

    /// <summary>Price of the next jewel in red fragments. Null: all are bought.</summary>
    public static int? NextPrice => Game.StoSv.JewelLvl < UnlockableSizes.Length ? FirstPrice * (Game.StoSv.JewelLvl + 1) : null;

    /// <summary>Unlocks the next jewel, which has been paid for, and saves.</summary>
    public static void Unlock()
    {
        Game.StoSv.JewelLvl++;
        Game.SaveLocalGameData(SaveSection.STONE);
        Game.Uam.ReportStoneUpgrade(Game.StoSv.JewelLvl);
    }

    /// <summary>Returns how many <see cref="UnlockableSizes"/> a portrait can use, or could before its last defeat.</summary>
    public static int CountGrayStoneSizes(PortraitId portraitId, bool beforeLastDefeat = false) => Balance.PortGaryBlkLvlManager(portraitId, UnlockableSizes.Length, beforeLastDefeat);

    /// <summary>Whether the last victory gave the beaten portrait a larger gray stone, a weapon against the player, that was not shown yet.</summary>
    public static bool HasNewGrayStone =>
        CountGrayStoneSizes(Game.ProSv.PrevPort) != CountGrayStoneSizes(Game.ProSv.PrevPort, beforeLastDefeat: true) && Game.PendingStory is not { StoneShown: true };

    public static void MarkGrayStoneShown()
    {
        Game.PendingStory?.StoneShown = true;
        Game.SaveLocalGameData(SaveSection.STONE);
    }
}
