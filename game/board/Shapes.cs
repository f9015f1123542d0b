namespace VellowMere;

/// What follows from a block's shape alone.
public static class Shapes
{
    record Facts(int Width, int Height, int Damage, int ReachX, int ReachY, int Fragments, int GrayDamage, int StoneTicks, int StoneDamage);

    const int WholeRow = Grid.W, WholeColumn = Grid.H;

    static readonly Dictionary<BlockShape, Facts> facts = new()
    {
        //                       size   blast: damage, reach     fragments  gray damage  stone: ticks, damage
        [BlockShape.B1x1] = new(1, 1,  1, 1, 1,                  1,         10,          2, 18),
        [BlockShape.B2x2] = new(2, 2,  3, 1, 1,                  5,         50,          2, 18),
        [BlockShape.B3x2] = new(3, 2,  4, 2, 1,                  8,         80,          2, 24),
        [BlockShape.B2x3] = new(2, 3,  4, 1, 2,                  8,         80,          2, 24),
        [BlockShape.B4x2] = new(4, 2,  6, 3, 1,                  11,        100,         3, 34),
        [BlockShape.B2x4] = new(2, 4,  6, 1, 3,                  11,        100,         3, 34),
        [BlockShape.B3x3] = new(3, 3,  7, 2, 2,                  13,        120,         3, 44),
        [BlockShape.B4x3] = new(4, 3,  8, WholeRow, 1,           17,        140,         4, 54),
        [BlockShape.B3x4] = new(3, 4,  8, 1, WholeColumn,        17,        140,         4, 54),
        [BlockShape.B4x4] = new(4, 4,  9, WholeRow, WholeColumn, 22,        160,         5, 64),
        [BlockShape.I2x2] = new(2, 2,  1, 1, 1,                  1,         10,          2, 18),
        [BlockShape.L2x2] = new(2, 2,  1, 1, 1,                  1,         10,          2, 18),
    };

    public static int Width(this BlockShape s) => facts[s].Width;
    public static int Height(this BlockShape s) => facts[s].Height;
    /// Health that a red block's blast takes from each block that it reaches.
    public static int BlastDamage(this BlockShape s) => facts[s].Damage;
    /// Columns and rows that a red block's blast reaches beyond its own.
    public static (int X, int Y) BlastReach(this BlockShape s) => (facts[s].ReachX, facts[s].ReachY);
    /// Red fragments that a destroyed red block is worth.
    public static int RedFragments(this BlockShape s) => facts[s].Fragments;
    /// Damage of a destroyed gray block to the portrait, before upgrades.
    public static int GrayDamage(this BlockShape s) => facts[s].GrayDamage;
    /// Ticks that a gray stone counts from one shot to the next, before relics.
    public static int StoneTicks(this BlockShape s) => facts[s].StoneTicks;
    /// Damage of a gray stone's shot to the hero, in the first run.
    public static int StoneDamage(this BlockShape s) => facts[s].StoneDamage;

    public static BlockShape Big(int width, int height) =>
        facts.First(f => f.Key > BlockShape.B1x1 && f.Value.Width == width && f.Value.Height == height).Key;
}
