/*
 * Rounds an angle to the nearest table entry and wraps the index with a mask, which needs a power
 * of two as table size.
 */
namespace VellowMere;

/// <summary>Fast sine and cosine from a table of 512 values.</summary>
public static class FastMath
{
    const int EntryCount = 512, EntriesPerQuarterTurn = EntryCount / 4, IndexMask = EntryCount - 1;
    const float RadiansPerEntry = MathF.Tau / EntryCount, EntriesPerRadian = EntryCount / MathF.Tau;

    static readonly float[] sinTable = [.. Enumerable.Range(0, EntryCount).Select(i => MathF.Sin(i * RadiansPerEntry))];

    static int GetIndex(float radians) => (int)MathF.Round(radians * EntriesPerRadian);

    public static float Sin(float radians) => sinTable[GetIndex(radians) & IndexMask];
    /// <summary>
    /// Starts a quarter turn later in the sine table: for pi, 128 + 256 = 384, which holds -1.
    /// </summary>
    public static float Cos(float radians) => sinTable[EntriesPerQuarterTurn + Math.Abs(GetIndex(radians)) & IndexMask];
}
