namespace VellowMere;

/// <summary>How he bears it.</summary>
public enum Bearing { Ready, Hurt, Weak, Proud }

/// <summary>The man on his feet, seen from behind and from the side, as he fights.</summary>
public class StandingMan : Sprite
{
    /// <summary>His origin in the pictures of his coat and his cape, and his neck in that of his head.</summary>
    static readonly Vector2 coatPivot = new(0.7275f, 0.5867f), capePivot = new(0.7275f, 0.5373f), neck = new(0.5156f, 0.2625f);
    const float BodyWidth = 6.25f, CoatHeight = 9.375f, CapeHeight = 8.375f, HeadWidth = 2.5f, HeadHeight = 3.125f;

    readonly Sprite face = new("", HeadWidth, HeadHeight) { Pivot = neck, Hidden = true };
    readonly Sprite shutEye = new("hero-blink", HeadWidth, HeadHeight) { Pivot = neck, Hidden = true };
    readonly Sprite eyeShade = new("hero-blind", 2.66f, 1.33f) { Place = new(-0.36f, 0.62f, 0), Hidden = true };
    readonly Sprite cape = new("hero-cape", BodyWidth, CapeHeight) { Pivot = capePivot };
    readonly Sprite fingers = new("hero-fingers", HandWidth, HandHeight);
    readonly Sprite arm = new("hero-arm", 3.125f, 5) { Pivot = new(0.2f, 0.156f), Place = new(-0.3f, 0.05f, 0), Hidden = true };
    /// <summary>What he holds out, behind his cape and before it.</summary>
    readonly Node reachBehind = new(), reachBefore = new();

    public StandingMan() : base("hero", BodyWidth, CoatHeight)
    {
        Pivot = coatPivot;
        AddAll(reachBehind, arm, Head, cape, reachBefore);
        Head.AddAll(face, shutEye, eyeShade);
        reachBehind.Add(Hand);
        reachBefore.AddAll(Fire, fingers);
    }

    public Sprite Head { get; } = new("hero-head", HeadWidth, HeadHeight) { Pivot = neck, Place = new(-0.6f, 1.18f, 0) };
    const float HandWidth = 3.125f, HandHeight = 2.5f;
    /// <summary>Held out in front of him.</summary>
    public Sprite Hand { get; } = new("hero-hand", HandWidth, HandHeight) { Place = new(0, -3.5f, 0) };
    /// <summary>In his hand; without light until something lies there.</summary>
    public Sprite Fire { get; } = new Flame("hand-flame", 2.7f, 2.92f) { Alpha = 0 };

    /// <summary>What takes his colour.</summary>
    public Sprite[] Parts => [this, Head, Hand, cape, fingers, arm];

    public bool Blindfolded { set => eyeShade.Hidden = !value; }

    public Bearing Bearing
    {
        set
        {
            face.Hidden = value == Bearing.Ready;
            face.Picture = value switch { Bearing.Hurt => "hero-hurt", Bearing.Weak => "hero-weak", Bearing.Proud => "hero-proud", _ => "" };
        }
    }

    /// <summary>How many degrees his body sways back. What he holds out stays where it is.</summary>
    public float Lean { set => (Turn, reachBehind.Turn, reachBefore.Turn) = (value, -value, -value); }

    /// <summary>Raises the arm that he has held out, by so many degrees from straight up.</summary>
    public void RaiseArm(float turn)
    {
        (arm.Hidden, Hand.Hidden, arm.Turn) = (false, true, turn);
        Fire.WorldPlace = Palm - new Vector3(0, 1.1f, 0);
    }

    /// <summary>Of the raised arm.</summary>
    public Vector3 Palm => new(Vector2.Transform(new(1.2f, 4.18f), arm.Matrix()), 0);

    protected override void Begin()
    {
        Every(Step, Breathe);
        Start(Blink());
    }

    void Breathe()
    {
        cape.Scale = new(1, 1 + 0.008f * FastMath.Sin((float)World.Time * 2));
        (fingers.Place, fingers.Hidden) = (Hand.Place, Hand.Hidden);
        if (arm.Hidden) Fire.Place = Hand.Place + new Vector3(0.1f, -0.45f, 0);
    }

    Steps Blink()
    {
        for (var pause = 2.3; ; pause = pause * 7 % 5 + 0.4)
        {
            yield return Seconds(pause);
            shutEye.Hidden = false;
            yield return Seconds(0.1);
            shutEye.Hidden = true;
        }
    }

    /// <summary>He turns his head towards a place, a little further with each step. With a lift he holds it so many degrees higher.</summary>
    public void LookAt(Vector3 place, float lift = 0)
    {
        var way = place - Head.WorldPlace;
        Head.Turn += (MathF.Atan2(way.Y, way.X) * 16 + lift - Head.Turn) * 0.06f;
    }
}
