/*
 * Converts between world units, with y upwards, and pixels, with y downwards. Matrix and ToWorld
 * undo each other, for both put the viewport's centre in the picture's centre.
 */
using System.Numerics;
using SkiaSharp;

namespace VellowMere.Desktop;

/// <summary>Fits the viewport into a picture of this size in pixels, as large as possible and centred.</summary>
readonly record struct ViewTransform(float Width, float Height)
{
    /// <summary>
    /// The smaller ratio wins: if the width allows 40 and the height 30, it is 30, with margins
    /// left and right.
    /// </summary>
    public float PixelsPerUnit { get; } = MathF.Min(Width / Viewport.Width, Height / Viewport.Height);

    public SKRect ViewportBounds
    {
        get
        {
            var (width, height) = (Viewport.Width * PixelsPerUnit, Viewport.Height * PixelsPerUnit);
            return SKRect.Create((Width - width) / 2, (Height - height) / 2, width, height);
        }
    }
    public SKMatrix Matrix => new(
        PixelsPerUnit, 0, Width / 2 - Viewport.CentreX * PixelsPerUnit,
        0, -PixelsPerUnit, Height / 2 + Viewport.CentreY * PixelsPerUnit,
        0, 0, 1);
    public Vector2 ToWorld(float x, float y) =>
        new((x - Width / 2) / PixelsPerUnit + Viewport.CentreX, (Height / 2 - y) / PixelsPerUnit + Viewport.CentreY);
}
