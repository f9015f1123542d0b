namespace VellowMere;

/// <summary>A player's hands: one input a frame, as long as there is a plan, and now and then a moment's rest.</summary>
public class InputSimulator(Random dice)
{
    readonly Queue<FrameInput> inputs = new();

    public bool HasInput => inputs.Count > 0;
    public FrameInput TakeInput() => inputs.TryDequeue(out var next) ? next : default;

    public void Press(Key key)
    {
        inputs.Enqueue(new(PressedKeys: [key]));
        Pause(dice.Next(4));
    }

    public void Type(string letters) => inputs.Enqueue(new(TypedText: letters));

    public void Tap(float x, float y)
    {
        inputs.Enqueue(new(new(x, y), WasPressed: true));
        inputs.Enqueue(new(WasReleased: true));
        Pause(dice.Next(4));
    }

    public void Drag(float dx, float dy)
    {
        var from = new Vector2(dice.Next(16), dice.Next(6, 12));
        inputs.Enqueue(new(from, WasPressed: true));
        for (var part = 0.2f; part <= 1; part += 0.2f) inputs.Enqueue(new(from + part * new Vector2(dx, dy)));
        inputs.Enqueue(new(WasReleased: true));
        Pause(dice.Next(4));
    }

    public void Pause(int frames)
    {
        for (; frames > 0; frames--) inputs.Enqueue(default);
    }

    /// <summary>Whatever comes under his fingers.</summary>
    public void PressAnything()
    {
        switch (dice.Next(4))
        {
            case 0: Tap(dice.Next(-6, 22), dice.Next(-1, 14)); break;
            case 1: Drag(dice.Next(-4, 5), dice.Next(-6, 2)); break;
            default: Press((Key)dice.Next(5)); break;
        }
    }
}
