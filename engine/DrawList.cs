using System.Numerics;
using System.Runtime.InteropServices;

namespace VellowMere.Engine;

/// <summary>What is to be drawn, from back to front: by layer, order and z, then what was added later in front.</summary>
public sealed class DrawList
{
    /// <summary>One thing, where it stands in the picture, whether it has stood there for some steps, and the clip it is drawn in; -1 is none.</summary>
    public readonly record struct Item(Drawable Drawable, Matrix3x2 Matrix, bool IsStill, int ClipIndex, ZOrder ZOrder) : IComparable<Item>
    {
        public int CompareTo(Item other) => ZOrder.CompareTo(other.ZOrder);
    }

    /// <summary>The rectangle of a mask, within the clip that it stands in itself.</summary>
    public readonly record struct Clip(Mask Mask, Matrix3x2 Matrix, int ParentIndex);

    readonly List<Item> items = [];
    readonly List<Clip> clips = [];
    int visitedCount;

    public ReadOnlySpan<Item> Items => CollectionsMarshal.AsSpan(items);
    public IReadOnlyList<Clip> Clips => clips;
    /// <summary>From the world to the picture, whose middle the camera may have moved.</summary>
    public Matrix3x2 ViewMatrix { get; private set; }

    /// <summary>Takes the world as it stands between its last two steps. Where a unit has so many dots, the camera shakes by whole ones: what rests is still seen to rest. In a pause it stands at rest.</summary>
    public void Collect(World world, float dots = 0)
    {
        items.Clear();
        clips.Clear();
        ViewMatrix = !world.IsPaused && Matrix3x2.Invert(world.Camera.GetInterpolatedWorldMatrix(), out var back) ? back : Matrix3x2.Identity;
        var shifts = dots > 0 && ViewMatrix is { M11: 1, M12: 0, M21: 0, M22: 1 };
        if (shifts) ViewMatrix = Matrix3x2.CreateTranslation(MathF.Round(ViewMatrix.M31 * dots) / dots, MathF.Round(ViewMatrix.M32 * dots) / dots);
        visitedCount = 0;
        foreach (var scene in world.Scenes) Collect(scene, ViewMatrix, shifts || world.Camera.IsStill, -1, ZOrder.Default);
        CollectionsMarshal.AsSpan(items).Sort();
    }

    void Collect(Node node, Matrix3x2 parent, bool rests, int clip, ZOrder depth)
    {
        if (node.IsHidden) return;
        var at = node.GetInterpolatedLocalMatrix() * parent;
        if (at.GetDeterminant() == 0) return;                   // without size, with all below it
        rests &= node.IsStill;
        depth = depth.ForChild(node, visitedCount++);
        if (node is Drawable { Alpha: > 0 } drawable) items.Add(new(drawable, at, rests, clip, depth));
        if (node is Mask mask)
        {
            clips.Add(new(mask, at, clip));
            clip = clips.Count - 1;
        }
        foreach (var child in node.Children.Span) Collect(child, at, rests, clip, depth);
    }
}
