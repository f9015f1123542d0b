namespace VellowMere.Engine;

/// <summary>Where something stands between back and front. What compares as greater is in front: drawn later, pressed first.</summary>
public readonly record struct ZOrder(Layer Layer, int DrawOrder, float Z, int TreeIndex) : IComparable<ZOrder>
{
    /// <summary>Nothing is set yet.</summary>
    public static readonly ZOrder Default = new(Layer.Default, 0, 0, 0);

    /// <summary>That of an object in a parent of this depth, met as the so many-th on the way through the tree.</summary>
    public ZOrder ForChild(Node node, int added) => new(node.Layer ?? Layer, DrawOrder + node.DrawOrder, Z + node.Position.Z, added);

    public int CompareTo(ZOrder other) =>
        Layer != other.Layer ? Layer - other.Layer
        : DrawOrder != other.DrawOrder ? DrawOrder.CompareTo(other.DrawOrder)
        : Z != other.Z ? other.Z.CompareTo(Z)
        : TreeIndex.CompareTo(other.TreeIndex);
}
