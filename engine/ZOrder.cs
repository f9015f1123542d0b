namespace VellowMere.Engine;

/// <summary>Sort key for drawing and hit tests. The greater one is in front: drawn later, pressed first.</summary>
public readonly record struct ZOrder(Layer Layer, int DrawOrder, float Z, int TreeIndex) : IComparable<ZOrder>
{
    /// <summary>Z-order above the root of each scene, from which the nodes derive theirs.</summary>
    public static readonly ZOrder Default = new(Layer.Default, 0, 0, 0);

    /// <summary>Returns the z-order of a child. Among equals, the child with the higher `treeIndex` is in front.</summary>
    public ZOrder ForChild(Node child, int treeIndex) => new(child.Layer ?? Layer, DrawOrder + child.DrawOrder, Z + child.Position.Z, treeIndex);

    public int CompareTo(ZOrder other) =>
        Layer != other.Layer ? Layer - other.Layer
        : DrawOrder != other.DrawOrder ? DrawOrder.CompareTo(other.DrawOrder)
        : Z != other.Z ? other.Z.CompareTo(Z)
        : TreeIndex.CompareTo(other.TreeIndex);
}
