namespace VellowMere;

/// <summary>Darkness over all that is behind it, and a little beyond, for when the picture shakes: 1 black, less a veil. Tinted, it is another colour.</summary>
public class Cover : Sprite
{
    public Cover(float alpha = 1) : base("", 32, 18) => Tint = Palette.Ink with { A = alpha };

    /// <summary>Goes by itself: the scene behind it comes out of the black.</summary>
    public bool Lifts { get; init; }

    protected override void OnCreated()
    {
        if (Lifts) Start(VisualEffect.FadeAway(this, 0.1f));
    }
}
