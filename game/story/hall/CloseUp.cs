namespace VellowMere;

/// <summary>The hall comes nearer round one of its portraits, and all others sink into the dark. The portrait and its plate stand before it then.</summary>
public class CloseUp(Node hall, PortraitFigure portrait, HallNamePlate plate) : Node
{
    const float ZoomScale = 1.46f, OverlayAlpha = 0.76f, SpotlightAlpha = 0.6f;
    /// <summary>What hangs in the hall has smaller orders.</summary>
    const int InFrontOfHallOrder = 30;

    readonly ScreenCover darkOverlay = new(0) { DrawOrder = InFrontOfHallOrder };
    readonly Sprite spotlight = new("hall-spot", 9.6f, 12) { Alpha = 0, DrawOrder = InFrontOfHallOrder };
    /// <summary>Of the hall, when it is near.</summary>
    Vector3 zoomedHallPosition;

    /// <summary>There is always room for a letter to its right.</summary>
    public Coroutine ZoomIn()
    {
        hall.Add(darkOverlay);
        hall.Add(spotlight);
        (portrait.DrawOrder, plate.DrawOrder, plate.IsHighlighted) = (InFrontOfHallOrder + 1, InFrontOfHallOrder + 2, true);
        var at = portrait.WorldPosition - hall.WorldPosition;
        spotlight.Position = at with { Y = at.Y - 1.45f };
        zoomedHallPosition = new Vector3(at.X * 0.47f - 1.5f, 0.2f, 0) - ZoomScale * new Vector3(at.X, at.Y - 1.55f, 0);
        return Start(VisualEffect.EaseInOut(this, 0, 1, 0.5, AnimateZoom));
    }

    public Coroutine ZoomOut() => Start(ZoomOutSteps());

    Steps ZoomOutSteps()
    {
        yield return Start(VisualEffect.EaseInOut(this, 1, 0, 0.5, AnimateZoom));
        (portrait.DrawOrder, plate.DrawOrder, plate.IsHighlighted) = (0, 0, false);
        darkOverlay.Destroy();
        spotlight.Destroy();
    }

    /// <summary>From 0, the whole hall, to 1.</summary>
    void AnimateZoom(float progress)
    {
        (hall.Position, hall.UniformScale) = (zoomedHallPosition * progress, 1 + (ZoomScale - 1) * progress);
        (darkOverlay.Alpha, spotlight.Alpha) = (OverlayAlpha * progress, SpotlightAlpha * progress);
    }
}
