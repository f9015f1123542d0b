/*
 * Draws one place of the bag from a few flags. The constructor chooses between case and pocket for
 * good, and Paint turns Picked, SlipsOut and IsMarked into a height, a size and a tilt, towards
 * which the stand then moves.
 */
namespace VellowMere;

/// <summary>A place in the open bag: a relic in its case, or an empty pocket.</summary>
public class BagPlace : Choice
{
    static readonly Colour pocketInk = Colour.FromHex("#9cc9b4");

    /// <summary>
    /// Carries all that rises, grows and tilts, while the place itself and the light stay where
    /// they are.
    /// </summary>
    readonly Node stand = new();
    readonly Sprite light = new("glow-candle", 6.2f, 6.2f) { DrawOrder = -1, Alpha = 0 };
    readonly Sprite diamonds = new("relic-box-marked", RelicBox.Width, RelicBox.Height) { DrawOrder = 8, IsHidden = true };
    readonly Sprite trail = new("relic-falls", RelicBox.Width, 0.75f) { Y = 2.1f, IsHidden = true };
    Coroutine? moving, sizing, lighting;

    /// <summary>An empty one says what it means to choose it.</summary>
    public BagPlace(RelicData relic, string empty = "", string tag = "") : base(RelicBox.Width, RelicBox.Height)
    {
        // Box is still null here, so the setter only stores the value; the case gets its level
        // from its own constructor.
        Relic = relic;
        Add(light);
        Add(stand);
        if (relic.Kind >= 0) stand.Add(Box = new(relic, tag));
        else AddPocket(stand, empty);
        stand.Add(trail);
        stand.Add(diamonds);
    }

    public static void AddPocket(Node to, string text)
    {
        to.Add(new Sprite("relic-empty", RelicBox.Width, RelicBox.Height));
        to.Add(new Label(text) { TextColour = pocketInk, DrawOrder = 1 }).ShrinkToFit(0.5f, 2, 1.6f);
    }

    public RelicBox? Box { get; }
    /// <summary>
    /// Only the level is passed on to the case, so a later value should be of the same kind.
    /// </summary>
    public RelicData Relic
    {
        get;
        set
        {
            field = value;
            Box?.Level = value.Level;
        }
    }

    /// <summary>The one that the buttons are about. It rises, lit from behind, or slips out of the bag.</summary>
    public bool Picked
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            Box?.Chosen = value;
            // Starts from the present alpha, so a fade that is cut short goes on without a jump.
            Restart(ref lighting, Effects.ChangeAlphaElastic(light, light.Alpha, value ? 0.9f : 0, 0.2f));
            Paint();
        }
    }
    /// <summary>
    /// Does not repaint, so it has to be set before Picked to show at once.
    /// </summary>
    public bool SlipsOut { get; set; }

    protected internal override void Paint()
    {
        var slips = Picked && SlipsOut;
        // The first case that fits wins: a place both picked and marked stands at 0.2, not at
        // 0.08.
        var (height, size) = slips ? (-0.5f, 1.07f) : Picked ? (0.2f, 1.07f) : IsMarked ? (0.08f, 1.03f) : (0, 1);
        diamonds.IsHidden = !IsMarked || !IsOffered;
        trail.IsHidden = !slips;
        stand.Rotation = slips ? -9 : 0;
        Restart(ref moving, Effects.StraightMoveElasticLocal(stand, new(0, height, 0), 0.3f, 0.01f));
        Restart(ref sizing, Effects.ChangeScaleElastic(stand, stand.Scale.X, size, 0.3f));
    }
}
