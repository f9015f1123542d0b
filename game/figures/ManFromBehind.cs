namespace VellowMere;

/// <summary>The man from behind, before whatever he looks at. He comes into the picture from below.</summary>
public class ManFromBehind : Sprite
{
    const float Below = -13.5f;

    Coroutine? way;

    public ManFromBehind() : base("man-behind", 6, 7.29f) => Y = Below;

    /// <summary>In the middle of the hall.</summary>
    public Coroutine Rise() => Stand(0, -5.6f, Vector2.One, Engine.Layer.Default);

    /// <summary>Aside, the warm edge of his coat towards the portrait that speaks to him.</summary>
    public Coroutine Listen() => Stand(7.6f, -4.6f, new(-1.43f, 1.43f), Engine.Layer.Foreground);

    public Coroutine Sink() => Restart(ref way, VisualEffect.StraightMoveElasticLocal(this, Position with { Y = Below }, 0.12f));

    Coroutine Stand(float x, float y, Vector2 scale, Layer layer)
    {
        (Position, Scale, Layer, DrawOrder) = (new(x, Below, 0), scale, layer, 1);
        return Restart(ref way, VisualEffect.StraightMoveElasticLocal(this, new(x, y, 0), 0.12f, 0.01f));
    }
}
