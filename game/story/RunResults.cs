/*
 * Builds either a page or a gravestone from RunEnd.LastRunResults, and places the kept items with
 * it. Play then fades everything in, lets ShowKeptItems remove the page or stone and gather the
 * items in the middle, and fades everything out. Since the stone node is destroyed on the way, an
 * instance can be played only once.
 */
namespace VellowMere;

/// <summary>The results of the last run: on paper if the hero has won, otherwise on a gravestone. Also shows what the player keeps.</summary>
class RunResults : Node
{
    /// <summary>Pictures of what the player keeps: beside the gravestone first, in the middle later.</summary>
    static readonly (string Picture, float Width, Vector2 FirstPosition, float Rotation, Vector2 MiddlePosition)[] keptItems =
    [
        ("red-2x2", 2.3f, new(-9.2f, -6.3f), -4, new(-3.6f, -4.5f)),
        ("red-1x1", 1.15f, new(-7.4f, -6.8f), 6, new(-1.35f, -5.2f)),
        ("relic-watch", 2.8f, new(7.4f, -6.1f), -10, new(1.3f, -4.3f)),
        ("fragment-blue", 1.25f, new(9.6f, -6.75f), 8, new(3.7f, -5.15f)),
        ("fragment-blue", 1.25f, new(11, -6.7f), -10, new(5.3f, -5.1f)),
        ("fragment-blue", 1.25f, new(10.2f, -5.75f), -4, new(4.4f, -4)),
    ];

    readonly Sprite glow = new("glow-candle", 26, 26) { Alpha = 0.6f };
    /// <summary>
    /// The stone node holds the results, whether page or gravestone, so that ShowKeptItems can fade
    /// out either in the same way.
    /// </summary>
    readonly Node stone = new(), keptSprites = new() { DrawOrder = 3 };

    public RunResults(bool hasWon = false)
    {
        Add(glow);
        Add(stone);
        Add(keptSprites);
        if (hasWon) AddPage();
        else AddStone();
        // After a victory the items start at their middle positions already, so the later move
        // leaves them in place and only their growth shows.
        foreach (var (picture, width, firstPosition, rotation, middlePosition) in keptItems)
            keptSprites.Add(new Sprite(picture, width, width) { Position = hasWon ? middlePosition : firstPosition, Rotation = rotation });
    }

    void AddPage()
    {
        stone.Add(new Sprite("menu-page", 17, 9.35f) { Y = 1.6f });
        var lines = stone.Add(new Node { Rotation = 0.76f, DrawOrder = 1 });  // the page hangs at an angle
        // Zip stops at the shorter list, so the page shows three results at most, at these uneven
        // heights.
        foreach (var ((label, value), y) in RunEnd.LastRunResults.Zip([4.55f, 1.75f, -0.4f]))
        {
            lines.Add(new Label(Markup.StripTags(label)) { Position = new(-7, y), Align = Align.Left, TextColour = Palette.Wine })
                .ShrinkToFit(0.9f, 5.8f);
            lines.Add(new Label(value.WithBoldNumbers()) { Position = new(6.9f, y), Align = Align.Right, TextColour = Palette.Ink })
                .ShrinkToFit(1.1f, 7.4f);
        }
    }

    void AddStone()
    {
        stone.Add(new Sprite("end-stone", 16.4f, 14.64f) { Y = -1 });
        var y = 2.9f;
        foreach (var (label, value) in RunEnd.LastRunResults)
        {
            // With y going 2.9, 0.3, -2.3, the first two values are parchment and the third is
            // frost.
            var valueColour = y < 0 ? Palette.Frost : Palette.Parchment;
            stone.Add(new Label(Markup.StripTags(label), 0.82f) { Y = y + 0.2f, TextColour = Palette.Rose, DrawOrder = 1 })
                .ShrinkToFit(0.82f, 9.5f);
            stone.Add(new Label(value.WithBoldNumbers(), 1.1f) { Y = y - 0.95f, TextColour = valueColour, DrawOrder = 1 })
                .ShrinkToFit(1.1f, 10);
            y -= 2.6f;
        }
    }

    public Steps Play()
    {
        yield return Start(VisualEffect.ChangeSubtreeAlpha(this, 0, 1, 0.05f));
        yield return Seconds(3);
        yield return Start(ShowKeptItems());
        yield return Seconds(1.5);
        yield return Start(VisualEffect.ChangeSubtreeAlpha(this, 1, 0, 0.05f));
    }

    Steps ShowKeptItems()
    {
        Start(VisualEffect.FadeOutAndDestroy(stone, 0.1f));
        Start(VisualEffect.StraightMoveElasticLocal(glow, new(0.6f, -4.6f), 0.12f));
        // Sprites and table entries are paired by index. This holds because the constructor adds
        // one sprite for each entry in the same order, and nothing else goes into keptSprites.
        for (var i = 0; i < keptItems.Length; i++)
        {
            Start(VisualEffect.StraightMoveElasticLocal(keptSprites.Children[i], keptItems[i].MiddlePosition, 0.12f, 0.02f));
            Start(VisualEffect.ChangeScaleElastic(keptSprites.Children[i], 1, 1.3f, 0.12f));
        }
        yield return Seconds(0.6);
        SoundManager.PlaySound(SfxId.Ring);
        // Added after the first fade of the whole node, so it needs its own fade-in. As a child of
        // this node it is included in Play's final fade-out.
        var words = Add(new Label(Texts.YourFragmentsUnlockedRed.Trim(), 1.1f)
        {
            Y = 2.4f,
            TextColour = Palette.Gold,
            LineHeight = 1.3f,
            DrawOrder = 4,
        });
        words.ShrinkToFit(1.1f, 24);
        yield return Start(VisualEffect.ChangeAlphaElastic(words, 0, 1, 0.05f));
    }
}
