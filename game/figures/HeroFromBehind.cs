namespace VellowMere;

/// <summary>The hero seen from behind. Hidden below the view until he rises.</summary>
public class HeroFromBehind : Sprite
{
    const float HiddenY = -13.5f;

    Coroutine? moveRoutine;

    public HeroFromBehind() : base("man-behind", 6, 7.29f) => Y = HiddenY;

    public Coroutine RiseInCentre() => RiseTo(0, -5.6f, Vector2.One, Engine.Layer.Default);

    /// <summary>Brings the hero into view on the right, turned to a portrait that speaks.</summary>
    public Coroutine RiseAtSide() => RiseTo(7.6f, -4.6f, new(-1.43f, 1.43f), Engine.Layer.Foreground);

    /// <summary>Moves the hero down, out of view.</summary>
    public Coroutine Sink() => Restart(ref moveRoutine, VisualEffect.StraightMoveElasticLocal(this, Position with { Y = HiddenY }, 0.12f));

    Coroutine RiseTo(float x, float y, Vector2 scale, Layer layer)
    {
        (Position, Scale, Layer, DrawOrder) = (new(x, HiddenY), scale, layer, 1);
        return Restart(ref moveRoutine, VisualEffect.StraightMoveElasticLocal(this, new(x, y), 0.12f, 0.01f));
    }
}
