namespace VellowMere.Engine;

/// <summary>Where something stands between back and front. What compares as greater is in front: drawn later, pressed first.</summary>
public readonly record struct Depth(Layer Layer, int Order, float Z, int Added) : IComparable<Depth>
{
    /// <summary>Nothing is set yet.</summary>
    public static readonly Depth None = new(Layer.Default, 0, 0, 0);

    /// <summary>That of an object in a parent of this depth, met as the so many-th on the way through the tree.</summary>
    public Depth Of(Node node, int added) => new(node.Layer ?? Layer, Order + node.Order, Z + node.Place.Z, added);

    public int CompareTo(Depth other) =>
        Layer != other.Layer ? Layer - other.Layer
        : Order != other.Order ? Order.CompareTo(other.Order)
        : Z != other.Z ? other.Z.CompareTo(Z)
        : Added.CompareTo(other.Added);
}
