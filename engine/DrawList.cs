using System.Numerics;
using System.Runtime.InteropServices;

namespace VellowMere.Engine;

/// <summary>All visible drawables of a frame, sorted from back to front.</summary>
public sealed class DrawList
{
    /// <summary>A drawable and its transform to view coordinates. `ClipIndex` is an index in <see cref="Clips"/>, or -1 if nothing clips it.</summary>
    public readonly record struct Item(Drawable Drawable, Matrix3x2 Matrix, bool IsStill, int ClipIndex, ZOrder ZOrder) : IComparable<Item>
    {
        public int CompareTo(Item other) => ZOrder.CompareTo(other.ZOrder);
    }

    /// <summary>The rectangle of a mask. `ParentIndex` is the index of the clip around it, or -1.</summary>
    public readonly record struct Clip(Mask Mask, Matrix3x2 Matrix, int ParentIndex);

    readonly List<Item> items = [];
    readonly List<Clip> clips = [];
    int visitedCount;

    public ReadOnlySpan<Item> Items => CollectionsMarshal.AsSpan(items);
    public IReadOnlyList<Clip> Clips => clips;
    /// <summary>Transform from world coordinates to those relative to the camera, both in units.</summary>
    public Matrix3x2 ViewMatrix { get; private set; }

    /// <summary>Fills the list with everything visible. With `pixelsPerUnit`, the camera moves by whole pixels, to keep sprites sharp. Ignores the camera during a pause.</summary>
    public void Collect(World world, float pixelsPerUnit = 0)
    {
        items.Clear();
        clips.Clear();
        ViewMatrix = !world.IsPaused && Matrix3x2.Invert(world.Camera.GetInterpolatedWorldMatrix(), out var inverse)
            ? inverse : Matrix3x2.Identity;
        var isTranslation = pixelsPerUnit > 0 && ViewMatrix is { M11: 1, M12: 0, M21: 0, M22: 1 };
        if (isTranslation) ViewMatrix = Matrix3x2.CreateTranslation(RoundToPixel(ViewMatrix.M31), RoundToPixel(ViewMatrix.M32));
        visitedCount = 0;
        foreach (var scene in world.Scenes) Collect(scene, ViewMatrix, isTranslation || world.Camera.IsStill, -1, ZOrder.Default);
        CollectionsMarshal.AsSpan(items).Sort();

        float RoundToPixel(float units) => MathF.Round(units * pixelsPerUnit) / pixelsPerUnit;
    }

    void Collect(Node node, Matrix3x2 parent, bool isStill, int clipIndex, ZOrder zOrder)
    {
        if (node.IsHidden) return;
        var matrix = node.GetInterpolatedLocalMatrix() * parent;
        if (matrix.GetDeterminant() == 0) return;               // invisible at a scale of 0
        isStill &= node.IsStill;
        zOrder = zOrder.ForChild(node, visitedCount++);
        if (node is Drawable { Alpha: > 0 } drawable) items.Add(new(drawable, matrix, isStill, clipIndex, zOrder));
        if (node is Mask mask)
        {
            clips.Add(new(mask, matrix, clipIndex));
            clipIndex = clips.Count - 1;
        }
        foreach (var child in node.Children.Span) Collect(child, matrix, isStill, clipIndex, zOrder);
    }
}
