/*
 * Runs a timed sequence of three slides and records in WasWatched whether it got to its end. The
 * constructor assembles all layers, with the pictures side by side on one node; PlaySteps then
 * shifts that node and animates the figures kept in fields. TryHandleKey can destroy the window at
 * any wait in between, before WasWatched is set. OfferReward depends on that: it waits for Play,
 * reads the flag, and grants the reward or returns to the question.
 */
namespace VellowMere;

/// <summary>A magic lantern show of a few seconds, watched for a reward. The first Escape shows a warning, the second ends the show.</summary>
public class MagicLanternShow : Window
{
    const float SlideWidth = 15, SlideSeconds = 1.4f;

    readonly PortraitFigure portrait = new(Game.ProSv.SelectedPort, width: 5) { Position = new(0, 0.8f), DrawOrder = 3 };
    readonly HeroFigure hero = new() { Position = new(0, -1.55f), UniformScale = 1.1f, DrawOrder = 3 };
    /// <summary>
    /// One cover for three jobs: fading in, flickering, fading out. Its draw order puts it above
    /// the lantern (50) and below the warning (70), so the warning is not darkened with the rest.
    /// </summary>
    readonly ScreenCover fadeCover = new() { DrawOrder = 60 };
    readonly Node slides, bats;
    readonly Sprite warning;
    /// <summary>
    /// World.RealTime at the first Escape; without meaning while the warning is still hidden.
    /// </summary>
    double warnedAt;

    /// <summary>`warningText` says what the player loses by leaving early.</summary>
    public MagicLanternShow(string warningText)
    {
        // Must be assigned before CreateManorPicture runs, which takes it as a child.
        bats = new() { Position = new(6, -1), DrawOrder = 3 };
        foreach (var (x, y, width) in ((float, float, float)[])[(0, 0, 1.5f), (1.5f, 0.8f, 1), (2.1f, -0.5f, 1.2f)])
            bats.Add(new Bat(width, wingSpeed: 22) { Position = new(x, y), Tint = Palette.Ink });
        hero.Hand.IsHidden = true;
        hero.Head.Rotation = 12;
        slides = new()
        {
            Children =
            {
                CreateSlide(0, CreateManorPicture()),
                CreateSlide(1, CreatePortraitPicture()),
                CreateSlide(2, CreateHeroPicture()),
            },
        };
        Children.Add(slides);
        Children.Add(new Sprite("lantern") { DrawOrder = 50 });
        Children.Add(fadeCover);
        Children.Add(warning = new("band-narrator", 24, 3) { Y = -5.6f, DrawOrder = 70, IsHidden = true });
        warning.Add(new Label(warningText) { TextColour = Palette.Gold }).ShrinkToFit(0.68f, 17, 2.2f);
    }

    /// <summary>Offers a reward for watching a magic lantern show to its end. A player who leaves early is asked again.</summary>
    public static Steps OfferReward(MsgBox question, Action grantReward)
    {
        while (true)
        {
            yield return question.Ask();
            if (!question.IsConfirmed) break;
            var show = question.Parent!.Add(new MagicLanternShow(Texts.NothingForHalfAShow));
            yield return show.Play();
            // The question is still open and its Ask can be called again, which resets the last
            // answer.
            if (!show.WasWatched) continue;
            grantReward();
            question.Destroy();                                 // the screen is black, so it needs no animation
            yield break;
        }
        yield return question.Close();
    }

    protected override bool TryHandleKey(Key key)
    {
        const double reading = 0.8;
        if (key != Key.Escape) return true;
        // Visibility of the warning tells the first Escape from later ones. Those within 0.8 s are
        // swallowed, so a quick double press cannot skip the warning: after one at 20.0, 20.3 is
        // too early and 20.9 ends the show.
        if (warning.IsHidden)
        {
            warning.IsHidden = false;
            warnedAt = World.RealTime;
        }
        else if (World.RealTime > warnedAt + reading) Destroy();
        return true;
    }

    /// <summary>Whether the player has seen the show to its end.</summary>
    public bool WasWatched { get; private set; }

    public Coroutine Play() => Start(PlaySteps());

    Steps PlaySteps()
    {
        RepeatEvery(Step, () => bats.Position += new Vector2(-0.1f, 0.045f));
        // Not waited for here, so the fade-in follows without a pause.
        AcceptInput();
        yield return Start(VisualEffect.ChangeAlphaElastic(fadeCover, 1, 0, 0.08f));
        var flame = RepeatEvery(Step, FlickerLamp);
        yield return Seconds(SlideSeconds / 2);
        yield return Start(ShowSlide(1));
        // Runs on while the slide stands still; the wait below does not depend on its end.
        Start(portrait.FadeEyeBrightness(1, 0.05f));
        yield return Seconds(SlideSeconds);
        yield return Start(ShowSlide(2));
        yield return Seconds(SlideSeconds / 2);
        foreach (var part in hero.BodyParts) Start(VisualEffect.ChangeColorElastic(part, Colour.White, Palette.Ink, 0.06f));
        yield return Seconds(SlideSeconds);
        // FlickerLamp sets the cover's alpha on every step and would fight the fade-out.
        flame.Stop();
        yield return Start(VisualEffect.ChangeAlphaElastic(fadeCover, 0, 1, 0.15f));
        // Comes before Destroy, so that the flag is already set when OfferReward looks at it.
        WasWatched = true;
        Destroy();
    }

    Steps ShowSlide(int index)
    {
        SoundManager.PlaySound(SfxId.Move);
        // Moves the strip by the slide's own offset, reversed: slide 2 sits at x = 30, so the
        // strip goes to -30 and the slide lands in the centre.
        yield return Start(VisualEffect.StraightMoveElasticLocal(slides, new(-SlideWidth * index, 0), 0.2f));
    }

    void FlickerLamp()
    {
        var time = (float)World.Time;
        fadeCover.Alpha = 0.06f + 0.05f * FastMath.Sin(time * 13) * FastMath.Sin(time * 3.1f);
    }

    /// <summary>
    /// Slides touch without a gap: slide 0 ends at x = 7.5, where slide 1, centred on 15, begins.
    /// The wooden bar is centred on that seam and drawn over the picture.
    /// </summary>
    static Mask CreateSlide(int index, Node picture) => new(SlideWidth, 16)
    {
        Position = new(SlideWidth * index, 0),
        Children = { picture, new Sprite("", 0.7f, 16) { Position = new(SlideWidth / 2, 0), Tint = Palette.Wood, DrawOrder = 10 } },
    };

    Node CreateManorPicture() => new()
    {
        Children =
        {
            new Sprite("title-sky"),
            new Sprite("title-moon", 9, 9) { Position = new(-3.2f, 3.2f), DrawOrder = 1 },
            new Sprite("title-manor") { Position = new(-4.4f, -1.6f), DrawOrder = 2, Children = { new LitWindow { Position = new(2.78f, 3.19f) } } },
            bats,
        },
    };

    Node CreatePortraitPicture() => new()
    {
        Children =
        {
            new Sprite("hall-wall"),
            portrait,
            new Sconce { Position = new(-4.6f, 0.4f), DrawOrder = 3 },
            new Sconce { Position = new(4.6f, 0.4f), DrawOrder = 3 },
        },
    };

    Node CreateHeroPicture() => new()
    {
        Children =
        {
            new Sprite("title-sky"),
            new Sprite("title-moon", 10.7f, 10.7f) { Position = new(2.4f, 1.8f), DrawOrder = 1 },
            new Sprite("title-mere") { Position = new(0, 1.5f), DrawOrder = 2 },
            new Sprite("title-glitter") { Position = new(0, 1.5f), DrawOrder = 2 },
            hero,
        },
    };
}
