using System.Numerics;

namespace VellowMere.Engine;

/// <summary>The visible part of the world, in units. Every window shows all of it.</summary>
public static class Viewport
{
    public const float Width = 16 * 16 / 9f, Height = 16, CentreX = 7.5f, CentreY = 6.5f;
    public static readonly Vector2 Centre = new(CentreX, CentreY);
}
