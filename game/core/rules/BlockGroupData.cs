namespace VellowMere;

/// <summary>Data for a big block (`IsMerged`) or single blocks in a box. `X`, `Y` is the box's lower left cell, `Width`, `Height` its size. `Colors` go row by row from there, with `None` for gaps.</summary>
public record BlockGroupData(BlockShape Shape, IReadOnlyList<BlockColor> Colors, float X, float Y, int Width, int Height, bool IsMerged)
{
    public BlockGroupData(BlockShape shape, BlockColor color, int x, int y)
        : this(shape, [color], x, y, shape.Width(), shape.Height(), shape != BlockShape.B1x1) { }

    public Vector2 Centre => new(X + Width * 0.5f - 0.5f, Y + Height * 0.5f - 0.5f);
}
