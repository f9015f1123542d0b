using System.Numerics;

namespace VellowMere.Engine;

/// <summary>Red, green, blue and opacity, from 0 to 1.</summary>
public readonly record struct Colour(float R, float G, float B, float A = 1)
{
    public static readonly Colour White = new(1, 1, 1), Black = new(0, 0, 0), Red = new(1, 0, 0);

    public static Colour FromHex(string hex)
    {
        var n = Convert.ToInt32(hex.TrimStart('#'), 16);
        return new((n >> 16 & 255) / 255f, (n >> 8 & 255) / 255f, (n & 255) / 255f);
    }
    public static Colour operator *(Colour a, Colour b) => new(a.R * b.R, a.G * b.G, a.B * b.B, a.A * b.A);
}

public abstract class Drawable : Node
{
    /// <summary>Multiplies the colours of this node, but not of its children. Alpha is the opacity.</summary>
    public Colour Tint { get; set; } = Colour.White;
    public float Alpha { get => Tint.A; set => Tint = Tint with { A = value }; }
    /// <summary>Whether the node brightens what is behind it, like light.</summary>
    public bool IsAdditive { get; init; }
}

/// <summary>A picture. By default it fills the viewport.</summary>
public class Sprite(string picture, float width = Viewport.Width, float height = Viewport.Height) : Drawable
{
    /// <summary>File name in assets/pictures without extension. An empty name draws a plain rectangle.</summary>
    public string Picture { get; set; } = picture;
    public float Width { get; set; } = width;
    public float Height { get; set; } = height;
    /// <summary>Point of the picture at <see cref="Node.Position"/>: (0, 0) is the lower left corner, (1, 1) the upper right.</summary>
    public Vector2 Pivot { get; init; } = new(0.5f, 0.5f);
    /// <summary>Nine-slice scaling: width of the border that is not stretched, in pixels of the file (128 per unit).</summary>
    public float NineSliceBorder { get; init; }
    /// <summary>Whether to draw the vector graphic itself, not a cached image. For sprites that grow quickly.</summary>
    public bool IsDrawnAsVector { get; set; }
    /// <summary>How white the picture is, from 0 (unchanged) to 1.</summary>
    public float Flash { get; set; }
}

/// <summary>A shape in one colour between two smooth curves through the points of its edges.</summary>
public class Ribbon(int pointCount) : Drawable
{
    public Vector2[] LeftEdge { get; } = new Vector2[pointCount];
    public Vector2[] RightEdge { get; } = new Vector2[pointCount];
}

/// <summary>Clips its descendants to a rectangle.</summary>
public class Mask(float width, float height) : Node
{
    public float Width { get; set; } = width;
    public float Height { get; set; } = height;
}
