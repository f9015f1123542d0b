namespace VellowMere;

/// <summary>The hero from behind, up to his chest in water. Fade him out while he speaks, as the speech shows him, too.</summary>
class HeroInWater : Sprite
{
    public HeroInWater(float y) : base("man-behind", 7.6f, 9.23f) => (Position, Scale) = (new(8.6f, y), new(-1, 1));

    public Coroutine FadeOut() => Start(VisualEffect.ChangeAlphaElastic(this, 1, 0, 0.2f));
    public Coroutine FadeIn() => Start(VisualEffect.ChangeAlphaElastic(this, 0, 1, 0.2f));
    public Coroutine Sink() => Start(VisualEffect.StraightMoveElasticLocal(this, Position with { Y = -14 }, 0.05f));
}
