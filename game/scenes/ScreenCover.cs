namespace VellowMere;

/// <summary>Darkness over all that is behind it, and a little beyond, for when the picture shakes: 1 black, less a veil. Tinted, it is another colour.</summary>
public class ScreenCover : Sprite
{
    public ScreenCover(float alpha = 1) : base("", 32, 18) => Tint = Palette.Ink with { A = alpha };

    /// <summary>Goes by itself: the scene behind it comes out of the black.</summary>
    public bool FadesOut { get; init; }

    protected override void OnCreated()
    {
        if (FadesOut) Start(VisualEffect.FadeOutAndDestroy(this, 0.1f));
    }
}
