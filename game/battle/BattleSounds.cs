namespace VellowMere;

/// <summary>The sounds of a battle: bright and rising if good for the player, otherwise dull and falling.</summary>
static class BattleSounds
{
    static double GetPitch(double semitones) => Math.Pow(2, semitones / 12);

    // ---- the piece

    /// <summary>Played when the piece moves to `x`. Further right sounds higher.</summary>
    public static void PlayPieceMove(float x) => SoundManager.PlaySound(SfxId.Spin, pitch: GetPitch((x - 7.5) * 0.3));
    public static void PlayPieceTurn() => SoundManager.PlaySound(SfxId.Move, "turn");
    /// <summary>Played when a tap shows the range of a red jewel's blast.</summary>
    public static void PlayRangePreview(Block jewel) => SoundManager.PlaySound(SfxId.Move, "arm", pitch: GetPitch(-GetSizeClass(jewel)));
    /// <summary>Played when the piece or a jewel cannot do what the player wants.</summary>
    public static void PlayRefusal() => SoundManager.PlaySound(SfxId.Chain, "tug");

    // ---- blocks

    /// <summary>Returns 0 for a single cell, 1 to 4 for larger blocks.</summary>
    static int GetSizeClass(Block block) => (block.Width * block.Height) switch { 1 => 0, 4 => 1, < 9 => 2, < 16 => 3, _ => 4 };

    public static void PlayLanding(IReadOnlyList<Block> landedBlocks)
    {
        var graves = landedBlocks.Count(b => b.Color is BlockColor.Gray or BlockColor.Black);
        var (use, count) = graves * 2 > landedBlocks.Count ? ("grave", graves) : ("land", landedBlocks.Count);
        SoundManager.PlaySound(SfxId.Bump, use, Math.Min(1.4, 0.8 + 0.07 * count), GetPitch(1.5 - 0.6 * Math.Min(count, 8)));
    }

    /// <summary>Played when the blocks that lay above an explosion have landed.</summary>
    public static void PlayUpperBlocksLanding(int blockCount)
    {
        if (blockCount > 0) SoundManager.PlaySound(SfxId.Bump, "land", blockCount < 4 ? 0.5 : 0.7, GetPitch(-2));
    }

    public static void PlayMerge(Block mergedBlock)
    {
        var size = GetSizeClass(mergedBlock);
        if (mergedBlock.Color is BlockColor.Gray or BlockColor.Black)
            SoundManager.PlaySound(SfxId.Bump, "merge-grave", 1, size < 3 ? 1 : GetPitch(-6));
        else
            SoundManager.PlaySound(SfxId.Bump, $"merge-{size}", 1, mergedBlock.Color == BlockColor.Purple ? GetPitch(7) : 1);
    }

    // ---- chains

    /// <summary>Plays a note of a rising scale. After three octaves, the third one repeats with a fuller sound.</summary>
    static void PlayNote(int index, double volume) =>
        SoundManager.PlaySound(SfxId.Bump, $"note-{Math.Min(index / 5, 3) + 1}", volume, SoundManager.GetNotePitch(index % 5));

    /// <summary>Played when a block bursts. `burstIndex` is the block's place in the chain reaction, from 0.</summary>
    public static void PlayBurst(Block block, ChainKind kind, int burstIndex)
    {
        if (kind != ChainKind.PlayerTap)
        {
            SoundManager.PlaySound(SfxId.Bump, "eaten", 1, 1 / SoundManager.GetNotePitch(burstIndex % 5));
            return;
        }
        var size = GetSizeClass(block);
        var (use, volume) = block.Color switch
        {
            BlockColor.Gray => ("crumble", 1),
            BlockColor.Red when size > 0 => ("blast", 0.5 + 0.2 * size),
            _ => ("burst", 1),
        };
        SoundManager.PlaySound(SfxId.Bump, use, volume, GetPitch(2 - 2 * size));
        PlayNote(burstIndex, Math.Min(1.15, 0.9 + 0.025 * burstIndex));
    }

    /// <summary>Played after a chain reaction. Silent if only one block burst.</summary>
    public static void PlayChainEnd(int burstCount)
    {
        if (burstCount > 1) SoundManager.PlaySound(SfxId.Bump, burstCount switch { < 5 => "end-1", < 12 => "end-2", _ => "end-3" });
    }

    /// <summary>Played as soon as a chain reaction is certain to defeat the portrait.</summary>
    public static void PlayDeadlyChain() => SoundManager.PlaySound(SfxId.Bump, "deadly");

    // ---- hits

    /// <summary>Played when the shot of a destroyed gray block hits the portrait. `burstIndex` is the block's place in the chain reaction, from 0.</summary>
    public static void PlayPortraitHit(BlockShape shape, int burstIndex)
    {
        var use = shape == BlockShape.B1x1 ? "hit-portrait" : "hit-portrait-big";
        SoundManager.PlaySound(SfxId.Bump, use, 1, Math.Sqrt(SoundManager.GetNotePitch(burstIndex % 5)));
    }

    /// <summary>Played when a gray block shoots at the hero.</summary>
    public static void PlayStoneShot(Block stone) => SoundManager.PlaySound(SfxId.Bump, "shot", 0.7 + 0.15 * GetSizeClass(stone));
    /// <summary>Played when the shot of a gray block hits the hero.</summary>
    public static void PlayHeroHit(BlockShape shape)
    {
        if (shape.Width() * shape.Height() > 6) SoundManager.PlaySound(SfxId.Bump, "hit-man", 1.2, GetPitch(-3));
        else SoundManager.PlaySound(SfxId.Bump, "hit-man");
    }

    // ---- the portrait's special attack

    /// <summary>Plays a warning if the portrait's special attack is one turn away.</summary>
    public static void PlayAttackWarning(int turnsLeft)
    {
        if (turnsLeft == 1) SoundManager.PlaySound(SfxId.Strange, "near");
    }

    public static void PlaySpecialAttack(PortraitId portraitId) =>
        SoundManager.PlaySound(SfxId.Strange, PortraitFigure.GetPictureName(portraitId));

    // ---- the danger line

    /// <summary>Played when only `freeCells` cells are left between a stack of blocks and the line above which the battle is lost.</summary>
    public static void PlayDangerWarning(int freeCells) => SoundManager.PlaySound(SfxId.Bump, "line", freeCells > 0 ? 1 : 1.3);
    /// <summary>Played when a block has come to rest above the danger line: the battle is lost.</summary>
    public static void PlayDangerLineBurn() => SoundManager.PlaySound(SfxId.Bump, "line-burns");

    // ---- victory

    /// <summary>Played for each fragment that flies to the counter after a victory.</summary>
    public static void PlayFragmentArrival(int index) =>
        SoundManager.PlaySound(SfxId.Ring, "count", 0.9, SoundManager.GetNotePitch(index % 9 / 3 * 5 + index % 3 * 2) / 2);
}
