using static VellowMere.BlockShape;

namespace VellowMere;

/// <summary>What follows from a block's shape alone.</summary>
public static class BlockShapes
{
    /// <summary>Reach: columns and rows beyond the block's own. The largest has none: its blast takes the whole board.</summary>
    record ShapeValues(
        int Width, int Height, int GrayHealth = 0, int BlastDamage = 0, int ReachX = 0, int ReachY = 0,
        int Fragments = 0, int GrayDamage = 0, int TicksPerShot = 0, int DamagePerShot = 0);

    const int WholeRow = Grid.W, WholeColumn = Grid.H;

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
        [B4x3] = new(4, 3,  8,      8, WholeRow, 1,    17,       140,    4, 54),
        [B3x4] = new(3, 4,  8,      8, 1, WholeColumn, 17,       140,    4, 54),
        [B4x4] = new(4, 4,  9,      9, 0, 0,      22,       160,    5, 64),
        [I2x2] = new(2, 2),
        [L2x2] = new(2, 2),
    };

    public static int Width(this BlockShape s) => shapeValues[s].Width;
    public static int Height(this BlockShape s) => shapeValues[s].Height;
    public static int GrayHealth(this BlockShape s) => shapeValues[s].GrayHealth;
    /// <summary>Health that a red block's blast takes from each block that it reaches.</summary>
    public static int BlastDamage(this BlockShape s) => shapeValues[s].BlastDamage;
    public static (int X, int Y) BlastReach(this BlockShape s) => (shapeValues[s].ReachX, shapeValues[s].ReachY);
    /// <summary>What a destroyed red block is worth.</summary>
    public static int RedFragmentsForShape(this BlockShape s) => shapeValues[s].Fragments;
    /// <summary>Damage of a destroyed gray block to the portrait, before upgrades.</summary>
    public static int GrayDamage(this BlockShape s) => shapeValues[s].GrayDamage;
    /// <summary>Ticks that a gray stone counts from one shot to the next, before relics.</summary>
    public static int TicksPerShot(this BlockShape s) => shapeValues[s].TicksPerShot;
    /// <summary>Damage of a gray stone's shot to the hero, in the first run.</summary>
    public static int DamagePerShot(this BlockShape s) => shapeValues[s].DamagePerShot;

    public static BlockShape ShapeFromSize(int width, int height) =>
        shapeValues.Keys.FirstOrDefault(s => s != B1x1 && s.Width() == width && s.Height() == height) is not None and var shape
            ? shape : throw new FormatException($"No big block is {width} x {height}.");
}
