namespace VellowMere;

/// The board of a battle and the centre of all that belongs to it. It stands at the origin:
/// cell (x, y) has its middle at (x, y), 16 columns from the left, 14 rows from the bottom, the upper two above the play field.
public partial class Grid : Node
{
    public const int W = 16, H = 14;
    /// The first row that no block may rest on.
    public const int OverflowRow = H - 2;

    /// Of the board with its upper two rows, and of the field below the gold line.
    public static readonly Vector3 CenterPos = Picture.Middle, FieldMiddle = new(Picture.MiddleX, (OverflowRow - 1) / 2f, 0), RelicPos = new(-2.6f, 9.3f, 0);

    // ---- cells

    /// The same block stands in every cell that it covers.
    public Block?[,] Cells { get; } = new Block?[W, H];

    /// Every block once, row by row from the lower left.
    public IEnumerable<Block> Blocks
    {
        get
        {
            for (var y = 0; y < H; y++)
                for (var x = 0; x < W; x++)
                    if (Cells[x, y] is { } block && (block.Column, block.Row) == (x, y)) yield return block;
        }
    }

    /// Writes a block into its cells, or takes it out of them.
    void Fill(Block block, Block? with)
    {
        for (var y = block.Row; y <= block.Top; y++)
            for (var x = block.Column; x <= block.Right; x++)
                Cells[x, y] = with;
    }

    // ---- gates

    /// The columns that the gates leave open, and how far the falling piece's middle may go.
    public int ActiveMinX { get; set; }
    public int ActiveMaxX { get; set; } = W - 1;
    public float MinXDropBlk => ActiveMinX + 0.5f;
    public float MaxXDropBlk => ActiveMaxX - 0.5f;
    public bool CoveredByGate(Block block) => block.Column < ActiveMinX || block.Right > ActiveMaxX;
    /// Those of a colour that an attack can reach; also such as a gate covers in part.
    public List<Block> Reachable(BlockColor color) => [.. Blocks.Where(b => b.Color == color && b.Right >= ActiveMinX && b.Column <= ActiveMaxX)];

    /// Nothing may show a stone's colour or health.
    public bool IsBlind { get; set; }

    // ---- who else is in the battle

    /// The portrait, whoever it is.
    public Christina Christina => field ??= The<Christina>();
    public Jonathan Jonathan => field ??= The<Jonathan>();
    public DroppingBlock Piece => field ??= The<DroppingBlock>();
    public Spawner Spawner => field ??= The<Spawner>();
    public Referee Referee => field ??= The<Referee>();
    public EnemyLifeGauge EnemyLifeGauge => field ??= The<EnemyLifeGauge>();
    public HeroLifeGauge HeroLifeGauge => field ??= The<HeroLifeGauge>();
    public NextAttackNum NextAttackNumView => field ??= The<NextAttackNum>();
    public ComboIndi ComboIndi => field ??= The<ComboIndi>();
    public TurnLight TurnLight => field ??= The<TurnLight>();
    public Guideline Guideline => field ??= The<Guideline>();
    public DangerLine DangerLine => field ??= The<DangerLine>();
    public EnterCap EnterCap => field ??= The<EnterCap>();
    public Laser Laser => field ??= The<Laser>();
    public LightningProphecy Lightning => field ??= The<LightningProphecy>();
    public RedFrag RedFrag => field ??= The<RedFrag>();

    public T The<T>() where T : Node => World.Find<T>() ?? throw new InvalidOperationException($"There is no {typeof(T).Name} in this battle.");
}
