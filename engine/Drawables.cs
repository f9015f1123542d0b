using System.Numerics;

namespace VellowMere.Engine;

/// <summary>Red, green, blue and opacity. Kept as set, also outside 0 to 1, and clamped when drawn.</summary>
public readonly record struct Colour(float R, float G, float B, float A = 1)
{
    public static readonly Colour White = new(1, 1, 1), Black = new(0, 0, 0), Red = new(1, 0, 0);

    /// <summary>"#f0d48a"</summary>
    public static Colour FromHex(string code)
    {
        var n = Convert.ToInt32(code.TrimStart('#'), 16);
        return new((n >> 16 & 255) / 255f, (n >> 8 & 255) / 255f, (n & 255) / 255f);
    }
    public static Colour operator *(Colour a, Colour b) => new(a.R * b.R, a.G * b.G, a.B * b.B, a.A * b.A);
}

/// <summary>Whatever the painter draws.</summary>
public abstract class Drawable : Node
{
    /// <summary>Multiplies what is drawn; its A fades it.</summary>
    public Colour Tint { get; set; } = Colour.White;
    public float Alpha { get => Tint.A; set => Tint = Tint with { A = value }; }
    /// <summary>Adds its light to what is behind it.</summary>
    public bool IsAdditive { get; init; }
}

/// <summary>A picture of the given size in units, or as large as all that is seen. A negative scale mirrors it.</summary>
public class Sprite(string picture, float width = Viewport.Width, float height = Viewport.Height) : Drawable
{
    /// <summary>The file's name in assets/pictures without ending; "" is a plain rectangle.</summary>
    public string Picture { get; set; } = picture;
    public float Width { get; set; } = width;
    public float Height { get; set; } = height;
    /// <summary>The point of the picture that stands at Place; (0, 0) is its lower left corner.</summary>
    public Vector2 Pivot { get; init; } = new(0.5f, 0.5f);
    /// <summary>Stretches the picture in nine parts: corners of this size, in the file's own dots of 128 a unit, keep their shape. 0 stretches it whole.</summary>
    public float NineSliceBorder { get; init; }
    /// <summary>Drawn afresh each time, not as an image that is kept: for what grows too fast.</summary>
    public bool DrawAsVector { get; set; }
    /// <summary>0 the picture, 1 all white; combines with the tint.</summary>
    public float Flash { get; set; }
}

/// <summary>A plane in one colour between two edges that run smoothly through their points, in own units. Move the points, and it bends.</summary>
public class Ribbon(int points) : Drawable
{
    public Vector2[] LeftEdge { get; } = new Vector2[points];
    public Vector2[] RightEdge { get; } = new Vector2[points];
}

/// <summary>What is below it is drawn only within its rectangle.</summary>
public class Mask(float width, float height) : Node
{
    public float Width { get; set; } = width;
    public float Height { get; set; } = height;
}
