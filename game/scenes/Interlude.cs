/*
 * The constructor builds a strip of three masked slides, with the lantern and a dark sheet in
 * front. Play starts Playing, which clears the sheet, shifts the strip by one slide twice, darkens
 * again and destroys the node. Both ways out end in Destroy, so a caller can tell them apart only
 * by Watched, after waiting for the routine.
 */
namespace VellowMere;

/// <summary>A few seconds of magic lantern, the price of whatever is offered for it. Escape ends it early, unpaid.
/// <code>
/// var show = World.Add(new Interlude());
/// yield return show.Play();
/// if (show.Watched) ...
/// </code></summary>
public class Interlude : Node
{
    /// <summary>
    /// SlideWidth is both the spacing of the slides and the distance of a move, so each slide comes
    /// to rest in the middle. SlideSeconds is the time between moves.
    /// </summary>
    const float SlideWidth = 15, SlideSeconds = 1.4f;

    readonly Sprite lampOff = new("", 28.5f, 16) { Tint = Colour.Hex("#0b0807"), Order = 60 };
    /// <summary>
    /// A field because Portrait puts it into the tree and Playing fades it in later. It has the
    /// portrait's size and no offset, so the eyes fall on the painted ones.
    /// </summary>
    readonly Sprite litEyes = new("portrait-lady-eyes", 5, 6.5f) { Order = 4, Alpha = 0 };
    readonly Node slides;

    public Interlude()
    {
        Place = new(7.5f, 6.5f, -2);
        Layer = Engine.Layer.Foreground;
        Order = 100;
        Area = new(28.5f, 16);
        Pressed = () => { };
        // Returns true for every key, though only Escape does anything.
        KeyPressed = key => { if (key == Key.Escape) Destroy(); return true; };
        Children.Add(slides = new() { Children = { Slide(0, Manor()), Slide(1, Portrait()), Slide(2, Man()) } });
        Children.Add(new Sprite("lantern", 28.5f, 16) { Order = 50 });
        Children.Add(lampOff);
    }

    /// To its end.
    public bool Watched { get; private set; }

    public Routine Play() => Start(Playing());

    Steps Playing()
    {
        // Not waited for: the light comes up during the first slide's 1.4 s. The eyes on the
        // second slide work the same way.
        Start(Effects.ChangeAlphaElastic(lampOff, 1, 0, 0.08f));
        yield return Seconds(SlideSeconds);
        yield return Start(Next(1));
        Start(Effects.ChangeAlphaElastic(litEyes, 0, 1, 0.05f));
        yield return Seconds(SlideSeconds);
        yield return Start(Next(2));
        yield return Seconds(SlideSeconds);
        yield return Start(Effects.ChangeAlphaElastic(lampOff, 0, 1, 0.15f));
        // Set only after the last fade, and before Destroy, so that leaving at any earlier moment
        // keeps it false.
        Watched = true;
        Destroy();
    }

    /// <summary>
    /// The target is absolute, not a step: slide 2 sits at 30 in the strip, so the strip goes to
    /// -30.
    /// </summary>
    Steps Next(int slide)
    {
        Sound.Play(SfxId.Move);
        yield return Start(Effects.StraightMoveElasticLocal(slides, -SlideWidth * slide, 0, 0.2f));
    }

    /// Painted glass in a strip of wood.
    static Mask Slide(int number, Node painting) => new(SlideWidth, 16)
    {
        Place = new(SlideWidth * number, 0, 0),
        Children = { painting, new Sprite("", 0.7f, 16) { Place = new(SlideWidth / 2, 0, 0), Tint = Colour.Hex("#20140c"), Order = 10 } },
    };

    static Node Manor() => new()
    {
        Children =
        {
            new Sprite("title-sky", 28.44f, 16),
            new Sprite("title-moon", 9, 9) { Place = new(-3.2f, 3.2f, 0), Order = 1 },
            new Sprite("title-manor", 28.44f, 16) { Place = new(-4.4f, -1.6f, 0), Order = 2 },
        },
    };

    Node Portrait() => new()
    {
        Children =
        {
            new Sprite("hall-wall", 28.44f, 16),
            new Sprite("portrait-lady", 5, 6.5f) { Place = new(0, 0.8f, 0), Order = 3, Children = { litEyes } },
            new Sprite("hall-sconce", 1.9f, 3.3f) { Place = new(-4.6f, 0.4f, 0), Order = 3 },
            new Sprite("hall-sconce", 1.9f, 3.3f) { Place = new(4.6f, 0.4f, 0), Order = 3 },
        },
    };

    static Node Man() => new()
    {
        Children =
        {
            new Sprite("title-sky", 28.44f, 16),
            new Sprite("title-moon", 10.7f, 10.7f) { Place = new(2.4f, 1.8f, 0), Order = 1 },
            new Sprite("title-mere", 28.44f, 16) { Place = new(0, 1.5f, 0), Order = 2 },
            new Sprite("hero", 6.25f, 8.375f) { Place = new(-2.6f, -2, 0), Order = 3 },
            new Sprite("hero-cape", 6.25f, 8.375f) { Place = new(-2.6f, -2, 0), Order = 4 },
        },
    };
}
