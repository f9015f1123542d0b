/*
 * Turns pointer gestures into DroppingBlock's key commands, unless the virtual keypad is chosen. A
 * press starts Drag, which shifts the piece while the pointer is held; Release then judges the
 * whole way since pressPos as a tap, a swipe down or neither.
 */
namespace VellowMere;

/// <summary>Touch gestures outside the jewels and buttons: drag to move the piece, tap to turn it, swipe down to drop it.</summary>
public class TouchManager : Node
{
    const float MoveDistance = 1, MaxTapDistance = 0.5f, MinSwipeDistance = 2.5f;

    Vector2 pressPos;
    Coroutine? dragRoutine;

    DroppingBlock DroppingBlock => field ??= World.Find<DroppingBlock>()!;

    protected override void OnReady()
    {
        if (Game.MenSv.VirtualKeypad) return;
        Position = Grid.CenterPos;
        DrawOrder = -1;                                         // behind everything else that can be pressed
        HitArea = new(Viewport.Width, Viewport.Height);
        Pressed = () => dragRoutine = Start(Drag());
        Released = Release;
    }

    Steps Drag()
    {
        // The anchor advances with each sideways move, but pressPos stays for Release.
        var anchor = pressPos = World.Input.PointerPosition;
        while (World.Input.IsPointerDown && DroppingBlock.UpdateEnable)
        {
            var offset = World.Input.PointerPosition - anchor;
            // Once the pointer is a full cell below the anchor, sideways drift is ignored, so a
            // slanting swipe doesn't shift the piece.
            if (offset.Y > -MoveDistance && MathF.Abs(offset.X) >= MoveDistance)
            {
                if (offset.X > 0) DroppingBlock.RightArrowKeyDown(); else DroppingBlock.LeftArrowKeyDown();
                anchor = World.Input.PointerPosition;
            }
            yield return Frame;
        }
    }

    void Release()
    {
        // A drag that ended because control was lost gives no command, even if control is back.
        if (dragRoutine is not { IsRunning: true } || !DroppingBlock.UpdateEnable) return;
        var offset = World.Input.PointerPosition - pressPos;
        // A way of 2 cells straight down is neither tap nor swipe and does nothing.
        if (offset.Length() < MaxTapDistance) DroppingBlock.UpArrowKeyDown();
        else if (offset.Y < -MinSwipeDistance) DroppingBlock.DownArrowKeyDown();
    }
}
