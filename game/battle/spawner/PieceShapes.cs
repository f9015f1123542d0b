namespace VellowMere;

/// <summary>The shapes of pieces, in boxes of 2 x 2 cells.</summary>
public static class PieceShapes
{
    static readonly int[][]
        twoCellShapes = [[0, 1], [1, 3], [2, 3], [0, 2]],
        threeCellShapes = [[0, 1, 2], [0, 1, 3], [0, 2, 3], [1, 2, 3]];

    /// <summary>Returns which cells of a 2 x 2 box the piece fills: 0 lower left, 1 lower right, 2 upper left, 3 upper right. `orientation` is 0 to 3.</summary>
    public static int[] GetCells(BlockShape shape, int orientation) => (shape == BlockShape.I2x2 ? twoCellShapes : threeCellShapes)[orientation];

    /// <summary>Creates a piece. `orientation` is 0 to 3; `chooseColor` is called for each cell.</summary>
    public static BlockGroupData CreatePiece(BlockShape shape, int orientation, Vector2 centre, Func<BlockColor> chooseColor)
    {
        var colors = new BlockColor[4];
        foreach (var cell in GetCells(shape, orientation)) colors[cell] = chooseColor();
        return new(shape, colors, centre.X - 0.5f, centre.Y - 0.5f, 2, 2, IsMerged: false);
    }
}
