namespace VellowMere;

/// <summary>A large copy of a life bar on a lesson page.</summary>
class SampleLifeBar : LifeBar
{
    const float Enlargement = 2;

    readonly LifeBar? original;
    Coroutine? changeRoutine;

    public SampleLifeBar(LifeBar? original, float y)
    {
        this.original = original;
        Length = original?.Length ?? 3;
        BackFill.IsHidden = true;
        var side = original?.Scale.X < 0 ? -1 : 1;
        Scale = new(Enlargement * side, Enlargement);
        Position = new(-side * Enlargement * (FillStart + Length / 2), y);
    }

    /// <summary>Animates the bar between two shares of the full health, from 0 to 1. Each fixed step covers the share `rate` of the remaining way.</summary>
    public Coroutine PlayChange(float start, float end, float rate) =>
        Restart(ref changeRoutine, VisualEffect.ChangeXScale(FrontFill, start, end, rate));

    public void CopyOriginalHealth()
    {
        changeRoutine?.Stop();
        FrontFill.Scale = original?.FrontFill.Scale ?? Vector2.One;
    }
}
