namespace VellowMere;

/// <summary>Large jewels and gray stones, to which blocks merge in battles. The player buys larger jewels; beaten portraits get larger stones, which shoot at him.</summary>
public static class Stones
{
    /// <summary>Sizes of merged blocks, in cells. Of those that fit, the last one is taken.</summary>
    public static readonly (int Width, int Height)[] MergeSizes = [(2, 2), (2, 3), (3, 2), (2, 4), (4, 2), (3, 3), (3, 4), (4, 3), (4, 4)];

    /// <summary>Sizes of jewels and gray stones in cells, in the order of unlocking. 2 x 2 is missing: it is never locked.</summary>
    public static readonly (int Width, int Height)[] UnlockableSizes = MergeSizes[1..];

    /// <summary>Price of the first jewel. Each further one costs this much more.</summary>
    const int FirstPrice = 400;

    /// <summary>Price of the next jewel in red fragments. Null: all are bought.</summary>
    public static int? NextPrice => Game.StoSv.JewelLvl < UnlockableSizes.Length ? FirstPrice * (Game.StoSv.JewelLvl + 1) : null;

    /// <summary>Unlocks the next larger jewel and saves, without taking the price.</summary>
    public static void Unlock()
    {
        Game.StoSv.JewelLvl++;
        Game.SaveLocalGameData(SaveSection.STONE);
        Game.Uam.ReportStoneUpgrade(Game.StoSv.JewelLvl);
    }

    /// <summary>Returns how many <see cref="UnlockableSizes"/> of gray stones a portrait has, or had before its last defeat.</summary>
    public static int CountGrayStoneSizes(PortraitId portraitId, bool beforeLastDefeat = false) =>
        Balance.PortGaryBlkLvlManager(portraitId, UnlockableSizes.Length, beforeLastDefeat);

    /// <summary>Whether the portrait beaten last has got a larger gray stone (which shoots at the hero) that the player has not seen yet.</summary>
    public static bool HasNewGrayStone =>
        CountGrayStoneSizes(Game.ProSv.PrevPort) != CountGrayStoneSizes(Game.ProSv.PrevPort, beforeLastDefeat: true)
        && Game.PendingStory is not { StoneShown: true };

    /// <summary>Saves that the player has seen the beaten portrait's new gray stone.</summary>
    public static void MarkGrayStoneShown()
    {
        Game.PendingStory?.StoneShown = true;
        Game.SaveLocalGameData(SaveSection.STONE);
    }
}
