namespace VellowMere;

/// The hero's figure beside the board.
public class Jonathan : Figure
{
    /// His origin in the pictures of his body, and his neck in that of his head.
    static readonly Vector2 pivot = new(0.7275f, 0.5373f), neck = new(0.5156f, 0.2625f);
    const float BodyWidth = 6.25f, BodyHeight = 8.375f, HeadWidth = 2.5f, HeadHeight = 3.125f;

    readonly Sprite head = new("hero-head", HeadWidth, HeadHeight) { Pivot = neck, Place = new(-0.6f, 1.18f, 0), Order = 1 };
    readonly Sprite shutEye = new("hero-blink", HeadWidth, HeadHeight) { Pivot = neck, Hidden = true };
    readonly Sprite eyeShade = new("hero-blind", 2.66f, 1.33f) { Place = new(-0.36f, 0.62f, 0), Order = 2, Hidden = true };
    readonly Sprite cape = new("hero-cape", BodyWidth, BodyHeight) { Pivot = pivot, Order = 2 };
    Routine? blink;

    Grid Grid => field ??= World.Find<Grid>()!;

    public Jonathan() : base("hero", BodyWidth, BodyHeight, hoverSpeed: 4, hoverHeight: 0.05f)
    {
        Pivot = pivot;
        foreach (var part in (Sprite[])[head, Hand, cape]) Add(part);
        foreach (var part in (Sprite[])[shutEye, eyeShade]) head.Add(part);
    }

    protected override IEnumerable<Sprite> Body => [this, head, Hand, cape];

    /// Holds out the next piece.
    public Sprite Hand { get; } = new("hero-hand", 3.125f, 2.5f) { Place = new(0, -3.5f, 0), Order = 1 };

    public void EyeShadeOn() => eyeShade.Hidden = false;
    public void EyeShadeOff() => eyeShade.Hidden = true;

    // ---- he is alive

    protected override void Begin()
    {
        Start(Watch());
        Start(Blink());
    }

    /// His own piece while he has one to play, else what happens on the board; when he is beaten, the floor.
    Vector3 Watched => Grid.HeroHealth <= 0 ? new(0, -9, 0) : Grid.Piece.UpdateEnable ? Grid.Piece.WorldPlace : Grid.CenterPos with { Y = 2 };

    Steps Watch()
    {
        while (true)
        {
            var way = Watched - head.WorldPlace;
            head.Turn += (MathF.Atan2(way.Y, way.X) * 16 - head.Turn) * 0.06f;
            cape.Scale = new(1, 1 + 0.008f * FastMath.Sin((float)World.Time * 2));
            yield return Step;
        }
    }

    Steps Blink()
    {
        for (var pause = 2.3; ; pause = pause * 7 % 5 + 0.4)
        {
            yield return Seconds(pause);
            yield return ShutEye(0.1);
        }
    }

    Routine ShutEye(double seconds) => Restart(ref blink, Shut(seconds));

    Steps Shut(double seconds)
    {
        shutEye.Hidden = false;
        yield return Seconds(seconds);
        shutEye.Hidden = true;
    }

    /// His head flies back.
    public override void GetHit(Vector3 at)
    {
        base.GetHit(at);
        head.Turn += 22;
        ShutEye(0.4);
    }
}
