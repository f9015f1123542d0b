namespace VellowMere;

/// A place in the open bag: a relic in its case, or an empty pocket.
public class BagPlace : Choice
{
    static readonly Colour pocketInk = Colour.Hex("#9cc9b4");

    readonly Sprite light = new("glow-candle", 6.2f, 6.2f) { Order = -1, Alpha = 0 };
    readonly Sprite diamonds = new("relic-box-marked", RelicBox.Width, RelicBox.Height) { Order = 8, Hidden = true };
    readonly Node stand = new();
    Routine? lifting, lighting;

    /// An empty one says what the pocket means.
    public BagPlace(RelicData relic, string empty = "", string tag = "") : base(RelicBox.Width, RelicBox.Height)
    {
        Relic = relic;
        Add(light);
        Add(stand);
        stand.Add(diamonds);
        if (relic.Kind >= 0) Box = stand.Add(new RelicBox(relic, tag));
        else Pocket(stand, empty);
    }

    public RelicData Relic { get; }
    public RelicBox? Box { get; }

    public static void Pocket(Node under, string text)
    {
        under.Add(new Sprite("relic-empty", RelicBox.Width, RelicBox.Height));
        under.Add(new Label(text) { Ink = pocketInk, Order = 1 }).Fit(0.5f, 2, 1.6f);
    }

    /// The one that the buttons are about: it rises, lit from behind.
    public bool Picked
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            Box?.Chosen = value;
            Restart(ref lighting, Effects.ChangeAlphaElastic(light, light.Alpha, value ? 0.9f : 0, 0.2f));
            Paint();
        }
    }

    protected internal override void Paint()
    {
        diamonds.Hidden = !IsMarked || !IsOffered;
        var (height, size) = Picked ? (0.2f, 1.07f) : IsMarked ? (0.08f, 1.03f) : (0, 1);
        Restart(ref lifting, Lift(height, size));
    }

    Steps Lift(float height, float size)
    {
        Start(Effects.StraightMoveElasticLocal(stand, new(0, height, 0), 0.3f, 0.01f));
        yield return Start(Effects.ChangeScaleElastic(stand, stand.Scale.X, size, 0.3f));
    }
}
