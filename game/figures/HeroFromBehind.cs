namespace VellowMere;

/// <summary>The man from behind, before whatever he looks at. He comes into the picture from below.</summary>
public class HeroFromBehind : Sprite
{
    const float HiddenY = -13.5f;

    Coroutine? moveRoutine;

    public HeroFromBehind() : base("man-behind", 6, 7.29f) => Y = HiddenY;

    /// <summary>In the middle of the hall.</summary>
    public Coroutine RiseInCentre() => RiseTo(0, -5.6f, Vector2.One, Engine.Layer.Default);

    /// <summary>Aside, the warm edge of his coat towards the portrait that speaks to him.</summary>
    public Coroutine RiseAtSide() => RiseTo(7.6f, -4.6f, new(-1.43f, 1.43f), Engine.Layer.Foreground);

    public Coroutine Sink() => Restart(ref moveRoutine, VisualEffect.StraightMoveElasticLocal(this, Position with { Y = HiddenY }, 0.12f));

    Coroutine RiseTo(float x, float y, Vector2 scale, Layer layer)
    {
        (Position, Scale, Layer, DrawOrder) = (new(x, HiddenY, 0), scale, layer, 1);
        return Restart(ref moveRoutine, VisualEffect.StraightMoveElasticLocal(this, new(x, y, 0), 0.12f, 0.01f));
    }
}
