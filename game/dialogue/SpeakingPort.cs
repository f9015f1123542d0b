namespace VellowMere;

/// <summary>A portrait speaks: it leaves its nail, comes forward before its rays, and its words stand on parchment. <code>
///     yield return scene.Add(new SpeakingPort()).SpeakingModeOn(lady, Texts.WhatNothing); </code></summary>
public class SpeakingPort : Speech
{
    const float SpeakingWidth = 7.5f, Margin = 0.65f;
    /// <summary>The balloon's rim, beside the rims of the battle.</summary>
    const float Thick = 1.8f;
    static readonly Vector3 speakingPlace = new(-2.7f, 2, 0);

    readonly Cover backdrop = new(0);
    readonly Sprite rays = new("", 19, 19) { Position = speakingPlace with { Y = 2.2f }, Alpha = 0 };
    readonly Node parchment = new() { IsHidden = true };
    readonly Sprite balloon = new("balloon", 1, 1) { NineSliceBorder = 40, UniformScale = Thick };
    readonly Sprite tail = new("balloon-tail", 3, 2.25f) { Pivot = new(0.9375f, 0.5f) };

    PortraitFigure portrait = null!;
    Pose home, stage;
    /// <summary>Of its eyes, when it is silent.</summary>
    float ownLight;
    bool speaks;

    /// <summary>The middle of the balloon's left edge.</summary>
    public Vector2 Mouth { get; init; } = new(1.7f, 4.2f);
    /// <summary>So many times as far as usual from there to whoever speaks.</summary>
    public float Away { init => tail.Scale = new(value, MathF.Sqrt(value)); }

    /// <summary>How a portrait hung before it spoke.</summary>
    readonly record struct Pose(Vector3 Place, Vector2 Scale, float Turn, Layer? Layer, int Order)
    {
        public static Pose Of(Node node) => new(node.Position, node.Scale, node.Rotation, node.Layer, node.DrawOrder);
    }

    public SpeakingPort()
    {
        (LinesPerPage, MaxTextWidth) = (3, 11.1f);
        TextLabel = new("", 0.68f) { Align = Align.Left, TextColour = Palette.Ink, LineHeight = 1.5f };
        AddAll(backdrop, rays);
        parchment.AddAll(balloon, tail, TextLabel);
        Front.Add(parchment);
    }

    /// <summary>The whole speech: over when the portrait hangs where it hung.</summary>
    public Coroutine SpeakingModeOn(PortraitFigure who, string[] texts) => Start(Speak(who, texts));

    /// <summary>The same without its end: the last page stays, and the portrait in front.</summary>
    public Coroutine SpeakingModeOpen(PortraitFigure who, string[] texts) => Start(Open(who, texts));

    Steps Speak(PortraitFigure who, string[] texts)
    {
        var gap = who is { ComesForward: true, Awake: false } ? who.Parent?.Add(new Sprite("hall-gap", who.Width, who.Height) { Position = who.Position, Scale = who.Scale, DrawOrder = who.DrawOrder }) : null;
        yield return SpeakingModeOpen(who, texts);
        yield return Start(Glide(0.25, part =>
        {
            MoveFade(1 - part);
            Unfold(1 - 3 * part);
        }));
        (who.Layer, who.DrawOrder, who.EyeLight) = (home.Layer, home.Order, ownLight);
        who.Flash = 0;
        gap?.Destroy();
        Destroy();
    }

    Steps Open(PortraitFigure who, string[] texts)
    {
        portrait = who;
        who.EyeLight = ownLight = who.Awake ? 0 : who.EyeLight; // its eyes are always lit, and it flares only with its words
        home = Pose.Of(who);
        rays.Picture = $"speak-rays-{who.Person}";
        if (who.ComesForward)
        {
            who.Layer = Layer;
            who.DrawOrder = WorldDrawOrder + 1 - (who.Parent?.WorldDrawOrder ?? 0);
            who.WorldPosition = (WorldPosition + speakingPlace) with { Z = who.WorldPosition.Z };
            who.Scale = new Vector2(SpeakingWidth / who.Width) / (who.Parent?.WorldScale ?? Vector2.One);
            who.Rotation = 4 - (who.Parent?.WorldRotation ?? 0);
        }
        stage = Pose.Of(who);
        RepeatEvery(Step, Shine);
        yield return Start(Glide(0.35, MoveFade));
        yield return Start(Write(texts));
        yield return Start(WaitTap());
    }

    /// <summary>The rays turn, and what a word has kindled in its eyes sinks again.</summary>
    void Shine()
    {
        rays.Rotation += 3 * (float)World.StepTime;
        portrait.EyeLight += (ownLight - portrait.EyeLight) * (speaks ? 0.04f : 0.12f);
        if (portrait.Awake) portrait.Flash = 0.25f * portrait.EyeLight;
    }

    /// <summary>From its nail, 0, to the front, 1.</summary>
    void MoveFade(float part)
    {
        portrait.Position = Vector3.Lerp(home.Place, stage.Place, part);
        portrait.Scale = Vector2.Lerp(home.Scale, stage.Scale, part);
        portrait.Rotation = home.Turn + (stage.Turn - home.Turn) * part;
        if (!portrait.ComesForward) return;
        backdrop.Alpha = 0.66f * part;
        rays.Alpha = part;
    }

    /// <summary>The balloon, from its edge at the speaker.</summary>
    void Unfold(float part)
    {
        parchment.IsHidden = part <= 0;
        parchment.UniformScale = 0.5f + 0.5f * MathF.Min(1, part);
        parchment.Position = new(Mouth * (1 - parchment.Scale.X), 0);
    }

    Steps Unfold()
    {
        for (var part = 0.2f; part < 1; part += 0.2f)
        {
            Unfold(part);
            yield return Step;
        }
        Unfold(1);
    }

    /// <summary>The balloon is as large as its page.</summary>
    protected override void PageTurned()
    {
        var size = TextLabel.TextSize;
        var (width, height) = (MathF.Max(3, size.X) + 2 * Margin, size.Y + 0.9f);
        (balloon.Width, balloon.Height) = (width / Thick, height / Thick);
        balloon.Position = new(Mouth.X + width / 2, Mouth.Y, 0);
        tail.Position = new(Mouth.X, Mouth.Y - height * 0.3f, 0);
        TextLabel.Position = new(Mouth.X + Margin, Mouth.Y, 0);
        Corner = new(Mouth.X + width - 0.9f, Mouth.Y + 0.27f - height / 2, 0);
        if (parchment.IsHidden) Start(Unfold());
    }

    /// <summary>Nobody ever sees the paint move: the eyes flare, and in their light the face is another.</summary>
    protected override Steps TurnTo(Mood mood)
    {
        for (var light = portrait.EyeLight; light < 1;)
        {
            portrait.EyeLight = light += 0.3f;
            yield return Step;
        }
        portrait.Mood = mood;
    }

    protected override void WordSpoken()
    {
        speaks = true;
        portrait.EyeLight = 1;
    }

    protected override void FellSilent() => speaks = false;
}
