namespace VellowMere;

/// <summary>Base class of everything that can be pressed in a <see cref="FeatureWindow"/>.</summary>
public abstract class FeatureWindowButton : Node, IButton
{
    Coroutine? pressRoutine;
    float restingScale;

    protected FeatureWindowButton(float width, float height)
    {
        HitArea = new(width, height);
        Pressed = Press;
    }

    public virtual bool CanBePressed => IsEnabled;
    /// <summary>Whether the button can be pressed, provided that the player can pay its price.</summary>
    public bool IsEnabled { get; set { field = value; UpdateLook(); } } = true;
    public bool IsFocused
    {
        protected get;
        set
        {
            if (field == value) return;
            field = value;
            UpdateLook();
        }
    }

    public void Press()
    {
        if (CanBePressed) FindAncestor<FeatureWindow>()?.HandlePress(this);
        else if (IsEnabled) SoundManager.PlaySound(SfxId.Chain, "tug");  // too expensive, or still locked
    }

    internal void AnimatePress()
    {
        if (pressRoutine is not { IsRunning: true }) restingScale = Scale.X;
        Restart(ref pressRoutine, VisualEffect.ChangeScaleElastic(this, 0.92f * restingScale, restingScale, 0.25f));
    }

    /// <summary>Updates the pictures. Called whenever the state may have changed.</summary>
    protected internal abstract void UpdateLook();
}
