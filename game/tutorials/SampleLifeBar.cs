namespace VellowMere;

/// <summary>The bar of one of the two who fight, in the middle of the stage and large enough for all to see.</summary>
class SampleLifeBar : LifeBar
{
    const float Enlargement = 2;

    readonly LifeBar? original;
    Coroutine? changeRoutine;

    public SampleLifeBar(LifeBar? real, float height)
    {
        this.original = real;
        Length = real?.Length ?? 3;
        Back.IsHidden = true;
        var side = real?.Scale.X < 0 ? -1 : 1;
        Scale = new(Enlargement * side, Enlargement);
        Position = new(-side * Enlargement * (FillStart + Length / 2), height, 0);
    }

    /// <summary>Parts of the whole life.</summary>
    public Coroutine PlayChange(float start, float end, float rate) => Restart(ref changeRoutine, VisualEffect.ChangeXScale(Front, start, end, rate));

    /// <summary>As full as the real one.</summary>
    public void MatchOriginal()
    {
        changeRoutine?.Stop();
        Front.Scale = original?.Front.Scale ?? Vector2.One;
    }
}
