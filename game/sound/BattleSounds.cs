namespace VellowMere;

/// <summary>What a battle sounds like: with closed eyes one knows what has happened, to whom, how big, and whether it goes well.
/// The player's things are bright and climb; the portrait's are dull and fall.</summary>
static class BattleSounds
{
    static double GetPitch(double semitones) => Math.Pow(2, semitones / 12);

    // ---- the piece

    /// <summary>From the left to the right it climbs a little.</summary>
    public static void PlayPieceMove(float x) => SoundManager.PlaySound(SfxId.Spin, pitch: GetPitch((x - 7.5) * 0.3));
    public static void PlayPieceTurn() => SoundManager.PlaySound(SfxId.Move, "turn");
    public static void PlayRangePreview(Block jewel) => SoundManager.PlaySound(SfxId.Move, "arm", pitch: GetPitch(-GetSizeClass(jewel)));
    public static void PlayRefusal() => SoundManager.PlaySound(SfxId.Chain, "tug");

    // ---- stones

    /// <summary>0 for one cell, then 1 to 4.</summary>
    static int GetSizeClass(Block block) => (block.Width * block.Height) switch { 1 => 0, 4 => 1, < 9 => 2, < 16 => 3, _ => 4 };

    public static void PlayLanding(IReadOnlyList<Block> landedBlocks)
    {
        var graves = landedBlocks.Count(b => b.Color is BlockColor.Gray or BlockColor.Black);
        var (use, count) = graves * 2 > landedBlocks.Count ? ("grave", graves) : ("land", landedBlocks.Count);
        SoundManager.PlaySound(SfxId.Bump, use, Math.Min(1.4, 0.8 + 0.07 * count), GetPitch(1.5 - 0.6 * Math.Min(count, 8)));
    }

    /// <summary>What stood above a burst jewel.</summary>
    public static void PlayBlockFall(int blockCount)
    {
        if (blockCount > 0) SoundManager.PlaySound(SfxId.Bump, "land", blockCount < 4 ? 0.5 : 0.7, GetPitch(-2));
    }

    public static void PlayMerge(Block mergedBlock)
    {
        if (mergedBlock.Color is BlockColor.Gray or BlockColor.Black) SoundManager.PlaySound(SfxId.Bump, "merge-grave", 1, GetSizeClass(mergedBlock) < 3 ? 1 : GetPitch(-6));
        else SoundManager.PlaySound(SfxId.Bump, $"merge-{GetSizeClass(mergedBlock)}", 1, mergedBlock.Color == BlockColor.Purple ? GetPitch(7) : 1);
    }

    // ---- chains

    /// <summary>A file for each octave. After three of them the third comes again, and fuller.</summary>
    static void PlayNote(int index, double volume) =>
        SoundManager.PlaySound(SfxId.Bump, $"note-{Math.Min(index / 5, 3) + 1}", volume, SoundManager.GetNotePitch(index % 5));

    /// <summary>The hit-th of its chain, from 0.</summary>
    public static void PlayBurst(Block block, ChainKind kind, int hitIndex)
    {
        if (kind != ChainKind.PlayerTap)
        {
            SoundManager.PlaySound(SfxId.Bump, "eaten", 1, 1 / SoundManager.GetNotePitch(hitIndex % 5));
            return;
        }
        var size = GetSizeClass(block);
        var (use, volume) = block.Color switch { BlockColor.Gray => ("crumble", 1), BlockColor.Red when size > 0 => ("blast", 0.5 + 0.2 * size), _ => ("burst", 1) };
        SoundManager.PlaySound(SfxId.Bump, use, volume, GetPitch(2 - 2 * size));
        PlayNote(hitIndex, Math.Min(1.15, 0.9 + 0.025 * hitIndex));
    }

    public static void PlayChainEnd(int hitCount)
    {
        if (hitCount > 1) SoundManager.PlaySound(SfxId.Bump, hitCount < 5 ? "end-1" : hitCount < 12 ? "end-2" : "end-3");
    }

    /// <summary>The portrait will not outlive this one.</summary>
    public static void PlayDeadlyChain() => SoundManager.PlaySound(SfxId.Bump, "deadly");

    // ---- blows

    public static void PlayPortraitHit(BlockShape shape, int hitIndex) =>
        SoundManager.PlaySound(SfxId.Bump, shape == BlockShape.B1x1 ? "hit-portrait" : "hit-portrait-big", 1, Math.Sqrt(SoundManager.GetNotePitch(hitIndex % 5)));

    public static void PlayStoneShot(Block stone) => SoundManager.PlaySound(SfxId.Bump, "shot", 0.7 + 0.15 * GetSizeClass(stone));
    public static void PlayHeroHit(BlockShape shape)
    {
        var heavy = shape.Width() * shape.Height() > 6;
        SoundManager.PlaySound(SfxId.Bump, "hit-man", heavy ? 1.2 : 1, heavy ? GetPitch(-3) : 1);
    }

    // ---- the portrait's count

    public static void PlayAttackCountdown(int turnsLeft)
    {
        if (turnsLeft == 1) SoundManager.PlaySound(SfxId.Strange, "near");
    }

    /// <summary>Each portrait has its own call.</summary>
    public static void PlaySpecialAttack(PortraitId portraitId) => SoundManager.PlaySound(SfxId.Strange, PortraitFigure.GetPictureName(portraitId));

    // ---- the gold line

    /// <summary>A stack has come closer to it than before.</summary>
    public static void PlayDangerWarning(int freeCells) => SoundManager.PlaySound(SfxId.Bump, "line", freeCells > 0 ? 1 : 1.3);
    public static void PlayDangerLineBurn() => SoundManager.PlaySound(SfxId.Bump, "line-burns");

    // ---- the end

    /// <summary>The fragments that fly home after a victory, one by one: A D F, over three octaves.</summary>
    public static void PlayFragmentArrival(int index) => SoundManager.PlaySound(SfxId.Ring, "count", 0.9, SoundManager.GetNotePitch(index % 9 / 3 * 5 + index % 3 * 2) / 2);
}
