using System.Text.RegularExpressions;

namespace VellowMere;

/// What the bag is opened for.
public enum RelicWindowMode { Found, Select, Upgrade, Portrait, Damage }

/// The bag of relics, wide open. In the corridor it comes out of its button; anywhere else it brings that along.
///     yield return Add(new RelicWindow(RelicWindowMode.Damage)).Open();
public partial class RelicWindow : FeatureWindow
{
    const float RowHeight = 2.45f, Apart = 3, BoxSize = 1.06f;
    /// Where the one thing hangs that a message is about, over the rim.
    static readonly Vector3 front = new(-6, 1, 0);

    static GameManager Game => GameManager.Current;

    readonly RelicWindowMode mode;
    readonly Label headline = new() { Place = new(0, 4.9f, 0), Ink = Palette.Parchment, Outline = 0.16f, Order = 2 };
    readonly Sprite paper = new("bag-note", 0, 3.25f) { Y = -1.5f, Corners = 86, Order = 1 };
    readonly Label note = new() { Ink = Palette.Ink, Align = Align.Left, LinePitch = 1.17f, Order = 1 };
    readonly List<BagPlace> row = [];

    public RelicWindow(RelicWindowMode mode, FeatureButton? bag = null) : base(bag ?? FeatureButton.Bag(), new(0, mode is RelicWindowMode.Select or RelicWindowMode.Upgrade ? -1 : -1.4f))
    {
        this.mode = mode;
        if (bag == null) Add(Button);
        Board.Add(new Sprite("bag-open", 20, 13) { Y = 1.15f });
        Board.Add(headline);
        Board.Add(paper).Add(note);
    }

    protected override Steps Play() => mode switch
    {
        _ => Upgrading(),
    };

    // ---- what it shows

    void Say(string text)
    {
        headline.Text = text;
        headline.Fit(0.6f, 12.5f);
    }

    /// On the parchment, with its numbers in bold.
    string Note
    {
        set
        {
            note.Text = Regex.Replace(value, @"\d+%?", "<b>$0</b>");
            note.Fit(0.56f, paper.Width - 1.5f, 2.75f);
        }
    }

    void SpreadPaper(float middle, float width)
    {
        (paper.X, paper.Width, note.X) = (middle, width, 0.75f - width / 2);
    }

    void LayOut(IEnumerable<BagPlace> places)
    {
        row.AddRange(places);
        for (var i = 0; i < row.Count; i++)
        {
            (row[i].Place, row[i].Size, row[i].Order) = (new((i - (row.Count - 1) / 2f) * Apart, RowHeight, 0), BoxSize, 2);
            Board.Add(row[i]);
        }
    }

    PriceButton[] Offer(float middle, params string[] texts)
    {
        var buttons = texts.Select(text => new PriceButton(text)).ToArray();
        for (var i = 0; i < buttons.Length; i++)
        {
            buttons[i].Place = new(middle + (i - (buttons.Length - 1) / 2f) * 5.1f, -4.1f, 0);
            buttons[i].Order = 2;
            Board.Add(buttons[i]);
        }
        return buttons;
    }

    void Pick(BagPlace picked)
    {
        foreach (var place in row) place.Picked = place == picked;
        Note = picked.Relic.Description;
    }

    // ---- back into the bag

    /// Into the button, growing small on the way.
    Steps Pack(BagPlace place)
    {
        place.Order = 20;
        Start(Effects.ChangeScaleElastic(place, place.Scale.X, 0.2f, 0.12f));
        yield return Start(Effects.DirectionalBulletMove(place, Button.WorldPlace, 8));
        place.Hidden = true;
        Button.Gulp();
    }

    /// One after the other.
    Steps PackAll()
    {
        Routine? last = null;
        foreach (var place in row.Where(p => p.Box != null))
        {
            last = Start(Pack(place));
            yield return Seconds(0.06);
        }
        yield return last;
    }
}
