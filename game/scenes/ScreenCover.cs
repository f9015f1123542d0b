namespace VellowMere;

/// <summary>A cover over the whole view, to hide or dim what is behind. Black unless tinted.</summary>
public class ScreenCover : Sprite
{
    public ScreenCover(float alpha = 1) : base("", 32, 18) => Tint = Palette.Ink with { A = alpha };

    /// <summary>Whether the cover fades out at once, so that a new scene appears out of the black.</summary>
    public bool FadesOut { get; init; }

    protected override void OnCreated()
    {
        if (FadesOut) Start(VisualEffect.FadeOutAndDestroy(this, 0.1f));
    }
}
