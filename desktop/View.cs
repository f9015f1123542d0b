using System.Numerics;
using SkiaSharp;

namespace VellowMere.Desktop;

/// <summary>How the game's units lie in a picture of some size: as large as fits, in the middle.</summary>
readonly record struct View(float Width, float Height)
{
    /// <summary>Dots for a unit.</summary>
    public float Unit { get; } = MathF.Min(Width / Picture.Width, Height / Picture.Height);

    public SKRect Frame => SKRect.Create((Width - Picture.Width * Unit) / 2, (Height - Picture.Height * Unit) / 2, Picture.Width * Unit, Picture.Height * Unit);
    public SKMatrix Matrix => new(Unit, 0, Width / 2 - Picture.MiddleX * Unit, 0, -Unit, Height / 2 + Picture.MiddleY * Unit, 0, 0, 1);
    public Vector2 ToUnits(float x, float y) => new((x - Width / 2) / Unit + Picture.MiddleX, (Height / 2 - y) / Unit + Picture.MiddleY);
}
