namespace VellowMere;

/// <summary>The clock on a big gray block, which counts down to the block's next shot.</summary>
public class GrayStoneTimer : Node
{
    /// <summary>Positions of the jumping clock hand, one per fixed step: 0 is the start, 1 the target.</summary>
    static readonly float[] jumpSteps = [0.25f, 0.7f, 1.12f, 1.06f, 0.96f, 0.99f, 1];

    readonly Sprite dial, alarm, hand;
    Coroutine? jumpRoutine, ringRoutine;

    /// <summary>`side` is the length of the block's shorter side.</summary>
    public GrayStoneTimer(float side)
    {
        var size = 0.64f * side;
        dial = Add(new Sprite("dial", size, size));
        alarm = Add(new Sprite("dial-last", size, size) { Alpha = 0 });
        hand = Add(new Sprite("dial-hand", size, size) { DrawOrder = HandDrawOrder, IsHidden = true });
        CounterText = Add(new Label("", 0.36f * side)
        {
            TextColour = Palette.Garnet,
            Font = Font.Numbers,
            OutlineWidth = 0.12f,
            DrawOrder = HandDrawOrder,
        });
    }

    const int HandDrawOrder = Block.CrackDrawOrder + 1;

    /// <summary>The number on the clock. Empty before the countdown begins.</summary>
    public Label CounterText { get; }

    public void ShowTicks(int ticksLeft, int ticksPerShot)
    {
        CounterText.Text = $"{ticksLeft}";
        hand.IsHidden = false;
        MoveHandTo(-360 * (1 - (float)ticksLeft / ticksPerShot));
        ringRoutine?.Stop();
        alarm.Alpha = 0;
        dial.UniformScale = 1;
        if (ticksLeft == 1) ringRoutine = Start(Ring());
    }

    void MoveHandTo(float rotation)
    {
        var from = hand.Rotation % 360;
        if (from < rotation) from += 360;
        Restart(ref jumpRoutine, VisualEffect.PlayKeyframes(hand, jumpSteps, part => hand.Rotation = from + (rotation - from) * part));
    }

    Steps Ring()
    {
        for (var time = 0f; ; time += (float)World.StepTime)
        {
            var beat = MathF.Max(0, 1 - time % 0.5f / 0.4f);
            alarm.Alpha = 0.55f + 0.45f * beat;
            alarm.UniformScale = dial.UniformScale = 1 + 0.08f * beat * beat;
            yield return Step;
        }
    }
}
