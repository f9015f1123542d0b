namespace VellowMere;

/// <summary>Gestures anywhere beside the big jewels: drag to move, tap to spin, swipe down to drop.
/// Covers the whole view and lies behind everything else that can be pressed.</summary>
public class TouchManager : Node
{
    const float MoveDistance = 1, MaxTapDistance = 0.5f, MinSwipeDistance = 2.5f;

    Vector2 pressPos;
    Coroutine? dragRoutine;

    DroppingBlock DroppingBlock => field ??= World.Find<DroppingBlock>()!;

    protected override void OnReady()
    {
        if (Game.MenSv.VirtualKeypad) return;
        Position = Grid.CenterPos with { Z = 1 };
        HitArea = new(Viewport.Width, Viewport.Height);
        Pressed = () => dragRoutine = Start(Drag());
        Released = Release;
    }

    /// <summary>Over with the press or with the turn, whichever ends first.</summary>
    Steps Drag()
    {
        var anchor = pressPos = World.Input.PointerPosition;
        while (World.Input.IsPointerDown && DroppingBlock.UpdateEnable)
        {
            var way = World.Input.PointerPosition - anchor;
            if (way.Y > -MoveDistance && MathF.Abs(way.X) >= MoveDistance)
            {
                if (way.X > 0) DroppingBlock.RightArrowKeyDown(); else DroppingBlock.LeftArrowKeyDown();
                anchor = World.Input.PointerPosition;
            }
            yield return Frame;
        }
    }

    void Release()
    {
        if (dragRoutine is not { IsRunning: true } || !DroppingBlock.UpdateEnable) return;
        var way = World.Input.PointerPosition - pressPos;
        if (way.Length() < MaxTapDistance) DroppingBlock.UpArrowKeyDown();
        else if (way.Y < -MinSwipeDistance) DroppingBlock.DownArrowKeyDown();
    }
}
