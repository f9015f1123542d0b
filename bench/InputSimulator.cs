/*
 * Spreads keys, taps and drags over single frames and hands them out in order, one per TakeInput.
 * The generator belongs to the caller and is shared with it, so a seed repeats a game only if the
 * order of draws stays the same.
 */
namespace VellowMere;

/// <summary>Queue of simulated input, one for each frame, with short random pauses.</summary>
public class InputSimulator(Random random)
{
    readonly Queue<FrameInput> inputs = new();

    public bool HasInput => inputs.Count > 0;
    /// <summary>
    /// An empty queue gives an input with nothing pressed, so it can be called in every frame.
    /// </summary>
    public FrameInput TakeInput() => inputs.TryDequeue(out var next) ? next : default;

    public void Press(Key key)
    {
        inputs.Enqueue(new(PressedKeys: [key]));
        Pause(random.Next(4));
    }

    public void Type(string letters) => inputs.Enqueue(new(TypedText: letters));

    public void Tap(float x, float y)
    {
        // Press and release need a frame each; with the pause of 0 to 3 frames a tap takes 2 to 5.
        inputs.Enqueue(new(new(x, y), WasPressed: true));
        inputs.Enqueue(new(WasReleased: true));
        Pause(random.Next(4));
    }

    public void Drag(float dx, float dy)
    {
        var from = new Vector2(random.Next(16), random.Next(6, 12));
        inputs.Enqueue(new(from, WasPressed: true));
        for (var part = 0.2f; part <= 1; part += 0.2f) inputs.Enqueue(new(from + part * new Vector2(dx, dy)));
        inputs.Enqueue(new(WasReleased: true));
        Pause(random.Next(4));
    }

    public void Pause(int frames)
    {
        for (; frames > 0; frames--) inputs.Enqueue(default);
    }

    public void PressAnything()
    {
        switch (random.Next(4))
        {
            case 0: Tap(random.Next(-6, 22), random.Next(-1, 14)); break;
            case 1: Drag(random.Next(-4, 5), random.Next(-6, 2)); break;
            default: Press((Key)random.Next(5)); break;
        }
    }
}
