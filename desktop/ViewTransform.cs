using System.Numerics;
using SkiaSharp;

namespace VellowMere.Desktop;

/// <summary>How the game's units lie in a picture of some size: as large as fits, in the middle.</summary>
readonly record struct ViewTransform(float Width, float Height)
{
    /// <summary>Dots for a unit.</summary>
    public float PixelsPerUnit { get; } = MathF.Min(Width / Viewport.Width, Height / Viewport.Height);

    public SKRect ViewportBounds => SKRect.Create((Width - Viewport.Width * PixelsPerUnit) / 2, (Height - Viewport.Height * PixelsPerUnit) / 2, Viewport.Width * PixelsPerUnit, Viewport.Height * PixelsPerUnit);
    public SKMatrix Matrix => new(PixelsPerUnit, 0, Width / 2 - Viewport.CentreX * PixelsPerUnit, 0, -PixelsPerUnit, Height / 2 + Viewport.CentreY * PixelsPerUnit, 0, 0, 1);
    public Vector2 ToWorld(float x, float y) => new((x - Width / 2) / PixelsPerUnit + Viewport.CentreX, (Height / 2 - y) / PixelsPerUnit + Viewport.CentreY);
}
