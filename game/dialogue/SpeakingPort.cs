/*
 * Brings a portrait forward if it may move, types its lines in a balloon and puts it back.
 * SpeakingModeOn wraps SpeakingModeOpen: the inner routine records the two poses that MoveFade
 * blends, then has the base class type the pages, which calls back OnPageShown, ChangeMood,
 * OnWordShown and OnPageComplete. The outer one reverses the motion, restores the portrait and
 * destroys the box. Meanwhile UpdateLight lets the eye brightness sink that ChangeMood and
 * OnWordShown raise. Portrait and poses are single fields, so a box can play just one speech at a
 * time.
 */
namespace VellowMere;

/// <summary>Lets a portrait speak in a balloon. The portrait usually comes forward from the wall.</summary>
public class SpeakingPort : SpeechBox
{
    const float SpeakerWidth = 7.5f, TextMargin = 0.65f;
    const float BorderScale = 1.8f;
    static readonly Vector2 speakerPosition = new(-2.7f, 2);

    readonly ScreenCover backdrop = new(0);
    readonly Sprite rays = new("", 19, 19) { Position = speakerPosition with { Y = 2.2f }, Alpha = 0 };
    readonly Node balloonNode = new() { IsHidden = true };
    /// <summary>
    /// The scale enlarges the border together with the sprite, so OnPageShown divides the wanted
    /// size by BorderScale.
    /// </summary>
    readonly Sprite balloonSprite = new("balloon", 1, 1) { NineSliceBorder = 40, UniformScale = BorderScale };
    readonly Sprite tailSprite = new("balloon-tail", 3, 2.25f) { Pivot = new(0.9375f, 0.5f) };

    PortraitFigure portrait = null!;
    Pose wallPose, speakingPose;
    float restingEyeBrightness;
    bool isSpeaking;

    /// <summary>The middle of the balloon's left edge, relative to the middle of the view.</summary>
    public Vector2 BalloonPosition { get; init; } = new(1.7f, 4.2f);
    /// <summary>Length of the balloon's tail. 1 is normal.</summary>
    public float TailLength { init => tailSprite.Scale = new(value, MathF.Sqrt(value)); }

    readonly record struct Pose(Vector2 Position, Vector2 Scale, float Rotation, Layer? Layer, int DrawOrder)
    {
        public static Pose Capture(Node node) => new(node.Position, node.Scale, node.Rotation, node.Layer, node.DrawOrder);
    }

    public SpeakingPort()
    {
        (LinesPerPage, MaxTextWidth) = (3, 11.1f);
        TextLabel = new("", 0.68f) { Align = Align.Left, TextColour = Palette.Ink, LineHeight = 1.5f };
        AddAll(backdrop, rays);
        balloonNode.AddAll(balloonSprite, tailSprite, TextLabel);
        // InputNode has draw order 2, which keeps the balloon above the portrait, placed 1 above
        // this box.
        InputNode.Add(balloonNode);
    }

    /// <summary>Plays the whole speech. Ends when the portrait is back in its place.</summary>
    public Coroutine SpeakingModeOn(PortraitFigure speaker, string[] texts) => Start(SpeakingModeOnSteps(speaker, texts));

    /// <summary>Plays the speech and ends at the tap on its last page. The page stays open, and the portrait in front.</summary>
    public Coroutine SpeakingModeOpen(PortraitFigure speaker, string[] texts) => Start(SpeakingModeOpenSteps(speaker, texts));

    Steps SpeakingModeOnSteps(PortraitFigure speaker, string[] texts)
    {
        // The gap copies the portrait's place, so it must be made before SpeakingModeOpen moves
        // the portrait.
        var gap = speaker is { MovesWhenSpeaking: true, IsAwakened: false } ? AddGap(speaker) : null;
        yield return SpeakingModeOpen(speaker, texts);
        yield return Start(Animate(0.25, part =>
        {
            MoveFade(1 - part);
            // The factor 3 closes the balloon early on the way back: part 0.2 gives 0.4, and from
            // a third on it is hidden.
            Unfold(1 - 3 * part);
        }));
        (speaker.Layer, speaker.DrawOrder) = (wallPose.Layer, wallPose.DrawOrder);
        speaker.EyeBrightness = restingEyeBrightness;
        speaker.Flash = 0;
        gap?.Destroy();
        Destroy();
    }

    /// <summary>Marks the place on the wall that a portrait leaves while it speaks.</summary>
    static Sprite? AddGap(PortraitFigure speaker) => speaker.Parent?.Add(new Sprite("hall-gap", speaker.Width, speaker.Height)
    {
        Position = speaker.Position,
        Scale = speaker.Scale,
        DrawOrder = speaker.DrawOrder,
    });

    Steps SpeakingModeOpenSteps(PortraitFigure speaker, string[] texts)
    {
        portrait = speaker;
        // an awakened portrait's eyes always glow: the whole portrait flashes instead
        speaker.EyeBrightness = restingEyeBrightness = speaker.IsAwakened ? 0 : speaker.EyeBrightness;
        // Must be read before the changes below, since this is the pose to return to.
        wallPose = Pose.Capture(speaker);
        rays.Picture = $"speak-rays-{speaker.PictureName}";
        if (speaker.MovesWhenSpeaking)
        {
            speaker.Layer = Layer;
            // Subtracting the parent's order makes the result hold in the world: box 10 and parent
            // 3 give 8, so 11 in all.
            speaker.DrawOrder = WorldDrawOrder + 1 - (speaker.Parent?.WorldDrawOrder ?? 0);
            speaker.WorldPosition = WorldPosition + speakerPosition;
            speaker.Scale = new Vector2(SpeakerWidth / speaker.Width) / (speaker.Parent?.WorldScale ?? Vector2.One);
            speaker.Rotation = 4 - (speaker.Parent?.WorldRotation ?? 0);
        }
        // Reads the target back relative to the parent, as MoveFade needs it. If the portrait
        // stays on the wall, both poses are equal and blending leaves it in place.
        speakingPose = Pose.Capture(speaker);
        RepeatEvery(Step, UpdateLight);
        yield return Start(Animate(0.35, MoveFade));
        yield return Start(TypeTexts(texts));
        yield return Start(WaitTap());
    }

    void UpdateLight()
    {
        rays.Rotation += 3 * (float)World.StepTime;
        // Closes 4 % of the distance to the resting value per step while words appear, otherwise
        // 12 %: from 1 towards 0, the next value is 0.96 or 0.88.
        portrait.EyeBrightness += (restingEyeBrightness - portrait.EyeBrightness) * (isSpeaking ? 0.04f : 0.12f);
        if (portrait.IsAwakened) portrait.Flash = 0.25f * portrait.EyeBrightness;
    }

    void MoveFade(float progress)
    {
        portrait.Position = Vector2.Lerp(wallPose.Position, speakingPose.Position, progress);
        portrait.Scale = Vector2.Lerp(wallPose.Scale, speakingPose.Scale, progress);
        portrait.Rotation = wallPose.Rotation + (speakingPose.Rotation - wallPose.Rotation) * progress;
        if (!portrait.MovesWhenSpeaking) return;
        backdrop.Alpha = 0.66f * progress;
        rays.Alpha = progress;
    }

    void Unfold(float progress)
    {
        balloonNode.IsHidden = progress <= 0;
        balloonNode.UniformScale = 0.5f + 0.5f * MathF.Min(1, progress);
        // Keeps the middle of the left edge still while the balloon grows: at scale 0.6 and x =
        // 1.7, the offset 0.68 plus 1.7 * 0.6 is 1.7 again.
        balloonNode.Position = BalloonPosition * (1 - balloonNode.Scale.X);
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

    protected override void OnPageShown()
    {
        var size = TextLabel.TextSize;
        // A text 8 units wide gives a balloon of 9.3. Texts narrower than 3 all give 4.3.
        var (width, height) = (MathF.Max(3, size.X) + 2 * TextMargin, size.Y + 0.9f);
        (balloonSprite.Width, balloonSprite.Height) = (width / BorderScale, height / BorderScale);
        balloonSprite.Position = new(BalloonPosition.X + width / 2, BalloonPosition.Y);
        tailSprite.Position = new(BalloonPosition.X, BalloonPosition.Y - height * 0.3f);
        TextLabel.Position = new(BalloonPosition.X + TextMargin, BalloonPosition.Y);
        // WaitTap reads this when it creates the drop, so it must be set anew for each page.
        TapHintPosition = new(BalloonPosition.X + width - 0.9f, BalloonPosition.Y + 0.27f - height / 2);
        // Only a hidden balloon unfolds. On later pages it is already open and just takes its new
        // size.
        if (balloonNode.IsHidden) Start(Unfold());
    }

    /// <summary>Changes the face once the eyes have flared up, which hides the change.</summary>
    protected override Steps ChangeMood(Mood mood)
    {
        // Counts in its own variable, so the fading in UpdateLight cannot hold it back: from 0 it
        // sets 0.3, 0.6, 0.9 and 1.2. Eyes already at 1 change the mood at once.
        for (var light = portrait.EyeBrightness; light < 1;)
        {
            portrait.EyeBrightness = light += 0.3f;
            yield return Step;
        }
        portrait.Mood = mood;
    }

    protected override void OnWordShown()
    {
        isSpeaking = true;
        portrait.EyeBrightness = 1;
    }

    protected override void OnPageComplete() => isSpeaking = false;
}
