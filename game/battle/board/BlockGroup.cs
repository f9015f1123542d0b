namespace VellowMere;

/// <summary>A piece: single blocks that move and turn together until they fall.</summary>
public class BlockGroup : Node
{
    public IEnumerable<Block> Blocks => Children.OfType<Block>();
    /// <summary>The centre of all blocks, relative to the piece.</summary>
    public Vector2 Centre =>
        (Blocks.Select(b => b.Position).Aggregate(Vector2.Min) + Blocks.Select(b => b.Position).Aggregate(Vector2.Max)) / 2;
    public IEnumerable<(int X, int Y)> Cells =>
        Blocks.Select(b => ((int)MathF.Round(b.WorldPosition.X), (int)MathF.Round(b.WorldPosition.Y)));
}
