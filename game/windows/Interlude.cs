/*
 * Builds a strip of three painted slides behind a lantern frame in the constructor, then moves it
 * left, slide by slide, once Play starts Playing. Two paths lead to Destroy: Playing reaches its
 * last line and sets Watched first, or Take gets its second Escape and leaves Watched false. Offer
 * puts this in a loop around a question box: it adds the window to the question's parent, waits
 * for Play, and only then reads Watched to decide between giving and asking again.
 */
namespace VellowMere;

/// <summary>A few seconds of magic lantern, the price of whatever is offered for it. Escape ends it early, unpaid; the first time it only says what that costs. <code>
///     var show = World.Add(new Interlude(Texts.TheStageWillNotCount));
///     yield return show.Play();
///     if (show.Watched) ... </code></summary>
public class Interlude : Window
{
    const float SlideWidth = 15, SlideSeconds = 1.4f;

    readonly PortraitFigure portrait = new(Game.ProSv.SelectedPort, width: 5) { Position = new(0, 0.8f, 0), DrawOrder = 3 };
    readonly StandingMan man = new() { Position = new(0, -1.55f, 0), UniformScale = 1.1f, DrawOrder = 3 };
    /// <summary>
    /// Lies over slides and lantern (50) but under the warning (70), which stays readable while
    /// this is opaque. Its alpha serves the fades at both ends and the flicker between them.
    /// </summary>
    readonly Cover lampOff = new() { DrawOrder = 60 };
    readonly Node slides, bats;
    readonly Sprite warning;
    double warned;

    public Interlude(string cost)
    {
        // Needed before the slides are built, because Manor puts it among its children; Playing
        // later moves the three bats as one group.
        bats = new() { Position = new(6, -1, 0), DrawOrder = 3 };
        foreach (var (x, y, width) in ((float, float, float)[])[(0, 0, 1.5f), (1.5f, 0.8f, 1), (2.1f, -0.5f, 1.2f)])
            bats.Add(new Bat(width, beat: 22) { Position = new(x, y, 0), Tint = Palette.Ink });
        man.Hand.IsHidden = true;
        man.Head.Rotation = 12;
        Children.Add(slides = new() { Children = { Slide(0, Manor()), Slide(1, Portrait()), Slide(2, Man()) } });
        Children.Add(new Sprite("lantern") { DrawOrder = 50 });
        Children.Add(lampOff);
        Children.Add(warning = new("band-narrator", 24, 3) { Y = -5.6f, DrawOrder = 70, IsHidden = true });
        warning.Add(new Label(cost) { TextColour = Palette.Gold }).ShrinkToFit(0.68f, 17, 2.2f);
    }

    /// <summary>Something for a show, if the player says yes. Who leaves it early is asked again, and has lost nothing.</summary>
    public static Steps Offer(MsgBox question, Action give)
    {
        while (true)
        {
            yield return question.Ask();
            if (!question.SaysYes) break;
            var show = question.Parent!.Add(new Interlude(Texts.NothingForHalfAShow));
            yield return show.Play();
            // Ask has left the question box open, so going round again simply asks anew.
            if (!show.Watched) continue;
            give();
            question.Destroy();                                 // in the dark
            yield break;
        }
        yield return question.Close();
    }

    /// <summary>
    /// The hidden warning is also the state: the first Escape shows it, and a later one counts only
    /// after more than 0.8 s. Warned at 10.0, an Escape at 10.5 does nothing, one at 10.9 ends the
    /// show.
    /// </summary>
    protected override bool Take(Key key)
    {
        const double reading = 0.8;
        if (key != Key.Escape) return true;
        if (warning.IsHidden) (warning.IsHidden, warned) = (false, World.RealTime);
        else if (World.RealTime > warned + reading) Destroy();
        return true;
    }

    /// <summary>To its end.</summary>
    public bool Watched { get; private set; }

    public Coroutine Play() => Start(Playing());

    /// <summary>A house; somebody in it; a man, and what is left of him.</summary>
    Steps Playing()
    {
        // Each step moves the group left and up: 60 steps take it from (6, -1) to (0, 1.7).
        RepeatEvery(Step, () => bats.Position += new Vector3(-0.1f, 0.045f, 0));
        BeRead();
        yield return Start(Effects.ChangeAlphaElastic(lampOff, 1, 0, 0.08f));
        // Started only after the fade-in has ended, since both write the alpha of lampOff.
        var flame = RepeatEvery(Step, Flicker);
        yield return Seconds(SlideSeconds / 2);
        yield return Start(Next(1));
        Start(portrait.FadeEyeLight(1, 0.05f));
        yield return Seconds(SlideSeconds);
        yield return Start(Next(2));
        yield return Seconds(SlideSeconds / 2);
        // None of these is waited for, so all parts darken together during the pause below.
        foreach (var part in man.Parts) Start(Effects.ChangeColorElastic(part, Colour.White, Palette.Ink, 0.06f));
        yield return Seconds(SlideSeconds);
        flame.Stop();
        yield return Start(Effects.ChangeAlphaElastic(lampOff, 0, 1, 0.15f));
        Watched = true;
        Destroy();
    }

    Steps Next(int slide)
    {
        Sound.Play(SfxId.Move);
        yield return Start(Effects.StraightMoveElasticLocal(slides, new(-SlideWidth * slide, 0, 0), 0.2f));
    }

    void Flicker()
    {
        var time = (float)World.Time;
        // The product of the sines stays within -1 and 1, which keeps the alpha between 0.01 and
        // 0.11.
        lampOff.Alpha = 0.06f + 0.05f * FastMath.Sin(time * 13) * FastMath.Sin(time * 3.1f);
    }

    /// <summary>Painted glass in a strip of wood.</summary>
    static Mask Slide(int number, Node painting) => new(SlideWidth, 16)
    {
        Position = new(SlideWidth * number, 0, 0),
        Children = { painting, new Sprite("", 0.7f, 16) { Position = new(SlideWidth / 2, 0, 0), Tint = Palette.Wood, DrawOrder = 10 } },
    };

    Node Manor() => new()
    {
        Children =
        {
            new Sprite("title-sky"),
            new Sprite("title-moon", 9, 9) { Position = new(-3.2f, 3.2f, 0), DrawOrder = 1 },
            new Sprite("title-manor") { Position = new(-4.4f, -1.6f, 0), DrawOrder = 2, Children = { new LitWindow { Position = new(2.78f, 3.19f, 0) } } },
            bats,
        },
    };

    Node Portrait() => new()
    {
        Children =
        {
            new Sprite("hall-wall"),
            portrait,
            new Sconce { Position = new(-4.6f, 0.4f, 0), DrawOrder = 3 },
            new Sconce { Position = new(4.6f, 0.4f, 0), DrawOrder = 3 },
        },
    };

    Node Man() => new()
    {
        Children =
        {
            new Sprite("title-sky"),
            new Sprite("title-moon", 10.7f, 10.7f) { Position = new(2.4f, 1.8f, 0), DrawOrder = 1 },
            new Sprite("title-mere") { Position = new(0, 1.5f, 0), DrawOrder = 2 },
            new Sprite("title-glitter") { Position = new(0, 1.5f, 0), DrawOrder = 2 },
            man,
        },
    };
}
