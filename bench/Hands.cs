/*
 * Turns gestures into a queue with one input per frame, which the caller empties by calling Next
 * once a frame. Pauses and gestures draw from the same dice, so one more draw changes all that
 * follows.
 */
namespace VellowMere;

/// <summary>A player's hands: one input a frame, as long as there is a plan, and now and then a moment's rest.</summary>
public class Hands(Random dice)
{
    readonly Queue<FrameInput> plan = new();

    public bool AreBusy => plan.Count > 0;
    public FrameInput Next() => plan.TryDequeue(out var next) ? next : default;

    public void Press(Key key)
    {
        plan.Enqueue(new(PressedKeys: [key]));
        Rest(dice.Next(4));
    }

    public void Type(string letters) => plan.Enqueue(new(TypedText: letters));

    public void Tap(float x, float y)
    {
        plan.Enqueue(new(new(x, y), IsPressed: true));
        plan.Enqueue(new(IsReleased: true));
        Rest(dice.Next(4));
    }

    public void Drag(float dx, float dy)
    {
        var from = new Vector2(dice.Next(16), dice.Next(6, 12));
        plan.Enqueue(new(from, IsPressed: true));
        // The parts are 0.2, 0.4, 0.6, 0.8 and 1: with dx = -4 the finger moves 0.8 to the left
        // each frame and ends exactly 4 away.
        for (var part = 0.2f; part <= 1; part += 0.2f) plan.Enqueue(new(from + part * new Vector2(dx, dy)));
        plan.Enqueue(new(IsReleased: true));
        Rest(dice.Next(4));
    }

    public void Rest(int frames)
    {
        for (; frames > 0; frames--) plan.Enqueue(default);
    }

    /// <summary>Whatever comes under his fingers.</summary>
    public void Hammer()
    {
        switch (dice.Next(4))
        {
            case 0: Tap(dice.Next(-6, 22), dice.Next(-1, 14)); break;
            case 1: Drag(dice.Next(-4, 5), dice.Next(-6, 2)); break;
            // Two of the four throws land here, so half of the gestures are keys.
            default: Press((Key)dice.Next(5)); break;
        }
    }
}
