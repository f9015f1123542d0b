using System.Numerics;
using SkiaSharp;

namespace VellowMere.Desktop;

/// <summary>How the game's units lie in a picture of some size: as large as fits, in the middle.</summary>
readonly record struct View(float Width, float Height)
{
    /// <summary>Dots for a unit.</summary>
    public float Unit { get; } = MathF.Min(Width / Viewport.Width, Height / Viewport.Height);

    public SKRect Frame => SKRect.Create((Width - Viewport.Width * Unit) / 2, (Height - Viewport.Height * Unit) / 2, Viewport.Width * Unit, Viewport.Height * Unit);
    public SKMatrix Matrix => new(Unit, 0, Width / 2 - Viewport.CentreX * Unit, 0, -Unit, Height / 2 + Viewport.CentreY * Unit, 0, 0, 1);
    public Vector2 ToUnits(float x, float y) => new((x - Width / 2) / Unit + Viewport.CentreX, (Height / 2 - y) / Unit + Viewport.CentreY);
}
