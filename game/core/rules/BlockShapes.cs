using static VellowMere.BlockShape;

namespace VellowMere;

/// <summary>Size, damage and other values of the block shapes.</summary>
public static class BlockShapes
{
    record ShapeValues(
        int Width, int Height, int GrayHealth = 0, int BlastDamage = 0, int ReachX = 0, int ReachY = 0,
        int Fragments = 0, int GrayDamage = 0, int TicksPerShot = 0, int DamagePerShot = 0);

    /// <summary>Size of the board in cells.</summary>
    public const int BoardWidth = 16, BoardHeight = 14;

    static readonly Dictionary<BlockShape, ShapeValues> shapeValues = new()
    {
        //            size  gray    blast        red        gray    gray stone
        //                  health  and reach    fragments  damage  ticks, damage
        [B1x1] = new(1, 1,  2,      1, 1, 1,       1,        10),
        [B2x2] = new(2, 2,  3,      3, 1, 1,       5,        50,    2, 18),
        [B3x2] = new(3, 2,  4,      4, 2, 1,       8,        80,    2, 24),
        [B2x3] = new(2, 3,  4,      4, 1, 2,       8,        80,    2, 24),
        [B4x2] = new(4, 2,  6,      6, 3, 1,      11,       100,    3, 34),
        [B2x4] = new(2, 4,  6,      6, 1, 3,      11,       100,    3, 34),
        [B3x3] = new(3, 3,  7,      7, 2, 2,      13,       120,    3, 44),
        [B4x3] = new(4, 3,  8,      8, BoardWidth, 1,  17,       140,    4, 54),
        [B3x4] = new(3, 4,  8,      8, 1, BoardHeight, 17,       140,    4, 54),
        [B4x4] = new(4, 4,  9,      9, 0, 0,      22,       160,    5, 64),
        [I2x2] = new(2, 2),
        [L2x2] = new(2, 2),
    };

    public static int Width(this BlockShape shape) => shapeValues[shape].Width;
    public static int Height(this BlockShape shape) => shapeValues[shape].Height;
    public static int GrayHealth(this BlockShape shape) => shapeValues[shape].GrayHealth;
    /// <summary>Returns the health that a red block's blast takes from each block it reaches.</summary>
    public static int BlastDamage(this BlockShape shape) => shapeValues[shape].BlastDamage;
    /// <summary>Returns how many cells a red block's blast reaches beyond the block. 0 for the largest block, which hits the whole play field.</summary>
    public static (int X, int Y) BlastReach(this BlockShape shape) => (shapeValues[shape].ReachX, shapeValues[shape].ReachY);
    /// <summary>Returns the fragments that a destroyed red block is worth.</summary>
    public static int RedFragmentsForShape(this BlockShape shape) => shapeValues[shape].Fragments;
    /// <summary>Returns the damage that a destroyed gray block does to the portrait, before upgrades.</summary>
    public static int GrayDamage(this BlockShape shape) => shapeValues[shape].GrayDamage;
    /// <summary>Returns the number from which a big gray block counts down to its next shot, without relics.</summary>
    public static int TicksPerShot(this BlockShape shape) => shapeValues[shape].TicksPerShot;
    /// <summary>Returns the damage of a big gray block's shot to the hero. Each run after the first raises it by 30 %.</summary>
    public static int DamagePerShot(this BlockShape shape) => shapeValues[shape].DamagePerShot;

    public static BlockShape ShapeFromSize(int width, int height) =>
        shapeValues.Keys.FirstOrDefault(s => s != B1x1 && s.Width() == width && s.Height() == height) is not None and var shape
            ? shape : throw new FormatException($"No big block is {width} x {height}.");
}
