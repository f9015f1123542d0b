/*
 * Draws a hand with a ring and a fading trail, which pages steer to act out touches. Touch places
 * all the sprites at once, Swipe moves only the hand sprite, and UpdateTrail lets the ring and
 * trail follow it on each step. Lift leaves the hand visible but fainter and larger. Touch has to
 * come first, since the node starts hidden.
 */
namespace VellowMere;

/// <summary>A hand that demonstrates taps and swipes.</summary>
class GuidingHand : Node
{
    static Sprite HandSprite(float alpha) => new("hand", 2.4f, 2.81f) { Pivot = new(0.414f, 0.953f), Alpha = alpha };

    const float RaisedScale = 1.25f;

    readonly Sprite[] trail = [HandSprite(0.12f), HandSprite(0.22f), HandSprite(0.4f)];
    readonly Sprite ring = new("particle-ring", 1.6f, 1.6f);
    readonly Sprite hand = HandSprite(1);
    Coroutine? moveRoutine, scaleRoutine;

    public GuidingHand()
    {
        AddAll([.. trail, ring, hand]);
        IsHidden = true;
    }

    protected override void OnCreated() => RepeatEvery(Step, UpdateTrail);

    void UpdateTrail()
    {
        ring.Position = hand.Position;
        var ahead = hand.Position;
        // Runs from the most opaque sprite to the faintest, each closing 40% of the gap to the one
        // ahead. If all start at 0 and the hand jumps to 1, they move to 0.4, 0.16 and 0.064.
        for (var i = trail.Length - 1; i >= 0; i--) ahead = trail[i].Position += (ahead - trail[i].Position) * 0.4f;
    }

    /// <summary>Puts the hand on the screen, where it stays until <see cref="Lift"/>.</summary>
    public Coroutine Touch(Vector2 position)
    {
        IsHidden = ring.IsHidden = false;
        // A swipe still running would pull the hand away from the new position.
        moveRoutine?.Stop();
        foreach (var part in (Sprite[])[.. trail, ring, hand]) part.Position = position;
        ring.Start(VisualEffect.ChangeScaleElastic(ring, 0, 1, 0.2f));
        hand.Alpha = 1;
        return Restart(ref scaleRoutine, VisualEffect.ChangeScaleElastic(hand, RaisedScale, 1, 0.2f));
    }

    public Coroutine Swipe(float dx, float dy) =>
        Restart(ref moveRoutine, VisualEffect.StraightMoveElastic(hand, hand.WorldPosition + new Vector2(dx, dy), 0.1f));

    /// <summary>
    /// A tap is a drag of half a unit downwards.
    /// </summary>
    public Steps Tap(Vector2 position) => Drag(position, 0, -0.5f);

    public Steps Drag(Vector2 start, float dx, float dy)
    {
        yield return Touch(start);
        yield return Swipe(dx, dy);
        Lift();
    }

    public void Lift()
    {
        ring.IsHidden = true;
        hand.Alpha = 0.6f;
        Restart(ref scaleRoutine, VisualEffect.ChangeScaleElastic(hand, 1, RaisedScale, 0.3f));
    }
}
