using System.Numerics;
using System.Runtime.InteropServices;

namespace VellowMere.Engine;

/// <summary>What is to be drawn, from back to front: by layer, order and z, then what was added later in front.</summary>
public sealed class Picture
{
    /// <summary>The part of the world that is seen, in units; every window shows all of it.</summary>
    public const float Width = 16 * 16 / 9f, Height = 16, MiddleX = 7.5f, MiddleY = 6.5f;
    public static readonly Vector3 Middle = new(MiddleX, MiddleY, 0);

    /// <summary>One thing, where it stands in the picture, whether it has stood there for some steps, and the clip it is drawn in; -1 is none.</summary>
    public readonly record struct Item(Drawable What, Matrix3x2 At, bool Rests, int Clip, Depth Depth) : IComparable<Item>
    {
        public int CompareTo(Item other) => Depth.CompareTo(other.Depth);
    }

    /// <summary>The rectangle of a mask, within the clip that it stands in itself.</summary>
    public readonly record struct Clip(Mask Mask, Matrix3x2 At, int Within);

    readonly List<Item> items = [];
    readonly List<Clip> clips = [];
    int seen;

    public ReadOnlySpan<Item> Items => CollectionsMarshal.AsSpan(items);
    public IReadOnlyList<Clip> Clips => clips;
    /// <summary>From the world to the picture, whose middle the camera may have moved.</summary>
    public Matrix3x2 Camera { get; private set; }

    /// <summary>Takes the world as it stands between its last two steps. Where a unit has so many dots, the camera shakes by whole ones: what rests is still seen to rest. In a pause it stands at rest.</summary>
    public void Take(World world, float dots = 0)
    {
        items.Clear();
        clips.Clear();
        Camera = !world.Paused && Matrix3x2.Invert(world.Camera.DrawnMatrix(), out var back) ? back : Matrix3x2.Identity;
        var shifts = dots > 0 && Camera is { M11: 1, M12: 0, M21: 0, M22: 1 };
        if (shifts) Camera = Matrix3x2.CreateTranslation(MathF.Round(Camera.M31 * dots) / dots, MathF.Round(Camera.M32 * dots) / dots);
        seen = 0;
        foreach (var scene in world.Scenes) Take(scene, Camera, shifts || world.Camera.Rests, -1, Depth.None);
        CollectionsMarshal.AsSpan(items).Sort();
    }

    void Take(Node node, Matrix3x2 parent, bool rests, int clip, Depth depth)
    {
        if (node.Hidden) return;
        var at = node.DrawnOwn() * parent;
        if (at.GetDeterminant() == 0) return;                   // without size, with all below it
        rests &= node.Rests;
        depth = depth.Of(node, seen++);
        if (node is Drawable { Alpha: > 0 } drawable) items.Add(new(drawable, at, rests, clip, depth));
        if (node is Mask mask)
        {
            clips.Add(new(mask, at, clip));
            clip = clips.Count - 1;
        }
        foreach (var child in node.Children.Now) Take(child, at, rests, clip, depth);
    }
}
