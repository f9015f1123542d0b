namespace VellowMere;

/// <summary>The board of a battle, and the link between its nodes. Cell (x, y) has its centre at (x, y), with (0, 0) at the lower left. The upper two rows lie above the play field.</summary>
public partial class Grid : Node
{
    /// <summary>Size of the board in cells.</summary>
    public const int Width = BlockShapes.BoardWidth, Height = BlockShapes.BoardHeight;
    /// <summary>The lowest row above the play field, where a landed block ends the battle.</summary>
    public const int OverflowRow = Height - 2;

    /// <summary>Centre of the board and of the screen.</summary>
    public static readonly Vector2 CenterPos = Viewport.Centre;
    /// <summary>Where the player's relic hangs.</summary>
    public static readonly Vector2 RelicPos = new(-2.6f, 9.3f);
    /// <summary>Centre of the play field: the board without its upper two rows.</summary>
    public static readonly Vector2 FieldCentre = new(Viewport.CentreX, (OverflowRow - 1) / 2f);

    // ---- cells

    /// <summary>The blocks by column and row, or null. A big block is in each cell that it covers.</summary>
    public Block?[,] Cells { get; } = new Block?[Width, Height];

    /// <summary>Each block on the board once, row by row from the lower left.</summary>
    public IEnumerable<Block> Blocks
    {
        get
        {
            for (var y = 0; y < Height; y++)
                for (var x = 0; x < Width; x++)
                    if (Cells[x, y] is { } block && (block.Column, block.Row) == (x, y)) yield return block;
        }
    }

    void UpdateGridCell(Block block, Block? content)
    {
        for (var y = block.Row; y <= block.Top; y++)
            for (var x = block.Column; x <= block.Right; x++)
                Cells[x, y] = content;
    }

    // ---- gates

    /// <summary>The first column not closed by a gate (a special attack).</summary>
    public int ActiveMinX { get; set; }
    /// <summary>The last column not closed by a gate (a special attack).</summary>
    public int ActiveMaxX { get; set; } = Width - 1;
    /// <summary>The lowest X that the player's piece can reach.</summary>
    public float MinXDropBlk => ActiveMinX + 0.5f;
    /// <summary>The highest X that the player's piece can reach.</summary>
    public float MaxXDropBlk => ActiveMaxX - 0.5f;
    /// <summary>Whether a gate covers the block at least in part.</summary>
    public bool CoveredByGate(Block block) => block.Column < ActiveMinX || block.Right > ActiveMaxX;
    /// <summary>Returns the blocks of a colour, except those entirely behind a gate.</summary>
    public List<Block> CollectColourBlocks(BlockColor color) =>
        [.. Blocks.Where(b => b.Color == color && b.Right >= ActiveMinX && b.Column <= ActiveMaxX)];

    /// <summary>Whether a special attack hides the colours and the damage of all blocks.</summary>
    public bool IsBlind { get; set; }

    // ---- other parts of the battle

    /// <summary>The opponent: any of the three portraits.</summary>
    public Christina Christina => field ??= Require<Christina>();
    /// <summary>The hero.</summary>
    public Jonathan Jonathan => field ??= Require<Jonathan>();
    public DroppingBlock DroppingBlock => field ??= Require<DroppingBlock>();
    public Spawner Spawner => field ??= Require<Spawner>();
    public Referee Referee => field ??= Require<Referee>();
    public EnemyLifeGauge EnemyLifeGauge => field ??= Require<EnemyLifeGauge>();
    public HeroLifeGauge HeroLifeGauge => field ??= Require<HeroLifeGauge>();
    public NextAttackNum NextAttackNumView => field ??= Require<NextAttackNum>();
    /// <summary>The panel for chain reactions.</summary>
    public ComboIndi ComboIndi => field ??= Require<ComboIndi>();
    /// <summary>The light beside whoever has the turn.</summary>
    public TurnLight TurnLight => field ??= Require<TurnLight>();
    public Guideline Guideline => field ??= Require<Guideline>();
    public DangerLine DangerLine => field ??= Require<DangerLine>();
    public EnterKeyHint EnterKeyHint => field ??= Require<EnterKeyHint>();
    /// <summary>The beam through bursting gray blocks.</summary>
    public Laser Laser => field ??= Require<Laser>();
    /// <summary>Lightning where the portrait's next blocks will fall.</summary>
    public LightningProphecy Lightning => field ??= Require<LightningProphecy>();
    /// <summary>The counter for the fragments won in this battle.</summary>
    public RedFrag RedFrag => field ??= Require<RedFrag>();

    public T Require<T>() where T : Node =>
        World.Find<T>() ?? throw new InvalidOperationException($"There is no {typeof(T).Name} in this battle.");
}
