namespace VellowMere;

/// <summary>A zoom into the hall that shows one portrait with its name plate and darkens all others.</summary>
public class CloseUp(Node hall, PortraitFigure portrait, HallNamePlate plate) : Node
{
    const float ZoomScale = 1.46f, OverlayAlpha = 0.76f, SpotlightAlpha = 0.6f;
    const int InFrontOfHallOrder = 30;

    readonly ScreenCover darkOverlay = new(0) { DrawOrder = InFrontOfHallOrder };
    readonly Sprite spotlight = new("hall-spot", 9.6f, 12) { Alpha = 0, DrawOrder = InFrontOfHallOrder };
    Vector2 zoomedHallPosition;

    /// <summary>Zooms in and leaves space to the right of the portrait, where a letter may fly in.</summary>
    public Coroutine ZoomIn()
    {
        hall.Add(darkOverlay);
        hall.Add(spotlight);
        portrait.DrawOrder = InFrontOfHallOrder + 1;
        plate.DrawOrder = InFrontOfHallOrder + 2;
        plate.IsHighlighted = true;
        var at = portrait.WorldPosition - hall.WorldPosition;
        spotlight.Position = at with { Y = at.Y - 1.45f };
        zoomedHallPosition = new Vector2(at.X * 0.47f - 1.5f, 0.2f) - ZoomScale * new Vector2(at.X, at.Y - 1.55f);
        return Start(VisualEffect.EaseInOut(this, 0, 1, 0.5, SetZoom));
    }

    public Coroutine ZoomOut() => Start(ZoomOutSteps());

    Steps ZoomOutSteps()
    {
        yield return Start(VisualEffect.EaseInOut(this, 1, 0, 0.5, SetZoom));
        portrait.DrawOrder = plate.DrawOrder = 0;
        plate.IsHighlighted = false;
        darkOverlay.Destroy();
        spotlight.Destroy();
    }

    void SetZoom(float progress)
    {
        (hall.Position, hall.UniformScale) = (zoomedHallPosition * progress, 1 + (ZoomScale - 1) * progress);
        (darkOverlay.Alpha, spotlight.Alpha) = (OverlayAlpha * progress, SpotlightAlpha * progress);
    }
}
