namespace VellowMere;

/// <summary>The board of a battle and the centre of all that belongs to it. It stands at the origin:
/// cell (x, y) has its middle at (x, y), 16 columns from the left, 14 rows from the bottom, the upper two above the play field.</summary>
public partial class Grid : Node
{
    public const int W = 16, H = 14;
    /// <summary>The first row that no block may rest on.</summary>
    public const int OverflowRow = H - 2;

    /// <summary>Of the board with its upper two rows, and of the field below the gold line.</summary>
    public static readonly Vector3 CenterPos = Viewport.Centre, FieldCentre = new(Viewport.CentreX, (OverflowRow - 1) / 2f, 0), RelicPos = new(-2.6f, 9.3f, 0);

    // ---- cells

    /// <summary>The same block stands in every cell that it covers.</summary>
    public Block?[,] Cells { get; } = new Block?[W, H];

    /// <summary>Every block once, row by row from the lower left.</summary>
    public IEnumerable<Block> Blocks
    {
        get
        {
            for (var y = 0; y < H; y++)
                for (var x = 0; x < W; x++)
                    if (Cells[x, y] is { } block && (block.Column, block.Row) == (x, y)) yield return block;
        }
    }

    /// <summary>Writes a block into its cells, or takes it out of them.</summary>
    void UpdateGridCell(Block block, Block? content)
    {
        for (var y = block.Row; y <= block.Top; y++)
            for (var x = block.Column; x <= block.Right; x++)
                Cells[x, y] = content;
    }

    // ---- gates

    /// <summary>The columns that the gates leave open, and how far the falling piece's middle may go.</summary>
    public int ActiveMinX { get; set; }
    public int ActiveMaxX { get; set; } = W - 1;
    public float MinXDropBlk => ActiveMinX + 0.5f;
    public float MaxXDropBlk => ActiveMaxX - 0.5f;
    public bool CoveredByGate(Block block) => block.Column < ActiveMinX || block.Right > ActiveMaxX;
    /// <summary>Those of a colour that an attack can reach; also such as a gate covers in part.</summary>
    public List<Block> CollectColourBlocks(BlockColor color) => [.. Blocks.Where(b => b.Color == color && b.Right >= ActiveMinX && b.Column <= ActiveMaxX)];

    /// <summary>Nothing may show a stone's colour or health.</summary>
    public bool IsBlind { get; set; }

    // ---- who else is in the battle

    /// <summary>The portrait, whoever it is.</summary>
    public Christina Christina => field ??= Require<Christina>();
    public Jonathan Jonathan => field ??= Require<Jonathan>();
    public DroppingBlock DroppingBlock => field ??= Require<DroppingBlock>();
    public Spawner Spawner => field ??= Require<Spawner>();
    public Referee Referee => field ??= Require<Referee>();
    public EnemyLifeGauge EnemyLifeGauge => field ??= Require<EnemyLifeGauge>();
    public HeroLifeGauge HeroLifeGauge => field ??= Require<HeroLifeGauge>();
    public NextAttackNum NextAttackNumView => field ??= Require<NextAttackNum>();
    public ComboIndi ComboIndi => field ??= Require<ComboIndi>();
    public TurnLight TurnLight => field ??= Require<TurnLight>();
    public Guideline Guideline => field ??= Require<Guideline>();
    public DangerLine DangerLine => field ??= Require<DangerLine>();
    public EnterKeyHint EnterKeyHint => field ??= Require<EnterKeyHint>();
    public Laser Laser => field ??= Require<Laser>();
    public LightningProphecy Lightning => field ??= Require<LightningProphecy>();
    public RedFrag RedFrag => field ??= Require<RedFrag>();

    public T Require<T>() where T : Node => World.Find<T>() ?? throw new InvalidOperationException($"There is no {typeof(T).Name} in this battle.");
}
