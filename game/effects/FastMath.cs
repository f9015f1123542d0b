namespace VellowMere;

/// <summary>Sine and cosine from a table of 512 steps a turn, for what circles and bobs in every step.</summary>
public static class FastMath
{
    const int Entries = 512, Quarter = Entries / 4, Mask = Entries - 1;
    const float Step = MathF.Tau / Entries, Scale = Entries / MathF.Tau;

    static readonly float[] sinTable = [.. Enumerable.Range(0, Entries).Select(i => MathF.Sin(i * Step))];

    static int Entry(float angle) => (int)MathF.Round(angle * Scale);

    public static float Sin(float angle) => sinTable[Entry(angle) & Mask];
    public static float Cos(float angle) => sinTable[Quarter + Math.Abs(Entry(angle)) & Mask];
}
