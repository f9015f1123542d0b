/*
 * Draws a hand that touches, swipes and lifts, with a ring at its tip and three faint echoes
 * behind it. Callers wait on Touch and Swipe one by one, or run Tap or Drag for the whole gesture,
 * while Follow keeps drawing ring and echoes after the hand. Touch has to come first, since the
 * hand is hidden until then.
 */
namespace VellowMere;

/// <summary>Shows how to touch the screen. Where it has just been it is still faintly seen.</summary>
class GuidingHand : Node
{
    /// <summary>The finger's tip stands at its place.</summary>
    static Sprite Hand(float alpha) => new("hand", 2.4f, 2.81f) { Pivot = new(0.414f, 0.953f), Alpha = alpha };

    const float Raised = 1.25f;

    readonly Sprite[] echoes = [Hand(0.12f), Hand(0.22f), Hand(0.4f)];
    readonly Sprite ring = new("particle-ring", 1.6f, 1.6f);
    readonly Sprite hand = Hand(1);
    Coroutine? moving, lowering;

    public GuidingHand()
    {
        AddAll([.. echoes, ring, hand]);
        IsHidden = true;
    }

    protected override void OnCreated() => RepeatEvery(Step, Follow);

    void Follow()
    {
        ring.Position = hand.Position;
        var ahead = hand.Position;
        // From the last echo to the first, each covers 40% of the way to the one ahead: if the
        // hand jumps from 0 to 1, they move to 0.4, 0.16 and 0.064.
        for (var i = echoes.Length - 1; i >= 0; i--) ahead = echoes[i].Position += (ahead - echoes[i].Position) * 0.4f;
    }

    /// <summary>It comes down there.</summary>
    public Coroutine Touch(Vector2 at)
    {
        IsHidden = ring.IsHidden = false;
        // A swipe still under way would pull the hand off its new place.
        moving?.Stop();
        foreach (var part in (Sprite[])[.. echoes, ring, hand]) part.Position = new(at, 0);
        ring.Start(VisualEffect.ChangeScaleElastic(ring, 0, 1, 0.2f));
        hand.Alpha = 1;
        return Restart(ref lowering, VisualEffect.ChangeScaleElastic(hand, Raised, 1, 0.2f));
    }

    public Coroutine Swipe(float x, float y) => Restart(ref moving, VisualEffect.StraightMoveElastic(hand, hand.WorldPosition + new Vector3(x, y, 0), 0.1f));

    public Steps Tap(Vector2 at) => Drag(at, 0, -0.5f);

    public Steps Drag(Vector2 from, float x, float y)
    {
        yield return Touch(from);
        yield return Swipe(x, y);
        Lift();
    }

    public void Lift()
    {
        ring.IsHidden = true;
        hand.Alpha = 0.6f;
        Restart(ref lowering, VisualEffect.ChangeScaleElastic(hand, 1, Raised, 0.3f));
    }
}
