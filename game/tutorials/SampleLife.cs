namespace VellowMere;

/// <summary>The bar of one of the two who fight, in the middle of the stage and large enough for all to see.</summary>
class SampleLife : LifeBar
{
    const float Large = 2;

    readonly LifeBar? real;
    Coroutine? moving;

    public SampleLife(LifeBar? real, float height)
    {
        this.real = real;
        Length = real?.Length ?? 3;
        Back.IsHidden = true;
        var side = real?.Scale.X < 0 ? -1 : 1;
        Scale = new(Large * side, Large);
        Position = new(-side * Large * (Inset + Length / 2), height, 0);
    }

    /// <summary>Parts of the whole life.</summary>
    public Coroutine Run(float from, float to, float rate) => Restart(ref moving, VisualEffect.ChangeXScale(Front, from, to, rate));

    /// <summary>As full as the real one.</summary>
    public void BeReal()
    {
        moving?.Stop();
        Front.Scale = real?.Front.Scale ?? Vector2.One;
    }
}
