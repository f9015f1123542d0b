namespace VellowMere;

/// <summary>What the bag is opened for.</summary>
public enum RelicWindowMode { Found, Select, Upgrade, Portrait, Damage }

/// <summary>The bag of relics, wide open. In the corridor it comes out of its button; anywhere else it brings that along. <code>
///     yield return Add(new RelicWindow(RelicWindowMode.Damage)).Open(); </code></summary>
public partial class RelicWindow : FeatureWindow
{
    readonly RelicWindowMode mode;
    readonly Label headline = new() { Position = new(0, 4.9f, 0), TextColour = Palette.Parchment, OutlineWidth = 0.09f, DrawOrder = 2 };
    readonly Sprite paper = new("bag-note", 0, 3.25f) { Y = -1.3f, NineSliceBorder = 86, DrawOrder = 1 };
    readonly Label note = new() { TextColour = Palette.Ink, Align = Align.Left, LineHeight = 1.17f, DrawOrder = 1 };
    readonly List<BagPlace> row = [];

    public RelicWindow(RelicWindowMode mode, FeatureButton? bag = null) : base(bag ?? FeatureButton.Bag(), new(0, mode is RelicWindowMode.Select or RelicWindowMode.Upgrade ? -0.8f : -1.4f))
    {
        this.mode = mode;
        Board.Add(new Sprite("bag-open", 20, 13) { Y = 1.15f });
        Board.Add(headline);
        Board.Add(paper).Add(note);
    }

    protected override Steps Play() => mode switch
    {
        RelicWindowMode.Found => Finding(),
        RelicWindowMode.Select => Selecting(),
        RelicWindowMode.Upgrade => Upgrading(),
        RelicWindowMode.Portrait => Growing(),
        _ => Breaking(),
    };

    // ---- what it says

    void Say(string text)
    {
        headline.Text = text;
        headline.ShrinkToFit(0.6f, 12.5f);
    }

    /// <summary>On the parchment, its numbers in bold.</summary>
    void Note(string text)
    {
        note.Text = text.StrongNumbers();
        note.ShrinkToFit(0.56f, paper.Width - 1.5f, 2.75f);
        Start(Effects.ChangeAlphaElastic(note, 0, 1, 0.2f));
    }

    /// <summary>As wide as the bag, or beside the one thing that it is about.</summary>
    void SpreadPaper(bool beside)
    {
        (paper.X, paper.Width) = beside ? (2.15f, 11.5f) : (0, 15.6f);
        note.X = 0.75f - paper.Width / 2;
    }

    /// <summary>Buttons side by side below the parchment.</summary>
    PriceButton[] Offer(params string[] texts)
    {
        var buttons = texts.Select(text => Board.Add(new PriceButton(text) { DrawOrder = 2 })).ToArray();
        for (var i = 0; i < buttons.Length; i++) buttons[i].Position = new(paper.X + (i - (buttons.Length - 1) / 2f) * 5.1f, -3.9f, 0);
        return buttons;
    }

    /// <summary>Says something about one thing, until the player has read it.</summary>
    Coroutine Acknowledge()
    {
        Back = Offer(Texts.Ok)[0];
        return Choose();
    }

    // ---- the relics in it

    /// <summary>One that a message is about hangs in front of the rim.</summary>
    BagPlace ShowOne(RelicData relic, string tag = "") =>
        Board.Add(new BagPlace(relic, tag: tag) { Position = new(-6, 1, 0), UniformScale = 1.4f, DrawOrder = 3, Offered = false });

    /// <summary>Side by side; one that is in sight already flies to its place.</summary>
    void LayOut(IEnumerable<BagPlace> places)
    {
        row.AddRange(places);
        Board.Add(new Sprite("cap-arrows", 1, 0.62f) { Position = new(7.4f, 0.58f, 0), DrawOrder = 2 });
        for (var i = 0; i < row.Count; i++)
        {
            var (place, to) = (row[i], new Vector3((i - (row.Count - 1) / 2f) * 3, 2.45f, 0));
            place.DrawOrder = 2;
            if (place.Parent == Board)
            {
                Start(Effects.StraightMoveElasticLocal(place, to, 0.2f));
                Start(Effects.ChangeScaleElastic(place, place.Scale.X, 1.06f, 0.2f));
            }
            else (Board.Add(place).Position, place.UniformScale) = (to, 1.06f);
        }
    }

    /// <summary>Until the player has picked one, the parchment tells of the one that is marked.</summary>
    Steps TellOfMarked()
    {
        IChoice? told = null;
        while (!row.Any(place => place.Picked))
        {
            if (Marked != told && Marked is BagPlace place) Note(place.Relic.Description);
            told = Marked;
            yield return Frame;
        }
    }

    void Pick(BagPlace picked)
    {
        foreach (var place in row) place.Picked = place == picked;
        Note(picked.Relic.Description);
    }

    // ---- back into the bag

    /// <summary>Into the button, growing small on the way.</summary>
    Steps Pack(BagPlace place)
    {
        place.DrawOrder = 20;
        Start(Effects.ChangeScaleElastic(place, place.Scale.X, 0.25f, 0.12f));
        yield return Start(Effects.DirectionalBulletMove(place, Button.Mouth, 8));
        place.IsHidden = true;
        Button.Gulp();
    }

    /// <summary>One after the other.</summary>
    Steps PackAll()
    {
        Coroutine? last = null;
        foreach (var place in row.Where(p => p is { Box: not null, IsHidden: false }))
        {
            last = Start(Pack(place));
            yield return Seconds(0.06);
        }
        yield return last;
    }
}
