namespace VellowMere;

/// <summary>How pieces of two and three cells lie in their box of 2 x 2.</summary>
public static class PieceShapes
{
    /// <summary>The filled cells in each of the four orientations: 0 lower left, 1 lower right, 2 upper left, 3 upper right.</summary>
    static readonly int[][] twoCellShapes = [[0, 1], [1, 3], [2, 3], [0, 2]], threeCellShapes = [[0, 1, 2], [0, 1, 3], [0, 2, 3], [1, 2, 3]];

    public static int[] GetCells(BlockShape shape, int orientation) => (shape == BlockShape.I2x2 ? twoCellShapes : threeCellShapes)[orientation];

    /// <summary>A piece with the given middle, each filled cell in the colour that is asked for it.</summary>
    public static BlockGroupData Build(BlockShape shape, int orientation, Vector3 centre, Func<BlockColor> color)
    {
        var colors = new BlockColor[4];
        foreach (var cell in GetCells(shape, orientation)) colors[cell] = color();
        return new(shape, colors, centre.X - 0.5f, centre.Y - 0.5f, 2, 2, IsMerged: false);
    }
}
