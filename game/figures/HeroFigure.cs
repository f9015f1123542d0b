namespace VellowMere;

/// <summary>The hero's face in a battle.</summary>
public enum HeroExpression { Calm, Hurt, Weak, Proud }

/// <summary>The hero in a battle, at full length.</summary>
public class HeroFigure : Sprite
{
    static readonly Vector2 coatPivot = new(0.7275f, 0.5867f), capePivot = new(0.7275f, 0.5373f), neckPivot = new(0.5156f, 0.2625f);
    const float BodyWidth = 6.25f, CoatHeight = 9.375f, CapeHeight = 8.375f, HeadWidth = 2.5f, HeadHeight = 3.125f;

    readonly Sprite expressionSprite = new("", HeadWidth, HeadHeight) { Pivot = neckPivot, IsHidden = true };
    readonly Sprite closedEye = new("hero-blink", HeadWidth, HeadHeight) { Pivot = neckPivot, IsHidden = true };
    readonly Sprite eyeShade = new("hero-blind", 2.66f, 1.33f) { Position = new(-0.36f, 0.62f), IsHidden = true };
    readonly Sprite cape = new("hero-cape", BodyWidth, CapeHeight) { Pivot = capePivot };
    readonly Sprite fingers = new("hero-fingers", HandWidth, HandHeight);
    readonly Sprite raisedArm = new("hero-arm", 3.125f, 5) { Pivot = new(0.2f, 0.156f), Position = new(-0.3f, 0.05f), IsHidden = true };
    readonly Node behindCape = new(), inFrontOfCape = new();

    public HeroFigure() : base("hero", BodyWidth, CoatHeight)
    {
        Pivot = coatPivot;
        AddAll(behindCape, raisedArm, Head, cape, inFrontOfCape);
        Head.AddAll(expressionSprite, closedEye, eyeShade);
        behindCape.Add(Hand);
        inFrontOfCape.AddAll(HandFlame, fingers);
    }

    public Sprite Head { get; } = new("hero-head", HeadWidth, HeadHeight) { Pivot = neckPivot, Position = new(-0.6f, 1.18f) };
    const float HandWidth = 3.125f, HandHeight = 2.5f;
    /// <summary>The hand that holds the next piece.</summary>
    public Sprite Hand { get; } = new("hero-hand", HandWidth, HandHeight) { Position = new(0, -3.5f) };
    /// <summary>A fire in the hand, transparent at first.</summary>
    public Sprite HandFlame { get; } = new Flame("hand-flame", 2.7f, 2.92f) { Alpha = 0 };

    /// <summary>All sprites of the body, to tint them together.</summary>
    public Sprite[] BodyParts => [this, Head, expressionSprite, closedEye, Hand, cape, fingers, raisedArm];

    public bool IsBlindfolded { set => eyeShade.IsHidden = !value; }

    public HeroExpression Expression
    {
        set
        {
            expressionSprite.IsHidden = value == HeroExpression.Calm;
            expressionSprite.Picture = value switch
            {
                HeroExpression.Hurt => "hero-hurt",
                HeroExpression.Weak => "hero-weak",
                HeroExpression.Proud => "hero-proud",
                _ => "",
            };
        }
    }

    /// <summary>Angle in degrees at which the hero leans back. What he holds stays upright.</summary>
    public float LeanAngle { set => (Rotation, behindCape.Rotation, inFrontOfCape.Rotation) = (value, -value, -value); }

    /// <summary>Raises the arm to an angle in degrees: 0 is straight up, negative is forward.</summary>
    public void RaiseArm(float angle)
    {
        raisedArm.IsHidden = false;
        Hand.IsHidden = true;
        raisedArm.Rotation = angle;
        HandFlame.WorldPosition = PalmPosition - new Vector2(0, 1.1f);
    }

    /// <summary>World position of the palm of the raised arm.</summary>
    public Vector2 PalmPosition => Vector2.Transform(new(1.2f, 4.18f), raisedArm.GetWorldMatrix());

    protected override void OnReady()
    {
        RepeatEvery(Step, Breathe);
        Start(Blink());
    }

    void Breathe()
    {
        cape.Scale = new(1, 1 + 0.008f * FastMath.Sin((float)World.Time * 2));
        (fingers.Position, fingers.IsHidden) = (Hand.Position, Hand.IsHidden);
        if (raisedArm.IsHidden) HandFlame.Position = Hand.Position + new Vector2(0.1f, -0.45f);
    }

    Steps Blink()
    {
        for (var pause = 2.3; ; pause = pause * 7 % 5 + 0.4)
        {
            yield return Seconds(pause);
            closedEye.IsHidden = false;
            yield return Seconds(0.1);
            closedEye.IsHidden = true;
        }
    }

    /// <summary>Turns the head a little towards a world position, `headLift` degrees higher. Call it in each step.</summary>
    public void TurnHeadTowards(Vector2 target, float headLift = 0)
    {
        var direction = target - Head.WorldPosition;
        Head.Rotation += (MathF.Atan2(direction.Y, direction.X) * 16 + headLift - Head.Rotation) * 0.06f;
    }
}
