namespace VellowMere;

/// <summary>Something in a feature window that can be pressed.</summary>
public abstract class Choice : Node, IChoice
{
    Coroutine? sinking;
    float size;

    protected Choice(float width, float height)
    {
        HitArea = new(width, height);
        Pressed = Press;
    }

    public virtual bool IsOffered => Offered;
    /// <summary>Its window offers it. Whether a press does anything may depend on more, as on the wallet.</summary>
    public bool Offered { get; set { field = value; Paint(); } } = true;
    /// <summary>The mouse or the arrow keys are on it.</summary>
    public bool IsMarked
    {
        protected get;
        set
        {
            if (field == value) return;
            field = value;
            Paint();
        }
    }

    public void Press()
    {
        if (IsOffered) FindAncestor<FeatureWindow>()?.Take(this);
        else if (Offered) Sound.Play(SfxId.Chain, "tug");       // too dear, or still closed
    }

    /// <summary>Under the finger, for a moment.</summary>
    internal void SinkIn()
    {
        if (sinking is not { IsRunning: true }) size = Scale.X;
        Restart(ref sinking, Effects.ChangeScaleElastic(this, 0.92f * size, size, 0.25f));
    }

    protected internal abstract void Paint();
}
