namespace VellowMere;

/// <summary>What has started a chain reaction: the player's tap, or a special attack on purple jewels (`PortraitHeals`) or on red ones.</summary>
public enum ChainKind { PlayerTap, PortraitHeals, PortraitDrains }

/// <summary>This part runs chain reactions: exploding blocks destroy others, wave by wave.</summary>
public partial class Grid
{
    readonly record struct BlastHit(Block Block, BlockShape SourceShape);

    /// <summary>The coroutine that lets blocks fall after the latest chain reaction, or null.</summary>
    public Coroutine? FallAfterChain { get; private set; }

    /// <summary>Explodes the blocks, and all that their blasts destroy in turn. Ends when the blocks above begin to fall. After a tap, the portrait's turn follows.</summary>
    public Steps DestroyBlocks(IEnumerable<Block> blocks, ChainKind kind)
    {
        DroppingBlock.DisableUserKeyInputMode(InputLockMode.Normal);
        Combo = PortraitDamage = burstCount = 0;
        ComboMulti = 0;
        damageDisplay = new();
        var wave = blocks.ToList();
        var first = wave.FirstOrDefault();
        var fragments = 0;
        var lowestTop = wave.Count == 0 ? 0 : Height;
        while (true)
        {
            var hits = new List<BlastHit>();
            foreach (var block in wave)
            {
                yield return Start(Flicker(block, kind));
                if (block.Color == BlockColor.Red && kind != ChainKind.PortraitDrains)
                {
                    hits.AddRange(CollectBlastRange(block, wave));
                    fragments += block.Shape.RedFragmentsForShape();
                }
                if (block.Color != BlockColor.Purple && kind != ChainKind.PortraitDrains) CountComboHit(block);
                Explode(block, kind, block == first);
                lowestTop = Math.Min(lowestTop, block.Top);
                if (kind == ChainKind.PlayerTap && block.Color == BlockColor.Red) FadeRedBlock(block);
                Remove(block);
            }
            yield return Start(FadeBlastRange(hits));
            wave = ApplyBlastHits(hits);
            if (wave.Count == 0) break;
        }
        if (kind == ChainKind.PlayerTap) BattleSounds.PlayChainEnd(burstCount);
        if (kind != ChainKind.PortraitDrains)
        {
            ComboIndi.EliminateComboIndi();
            RedFrag.AddRedFrag(fragments);
        }
        if (PortraitDamage > 0 && !Referee.IsDecided) EnemyLifeGauge.GetDamage(TotalDamage);
        // the multiplier has grown since the last shot
        if (damageDisplay.ShotsInFlight == 0 && damageDisplay.TakeUnshownDamage() is > 0 and var rest)
            ShowNumber("-", rest, Christina.WorldPosition);
        Start(Referee.CheckPortraitDeath());
        if (kind == ChainKind.PortraitHeals) yield return Seconds(0.5);
        FallAfterChain = Start(DropUpperBlocks(GroupUpperBlocks(lowestTop), kind));
    }

    List<Block> GroupUpperBlocks(int row) => [.. Blocks.Where(b => b.Top > row)];

    Steps DropUpperBlocks(List<Block> blocks, ChainKind kind)
    {
        var stood = blocks.ToDictionary(b => b, b => b.Row);
        yield return Start(DropBlocks(blocks));
        BattleSounds.PlayUpperBlocksLanding(blocks.Count(b => b.Row < stood[b]));
        MergeBlocks();
        if (kind != ChainKind.PlayerTap) yield break;
        Spawner.Tutorial.OnChainEnded();
        Christina.PortraitAttack(PlayerMove.Detonation);
    }

    // ---- blasts

    /// <summary>Returns the cells that a red block's blast reaches: a cross, or the whole play field for the largest block.</summary>
    public IEnumerable<(int X, int Y)> GetBlastCells(Block block)
    {
        if (block.Shape == BlockShape.B4x4)
        {
            for (var y = 0; y < OverflowRow; y++)
                for (var x = 0; x < Width; x++) yield return (x, y);
            yield break;
        }
        var reach = block.Shape.BlastReach();
        for (var x = block.Column; x <= block.Right; x++)
        {
            for (var y = block.Top + 1; y <= Math.Min(block.Top + reach.Y, OverflowRow - 1); y++) yield return (x, y);
            for (var y = block.Row - 1; y >= Math.Max(block.Row - reach.Y, 0); y--) yield return (x, y);
        }
        for (var y = block.Row; y <= block.Top; y++)
        {
            for (var x = block.Right + 1; x <= Math.Min(block.Right + reach.X, ActiveMaxX); x++) yield return (x, y);
            for (var x = block.Column - 1; x >= Math.Max(block.Column - reach.X, ActiveMinX); x--) yield return (x, y);
        }
    }

    /// <summary>Returns the blocks that a red block's blast reaches, each once.</summary>
    public IEnumerable<Block> ScanBlastRange(Block source) =>
        GetBlastCells(source).Select(cell => Cells[cell.X, cell.Y]).OfType<Block>().Distinct();

    /// <summary>Returns the blocks that a blast damages, except those that explode in the same `wave`. Blocks in iron chains only lose their chain.</summary>
    List<BlastHit> CollectBlastRange(Block source, List<Block> wave)
    {
        var reached = ScanBlastRange(source).Except(wave).ToList();
        var chained = reached.Where(b => b.Chained != null).ToList();
        foreach (var block in chained) Christina.UnchainBlock(block);
        return [.. reached.Except(chained).Select(b => new BlastHit(b, source.Shape))];
    }

    /// <summary>Damages the hit blocks. Returns the destroyed ones.</summary>
    List<Block> ApplyBlastHits(List<BlastHit> hits)
    {
        var next = new List<Block>();
        foreach (var (block, source) in hits)
        {
            block.Health -= source.BlastDamage();
            if (block.Health >= 1) ColorDamagedBlock(block);
            else if (!next.Contains(block)) next.Add(block);
        }
        return next;
    }

    // ---- hits and damage

    /// <summary>Hits in the latest chain reaction: its destroyed blocks, except purple ones.</summary>
    public int Combo { get; private set; }
    int burstCount;
    /// <summary>Factor for a chain reaction's damage, which rises with its length.</summary>
    public float ComboMulti { get; private set; }
    /// <summary>Damage of a chain reaction to the portrait, without the factor <see cref="ComboMulti"/>.</summary>
    public int PortraitDamage { get; private set; }
    /// <summary>Damage of a chain reaction to the portrait.</summary>
    public int TotalDamage => (int)MathF.Round(ComboMulti * PortraitDamage);

    void CountComboHit(Block block)
    {
        if (block.Color == BlockColor.Gray) PortraitDamage += GrayBlastDamage(block.Shape);
        Combo++;
        ComboMulti = ComboMultiplier(Combo);
        damageDisplay.Damage = TotalDamage;
        ComboIndi.UpdateCombo();
        EnemyLifeGauge.DecreaseStun();
    }

    static float ComboMultiplier(int hits) =>
        ((hits switch { < 2 => 10, < 12 => 11, < 20 => 13, _ => 16 }) + Meditation.GetEffectValue(MediKind.COMBO_MULTIPLER)) * 0.1f;

    static int GrayBlastDamage(BlockShape shape) =>
        (int)MathF.Round(shape.GrayDamage() * (1 + Meditation.GetEffectValue(MediKind.HERO_ATTACK) * 0.01f));
}
