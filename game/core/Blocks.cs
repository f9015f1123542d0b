namespace VellowMere;

/// A stone that lies on the board when a stage begins. Columns 0 to 15 from the left, rows from the bottom.
public readonly record struct StageBlockSpec(BlockShape Shape, BlockColor Color, int X, int Y);

/// A group of cells on its way through a battle: a piece, a big stone, what an attack lets fall.
/// X and Y are the cell of its lower left corner. Colors has one entry for each cell, rows from the bottom (None: no stone there), or a single one for the whole.
public readonly record struct BlockGroupData(BlockShape Shape, List<BlockColor> Colors, float X, float Y, int Width, int Height, bool IsMerged);

public readonly record struct ColorWeight(BlockColor Color, float Weight);
public readonly record struct ShapeWeight(BlockShape Shape, float Weight);

public partial class GameManager
{
    public static BlockGroupData[] ToBlockData(IEnumerable<StageBlockSpec> stones) =>
        [.. stones.Select(s =>
        {
            var (width, height) = GetWidthHeightFromShape(s.Shape);
            return new BlockGroupData(s.Shape, [s.Color], s.X, s.Y, width, height, s.Shape != BlockShape.B1x1);
        })];

    public static (int Width, int Height) GetWidthHeightFromShape(BlockShape shape) => shape switch
    {
        BlockShape.B2x2 or BlockShape.I2x2 or BlockShape.L2x2 => (2, 2),
        BlockShape.B3x2 => (3, 2),
        BlockShape.B2x3 => (2, 3),
        BlockShape.B4x2 => (4, 2),
        BlockShape.B2x4 => (2, 4),
        BlockShape.B3x3 => (3, 3),
        BlockShape.B4x3 => (4, 3),
        BlockShape.B3x4 => (3, 4),
        BlockShape.B4x4 => (4, 4),
        _ => (1, 1),
    };

    /// k different numbers from 0 to n - 1, in random order.
    public static int[] GenerateRandomNumbersInRange(int n, int k)
    {
        var left = Enumerable.Range(0, n).ToArray();
        var drawn = new int[k];
        for (var i = 0; i < k; i++)
        {
            var j = World.Current.Random.Next(n - i);
            drawn[i] = left[j];
            left[j] = left[n - i - 1];
        }
        return drawn;
    }
}
