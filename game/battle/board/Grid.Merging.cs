using static VellowMere.BlockColor;

namespace VellowMere;

/// <summary>This part merges rectangles of one colour into big blocks.</summary>
public partial class Grid
{
    /// <summary>Index in <see cref="Stones.MergeSizes"/> of the last size to which gray blocks merge. An index past the end allows all.</summary>
    public int GrayMergeLevel { get; set; }

    int GetMaxMergeLevel(BlockColor color) => color switch
    {
        Red => Game.StoSv.JewelLvl,
        Gray => Game.GetLevel(PortraitId.Chris) == 0 ? -1 : GrayMergeLevel,
        _ => 0,
    };

    /// <summary>Merges rectangles of one colour into big blocks, large ones first. These can merge again after the next landing.</summary>
    public void MergeBlocks()
    {
        foreach (var color in (ReadOnlySpan<BlockColor>)[Red, Gray, Purple, Black])
            for (var level = Math.Min(GetMaxMergeLevel(color), Stones.MergeSizes.Length - 1); level >= 0; level--)
            {
                var (width, height) = Stones.MergeSizes[level];
                for (var y = 0; y <= OverflowRow - height; y++)
                    for (var x = 0; x <= Width - width; x++)
                        if (CanMergeRect(color, x, y, width, height)) Merge(color, x, y, width, height);
            }
    }

    bool CanMergeRect(BlockColor color, int x, int y, int width, int height)
    {
        for (var column = x; column < x + width; column++)
            for (var row = y; row < y + height; row++)
            {
                if (Cells[column, row] is not { Chained: null } block || block.Color != color) return false;
                if (block.Column < x || block.Right >= x + width || block.Row < y || block.Top >= y + height) return false;
                if (block.Shape.Width() == width && block.Shape.Height() == height) return false;
            }
        return true;
    }

    void Merge(BlockColor color, int x, int y, int width, int height)
    {
        for (var row = y; row < y + height; row++)
            for (var column = x; column < x + width; column++)
                if (Cells[column, row] is { } part) Remove(part);
        var made = CreateBlocks(new(BlockShapes.ShapeFromSize(width, height), color, x, y));
        RegisterAndFlash(made);
        made[0].PlayMerge();
        BattleSounds.PlayMerge(made[0]);
    }
}
