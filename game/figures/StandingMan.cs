namespace VellowMere;

/// <summary>How he bears it.</summary>
public enum Bearing { Ready, Hurt, Weak, Proud }

/// <summary>The man on his feet, seen from behind and from the side, as he fights.</summary>
public class StandingMan : Sprite
{
    /// <summary>His origin in the pictures of his coat and his cape, and his neck in that of his head.</summary>
    static readonly Vector2 coatPivot = new(0.7275f, 0.5867f), capePivot = new(0.7275f, 0.5373f), neck = new(0.5156f, 0.2625f);
    const float BodyWidth = 6.25f, CoatHeight = 9.375f, CapeHeight = 8.375f, HeadWidth = 2.5f, HeadHeight = 3.125f;

    readonly Sprite face = new("", HeadWidth, HeadHeight) { Pivot = neck, IsHidden = true };
    readonly Sprite shutEye = new("hero-blink", HeadWidth, HeadHeight) { Pivot = neck, IsHidden = true };
    readonly Sprite eyeShade = new("hero-blind", 2.66f, 1.33f) { Position = new(-0.36f, 0.62f, 0), IsHidden = true };
    readonly Sprite cape = new("hero-cape", BodyWidth, CapeHeight) { Pivot = capePivot };
    readonly Sprite fingers = new("hero-fingers", HandWidth, HandHeight);
    readonly Sprite arm = new("hero-arm", 3.125f, 5) { Pivot = new(0.2f, 0.156f), Position = new(-0.3f, 0.05f, 0), IsHidden = true };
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

    public Sprite Head { get; } = new("hero-head", HeadWidth, HeadHeight) { Pivot = neck, Position = new(-0.6f, 1.18f, 0) };
    const float HandWidth = 3.125f, HandHeight = 2.5f;
    /// <summary>Held out in front of him.</summary>
    public Sprite Hand { get; } = new("hero-hand", HandWidth, HandHeight) { Position = new(0, -3.5f, 0) };
    /// <summary>In his hand; without light until something lies there.</summary>
    public Sprite Fire { get; } = new Flame("hand-flame", 2.7f, 2.92f) { Alpha = 0 };

    /// <summary>What takes his colour.</summary>
    public Sprite[] Parts => [this, Head, Hand, cape, fingers, arm];

    public bool Blindfolded { set => eyeShade.IsHidden = !value; }

    public Bearing Bearing
    {
        set
        {
            face.IsHidden = value == Bearing.Ready;
            face.Picture = value switch { Bearing.Hurt => "hero-hurt", Bearing.Weak => "hero-weak", Bearing.Proud => "hero-proud", _ => "" };
        }
    }

    /// <summary>How many degrees his body sways back. What he holds out stays where it is.</summary>
    public float Lean { set => (Rotation, reachBehind.Rotation, reachBefore.Rotation) = (value, -value, -value); }

    /// <summary>Raises the arm that he has held out, by so many degrees from straight up.</summary>
    public void RaiseArm(float turn)
    {
        (arm.IsHidden, Hand.IsHidden, arm.Rotation) = (false, true, turn);
        Fire.WorldPosition = Palm - new Vector3(0, 1.1f, 0);
    }

    /// <summary>Of the raised arm.</summary>
    public Vector3 Palm => new(Vector2.Transform(new(1.2f, 4.18f), arm.GetWorldMatrix()), 0);

    protected override void OnReady()
    {
        RepeatEvery(Step, Breathe);
        Start(Blink());
    }

    void Breathe()
    {
        cape.Scale = new(1, 1 + 0.008f * FastMath.Sin((float)World.Time * 2));
        (fingers.Position, fingers.IsHidden) = (Hand.Position, Hand.IsHidden);
        if (arm.IsHidden) Fire.Position = Hand.Position + new Vector3(0.1f, -0.45f, 0);
    }

    Steps Blink()
    {
        for (var pause = 2.3; ; pause = pause * 7 % 5 + 0.4)
        {
            yield return Seconds(pause);
            shutEye.IsHidden = false;
            yield return Seconds(0.1);
            shutEye.IsHidden = true;
        }
    }

    /// <summary>He turns his head towards a place, a little further with each step. With a lift he holds it so many degrees higher.</summary>
    public void LookAt(Vector3 place, float lift = 0)
    {
        var way = place - Head.WorldPosition;
        Head.Rotation += (MathF.Atan2(way.Y, way.X) * 16 + lift - Head.Rotation) * 0.06f;
    }
}
