namespace VellowMere;

/// <summary>The shapes of pieces, in boxes of 2 x 2 cells.</summary>
public static class PieceShapes
{
    static readonly int[][] twoCellShapes = [[0, 1], [1, 3], [2, 3], [0, 2]], threeCellShapes = [[0, 1, 2], [0, 1, 3], [0, 2, 3], [1, 2, 3]];

    /// <summary>Returns the filled cells of the 2 x 2 box: 0 lower left, 1 lower right, 2 upper left, 3 upper right.</summary>
    public static int[] GetCells(BlockShape shape, int orientation) => (shape == BlockShape.I2x2 ? twoCellShapes : threeCellShapes)[orientation];

    /// <summary>Creates a piece. `color` is called for each of its cells.</summary>
    public static BlockGroupData CreatePiece(BlockShape shape, int orientation, Vector3 centre, Func<BlockColor> color)
    {
        var colors = new BlockColor[4];
        foreach (var cell in GetCells(shape, orientation)) colors[cell] = color();
        return new(shape, colors, centre.X - 0.5f, centre.Y - 0.5f, 2, 2, IsMerged: false);
    }
}
