namespace VellowMere;

/// The board of a battle and the centre of all that belongs to it.
/// Cell (x, y) has its middle at (x, y): 16 columns from the left, 14 rows from the bottom, the upper two above the play field.
public partial class Grid : Node
{
    public const int W = 16, H = 14;
    /// The first row that no block may rest on.
    public const int OverflowRow = H - 2;

    public static readonly Vector3 CenterPos = new(7.5f, 6.5f, 0), RelicPos = new(-2.6f, 9.3f, 0), OutsideScreen = new(0, 25, 0);

    /// The same block stands in every cell that it covers.
    public Block?[,] Cells { get; } = new Block?[W, H];
    public BlockColor ColorAt(int x, int y) => Cells[x, y]?.Color ?? BlockColor.None;
    /// Every block once, row by row from the lower left.
    public IEnumerable<Block> Blocks => throw new NotImplementedException();

    /// The box of occupied cells as last measured; MaxW is below MinW when there is none.
    public int MinW { get; private set; }
    public int MaxW { get; private set; } = -1;
    public int MinH { get; private set; }
    public int MaxH { get; private set; } = -1;
    public void UpdateGridMaxMin() => throw new NotImplementedException();

    /// The columns that the gates leave open, and how far the falling piece's middle may go.
    public int ActiveMinX { get; set; }
    public int ActiveMaxX { get; set; } = W - 1;
    public float MinXDropBlk { get; set; } = 0.5f;
    public float MaxXDropBlk { get; set; } = W - 1.5f;
    public bool CoveredByGate(Block block) => block.Column < ActiveMinX || block.Right > ActiveMaxX;
}
