namespace VellowMere;

/// <summary>What a battle sounds like: with closed eyes one knows what has happened, to whom, how big, and whether it goes well.
/// The player's things are bright and climb; the portrait's are dull and fall.</summary>
static class BattleSounds
{
    static double Up(double semitones) => Math.Pow(2, semitones / 12);

    // ---- the piece

    /// <summary>From the left to the right it climbs a little.</summary>
    public static void Moved(float x) => SoundManager.PlaySound(SfxId.Spin, pitch: Up((x - 7.5) * 0.3));
    public static void Turned() => SoundManager.PlaySound(SfxId.Move, "turn");
    public static void Armed(Block jewel) => SoundManager.PlaySound(SfxId.Move, "arm", pitch: Up(-Size(jewel)));
    public static void Refused() => SoundManager.PlaySound(SfxId.Chain, "tug");

    // ---- stones

    /// <summary>0 for one cell, then 1 to 4.</summary>
    static int Size(Block block) => (block.Width * block.Height) switch { 1 => 0, 4 => 1, < 9 => 2, < 16 => 3, _ => 4 };

    public static void Landed(IReadOnlyList<Block> blocks)
    {
        var graves = blocks.Count(b => b.Color is BlockColor.Gray or BlockColor.Black);
        var (use, count) = graves * 2 > blocks.Count ? ("grave", graves) : ("land", blocks.Count);
        SoundManager.PlaySound(SfxId.Bump, use, Math.Min(1.4, 0.8 + 0.07 * count), Up(1.5 - 0.6 * Math.Min(count, 8)));
    }

    /// <summary>What stood above a burst jewel.</summary>
    public static void FellIn(int count)
    {
        if (count > 0) SoundManager.PlaySound(SfxId.Bump, "land", count < 4 ? 0.5 : 0.7, Up(-2));
    }

    public static void Merged(Block made)
    {
        if (made.Color is BlockColor.Gray or BlockColor.Black) SoundManager.PlaySound(SfxId.Bump, "merge-grave", 1, Size(made) < 3 ? 1 : Up(-6));
        else SoundManager.PlaySound(SfxId.Bump, $"merge-{Size(made)}", 1, made.Color == BlockColor.Purple ? Up(7) : 1);
    }

    // ---- chains

    /// <summary>A file for each octave. After three of them the third comes again, and fuller.</summary>
    static void Note(int step, double volume) =>
        SoundManager.PlaySound(SfxId.Bump, $"note-{Math.Min(step / 5, 3) + 1}", volume, SoundManager.Stair(step % 5));

    /// <summary>The hit-th of its chain, from 0.</summary>
    public static void Burst(Block block, ChainKind kind, int hit)
    {
        if (kind != ChainKind.PlayerTap)
        {
            SoundManager.PlaySound(SfxId.Bump, "eaten", 1, 1 / SoundManager.Stair(hit % 5));
            return;
        }
        var size = Size(block);
        var (use, volume) = block.Color switch { BlockColor.Gray => ("crumble", 1), BlockColor.Red when size > 0 => ("blast", 0.5 + 0.2 * size), _ => ("burst", 1) };
        SoundManager.PlaySound(SfxId.Bump, use, volume, Up(2 - 2 * size));
        Note(hit, Math.Min(1.15, 0.9 + 0.025 * hit));
    }

    public static void ChainOver(int hits)
    {
        if (hits > 1) SoundManager.PlaySound(SfxId.Bump, hits < 5 ? "end-1" : hits < 12 ? "end-2" : "end-3");
    }

    /// <summary>The portrait will not outlive this one.</summary>
    public static void Deadly() => SoundManager.PlaySound(SfxId.Bump, "deadly");

    // ---- blows

    public static void PortraitHit(BlockShape by, int hit) =>
        SoundManager.PlaySound(SfxId.Bump, by == BlockShape.B1x1 ? "hit-portrait" : "hit-portrait-big", 1, Math.Sqrt(SoundManager.Stair(hit % 5)));

    public static void StoneShoots(Block stone) => SoundManager.PlaySound(SfxId.Bump, "shot", 0.7 + 0.15 * Size(stone));
    public static void ManHit(BlockShape by)
    {
        var heavy = by.Width() * by.Height() > 6;
        SoundManager.PlaySound(SfxId.Bump, "hit-man", heavy ? 1.2 : 1, heavy ? Up(-3) : 1);
    }

    // ---- the portrait's count

    public static void Counted(int turns)
    {
        if (turns == 1) SoundManager.PlaySound(SfxId.Strange, "near");
    }

    /// <summary>Each portrait has its own call.</summary>
    public static void Attacks(PortraitId who) => SoundManager.PlaySound(SfxId.Strange, PortraitFigure.PictureOf(who));

    // ---- the gold line

    /// <summary>A stack has come closer to it than before.</summary>
    public static void LineTrembles(int freeCells) => SoundManager.PlaySound(SfxId.Bump, "line", freeCells > 0 ? 1 : 1.3);
    public static void LineBurns() => SoundManager.PlaySound(SfxId.Bump, "line-burns");

    // ---- the end

    /// <summary>The fragments that fly home after a victory, one by one: A D F, over three octaves.</summary>
    public static void FragmentArrives(int number) => SoundManager.PlaySound(SfxId.Ring, "count", 0.9, SoundManager.Stair(number % 9 / 3 * 5 + number % 3 * 2) / 2);
}
