namespace VellowMere.Engine;

/// <summary>Sort key for drawing and hit tests. The greater one is in front.</summary>
public readonly record struct ZOrder(Layer Layer, int DrawOrder, int TreeIndex) : IComparable<ZOrder>
{
    /// <summary>Z-order from which the root of each scene derives its own.</summary>
    public static readonly ZOrder Default = new(Layer.Default, 0, 0);

    /// <summary>Returns the z-order of a child. Among equals, the one with more nodes before it in the scene tree (`treeIndex`) is in front.</summary>
    public ZOrder ForChild(Node child, int treeIndex) => new(child.Layer ?? Layer, DrawOrder + child.DrawOrder, treeIndex);

    public int CompareTo(ZOrder other) =>
        Layer != other.Layer ? Layer - other.Layer
        : DrawOrder != other.DrawOrder ? DrawOrder.CompareTo(other.DrawOrder)
        : TreeIndex.CompareTo(other.TreeIndex);
}
