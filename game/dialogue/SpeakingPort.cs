namespace VellowMere;

/// A portrait speaks: it leaves its nail, comes forward before its rays, and its words stand on parchment.
///     yield return scene.Add(new SpeakingPort()).SpeakingModeOn(lady, Texts.WhatNothing);
public class SpeakingPort : Speech
{
    const float SpeakingWidth = 7.5f, LeftEdge = 1.7f, Margin = 0.65f, MaxTextWidth = 11.1f;
    static readonly Vector3 speakingPlace = new(-2.7f, 2, 0);

    readonly Sprite veil = new("", Picture.Width + 2, Picture.Height + 2) { Tint = Palette.Ink with { A = 0 } };
    readonly Sprite rays = new("", 19, 19) { Place = speakingPlace with { Y = 2.2f }, Alpha = 0 };
    readonly Sprite balloon = new("balloon", 1, 1) { Corners = 40, Order = 2, Hidden = true };
    readonly Sprite tail = new("balloon-tail", 3, 2.25f) { Pivot = new(0.9375f, 0.5f), Order = 2, Hidden = true };

    PortraitFigure portrait = null!;
    Pose home, stage;
    float eyesBefore;

    /// How a portrait hung before it spoke.
    readonly record struct Pose(Vector3 Place, Vector2 Scale, float Turn, Layer? Layer, int Order)
    {
        public static Pose Of(Node node) => new(node.Place, node.Scale, node.Turn, node.Layer, node.Order);
    }

    public SpeakingPort()
    {
        LinesPerPage = 3;
        Words = new("", 0.68f) { Align = Align.Left, Ink = Palette.Ink, WrapWidth = MaxTextWidth, LinePitch = 1.5f, Order = 3 };
        foreach (var part in (Node[])[veil, rays, tail, balloon, Words]) Add(part);
    }

    /// The whole speech: over when the portrait hangs where it hung.
    public Routine SpeakingModeOn(PortraitFigure who, string[] texts) => Start(Speak(who, texts));

    /// The same without its end: the last page stays, and the portrait in front.
    public Routine SpeakingModeOpen(PortraitFigure who, string[] texts) => Start(Open(who, texts));

    Steps Speak(PortraitFigure who, string[] texts)
    {
        yield return SpeakingModeOpen(who, texts);
        Words.Text = "";
        balloon.Hidden = tail.Hidden = true;
        yield return Start(Glide(0.25, part =>
        {
            Come(1 - part);
            who.EyeLight = eyesBefore + (1 - eyesBefore) * (1 - part);
        }));
        (who.Layer, who.Order) = (home.Layer, home.Order);
        Destroy();
    }

    Steps Open(PortraitFigure who, string[] texts)
    {
        portrait = who;
        eyesBefore = who.EyeLight;
        home = Pose.Of(who);
        rays.Picture = $"speak-rays-{who.Person}";
        Start(TurnRays());
        who.Layer = Engine.Layer.Foreground;
        who.Order = WorldOrder + 1 - (who.Parent?.WorldOrder ?? 0);
        if (who.ComesForward)
        {
            who.WorldPlace = (WorldPlace + speakingPlace) with { Z = who.WorldPlace.Z };
            who.Scale = new Vector2(SpeakingWidth / who.Width) / (who.Parent?.WorldScale ?? Vector2.One);
            who.Turn = 4 - (who.Parent?.WorldTurn ?? 0);
        }
        stage = Pose.Of(who);
        yield return Start(Glide(0.35, Come));
        yield return Start(Write(texts));
        yield return Start(WaitTap());
    }

    /// From its nail, 0, to the front, 1.
    void Come(float part)
    {
        portrait.Place = Vector3.Lerp(home.Place, stage.Place, part);
        portrait.Scale = Vector2.Lerp(home.Scale, stage.Scale, part);
        portrait.Turn = home.Turn + (stage.Turn - home.Turn) * part;
        if (!portrait.ComesForward) return;
        veil.Alpha = 0.66f * part;
        rays.Alpha = part;
    }

    Steps TurnRays()
    {
        while (true)
        {
            rays.Turn += 3 * (float)World.StepTime;
            yield return Step;
        }
    }

    /// The balloon is as large as its page.
    protected override void PageTurned()
    {
        var size = Words.TextSize;
        balloon.Width = MathF.Max(3, size.X) + 2 * Margin;
        balloon.Height = size.Y + 0.9f;
        balloon.Place = new(LeftEdge + balloon.Width / 2, 4.2f, 0);
        tail.Place = new(LeftEdge + 0.02f, 4.2f - balloon.Height * 0.33f, 0);
        Words.Place = new(LeftEdge + Margin, 4.2f, 0);
        balloon.Hidden = tail.Hidden = false;
    }

    /// Nobody ever sees the paint move: the eyes flare, and in their light the face is another.
    protected override Steps TurnTo(Mood mood)
    {
        for (var i = 0; i < 3; i++)
        {
            portrait.EyeLight += (1 - portrait.EyeLight) * 0.6f;
            yield return Step;
        }
        portrait.Mood = mood;
    }

    protected override void WordSpoken() => portrait.EyeLight = 1;
}
