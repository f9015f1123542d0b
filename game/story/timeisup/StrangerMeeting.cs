namespace VellowMere;

/// <summary>The lake at night, where a stranger without a face holds a red drop: the last day of the run.</summary>
class StrangerMeeting : Node
{
    /// <summary>Width of the red drop above the stranger's hand.</summary>
    public const float DropWidth = 1.75f;
    /// <summary>Position of the red drop above the stranger's hand.</summary>
    public static readonly Vector2 DropPosition = new(-0.8f, 1.6f);

    readonly Sprite glow = new("glow-red", 6.4f, 6.4f) { DrawOrder = 2 };
    readonly ScreenCover flash = new() { Tint = Palette.Parchment with { A = 0.7f }, IsHidden = true, DrawOrder = 8 };
    readonly Sprite shore = new("end-flash", Viewport.Width, 16) { IsHidden = true, DrawOrder = 9 };
    readonly Sprite hat = new("stranger-hat", 7.4f, 3.93f) { Position = new(-4.6f, -2.5f), Rotation = -8, IsHidden = true, DrawOrder = 10 };
    readonly Sprite drop;

    /// <summary>Creates the scene round <see cref="GameOverCard.Drop"/>, which keeps its own parent.</summary>
    public StrangerMeeting(Sprite drop)
    {
        this.drop = drop;
        Add(new Sprite("end-sky", Viewport.Width, 16));
        Add(new Sprite("end-moon", 18, 18) { Position = new(-4.4f, 1.4f) });
        Add(new Sprite("end-water", Viewport.Width, 6) { Y = -6.2f });
        Add(new Sprite("end-glitter", 10, 6.87f) { Position = new(-4.4f, -6.6f) });
        Add(new Sprite("end-ring", 8.37f, 1.57f) { Position = new(-5.45f, -6.46f) });
        AddAll(glow, Stranger, Hero, flash, shore, hat);
    }

    /// <summary>The stranger, who lifts his hat when his mood is <see cref="Mood.Mocking"/>.</summary>
    public PortraitFigure Stranger { get; } = new("stranger", 9.84f) { Position = new(-4.9f, -0.15f), MovesWhenSpeaking = false, DrawOrder = 3 };
    public HeroInWater Hero { get; } = new(-5.7f) { DrawOrder = 4 };

    protected override void OnCreated() => RepeatEvery(Step, UpdateGlow);

    void UpdateGlow()
    {
        drop.Flash = 0.35f * Stranger.EyeBrightness;
        glow.IsHidden = drop.IsHidden || !drop.IsAlive;
        glow.WorldPosition = drop.WorldPosition;
        glow.Scale = new(1 + 0.25f * Stranger.EyeBrightness + 0.03f * FastMath.Sin((float)World.Time * 2));
    }

    /// <summary>Turns a flash of lightning on or off. It shows the stranger, or only his hat on the water.</summary>
    public void ShowLightning(bool isOn, bool isStrangerGone)
    {
        flash.IsHidden = shore.IsHidden = !isOn;
        Stranger.DrawOrder = isOn ? 10 : 3;
        Stranger.Mood = Mood.Neutral;
        Stranger.IsHidden = isStrangerGone;
        hat.IsHidden = !isOn || !isStrangerGone;
    }
}
