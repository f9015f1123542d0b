namespace VellowMere;

/// The man on his feet, seen from behind and from the side, as he fights.
public class StandingMan : Sprite
{
    /// His origin in the pictures of his body, and his neck in that of his head.
    static readonly Vector2 pivot = new(0.7275f, 0.5373f), neck = new(0.5156f, 0.2625f);
    const float BodyWidth = 6.25f, BodyHeight = 8.375f, HeadWidth = 2.5f, HeadHeight = 3.125f;

    readonly Sprite shutEye = new("hero-blink", HeadWidth, HeadHeight) { Pivot = neck, Hidden = true };
    readonly Sprite eyeShade = new("hero-blind", 2.66f, 1.33f) { Place = new(-0.36f, 0.62f, 0), Hidden = true };
    readonly Sprite cape = new("hero-cape", BodyWidth, BodyHeight) { Pivot = pivot };
    Routine? blink;

    public StandingMan() : base("hero", BodyWidth, BodyHeight)
    {
        Pivot = pivot;
        foreach (var part in (Sprite[])[Head, Hand, cape]) Add(part);
        foreach (var part in (Sprite[])[shutEye, eyeShade]) Head.Add(part);
    }

    public Sprite Head { get; } = new("hero-head", HeadWidth, HeadHeight) { Pivot = neck, Place = new(-0.6f, 1.18f, 0) };
    /// Held out in front of him.
    public Sprite Hand { get; } = new("hero-hand", 3.125f, 2.5f) { Place = new(0, -3.5f, 0) };

    /// What takes his colour.
    public Sprite[] Parts => [this, Head, Hand, cape];

    public bool Blindfolded { set => eyeShade.Hidden = !value; }

    protected override void Begin()
    {
        Start(Breathe());
        Start(Blink());
    }

    Steps Breathe()
    {
        while (true)
        {
            cape.Scale = new(1, 1 + 0.008f * FastMath.Sin((float)World.Time * 2));
            yield return Step;
        }
    }

    Steps Blink()
    {
        for (var pause = 2.3; ; pause = pause * 7 % 5 + 0.4)
        {
            yield return Seconds(pause);
            yield return ShutEyes(0.1);
        }
    }

    /// He turns his head towards a place, a little further with each step.
    public void LookAt(Vector3 place)
    {
        var way = place - Head.WorldPlace;
        Head.Turn += (MathF.Atan2(way.Y, way.X) * 16 - Head.Turn) * 0.06f;
    }

    public Routine ShutEyes(double seconds) => Restart(ref blink, Shut(seconds));

    Steps Shut(double seconds)
    {
        shutEye.Hidden = false;
        yield return Seconds(seconds);
        shutEye.Hidden = true;
    }
}
