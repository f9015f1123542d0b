using System.Numerics;
using SkiaSharp;

namespace VellowMere.Desktop;

/// <summary>Fits the viewport into a picture of this size in pixels, as large as possible and centred.</summary>
readonly record struct ViewTransform(float Width, float Height)
{
    public float PixelsPerUnit { get; } = MathF.Min(Width / Viewport.Width, Height / Viewport.Height);

    public SKRect ViewportBounds => SKRect.Create((Width - Viewport.Width * PixelsPerUnit) / 2, (Height - Viewport.Height * PixelsPerUnit) / 2, Viewport.Width * PixelsPerUnit, Viewport.Height * PixelsPerUnit);
    public SKMatrix Matrix => new(PixelsPerUnit, 0, Width / 2 - Viewport.CentreX * PixelsPerUnit, 0, -PixelsPerUnit, Height / 2 + Viewport.CentreY * PixelsPerUnit, 0, 0, 1);
    public Vector2 ToWorld(float x, float y) => new((x - Width / 2) / PixelsPerUnit + Viewport.CentreX, (Height / 2 - y) / PixelsPerUnit + Viewport.CentreY);
}
