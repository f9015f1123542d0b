/*
 * Draws one slot of the relic window, and its relic can be read from it by the window's steps. A
 * negative Kind gives an empty pocket without a Box. The setters store the state, and UpdateLook
 * turns selection and focus into a pose, replacing the motions still under way.
 */
namespace VellowMere;

/// <summary>A slot in the relic window: a relic in its case, or an empty pocket.</summary>
public class RelicSlot : FeatureWindowButton
{
    static readonly Colour emptyTextColour = Colour.FromHex("#9cc9b4");

    /// <summary>
    /// Moves and scales within the slot, so the window can place, fly or spin the slot as a whole
    /// without the two motions colliding.
    /// </summary>
    readonly Node content = new();
    readonly Sprite glow = new("glow-candle", 6.2f, 6.2f) { DrawOrder = -1, Alpha = 0 };
    readonly Sprite focusFrame = new("relic-box-marked", RelicBox.Width, RelicBox.Height) { DrawOrder = 8, IsHidden = true };
    readonly Sprite fallTrail = new("relic-falls", RelicBox.Width, 0.75f) { Y = 2.1f, IsHidden = true };
    Coroutine? moveRoutine, scaleRoutine, glowRoutine;

    public RelicSlot(RelicData relic, string emptyText = "", string tagText = "") : base(RelicBox.Width, RelicBox.Height)
    {
        Relic = relic;
        Add(glow);
        Add(content);
        if (relic.Kind >= 0) content.Add(Box = new(relic, tagText));
        else AddEmptyPocket(content, emptyText);
        content.Add(fallTrail);
        content.Add(focusFrame);
    }

    /// <summary>
    /// Static, because RelicWindow.Shatter draws an empty pocket after the slot itself is gone.
    /// </summary>
    public static void AddEmptyPocket(Node parent, string text)
    {
        parent.Add(new Sprite("relic-empty", RelicBox.Width, RelicBox.Height));
        parent.Add(new Label(text) { TextColour = emptyTextColour, DrawOrder = 1 }).ShrinkToFit(0.5f, 2, 1.6f);
    }

    /// <summary>The relic's case; null in an empty pocket.</summary>
    public RelicBox? Box { get; }
    /// <summary>
    /// UpgradeRelic assigns the raised relic here, and the case then shows the new level. The kind
    /// of the case does not follow.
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

    /// <summary>Whether the buttons of the window refer to this slot.</summary>
    public bool IsSelected
    {
        get;
        set
        {
            // HighlightChoice sets every slot on each press. Without this check, unchanged slots
            // would start their glow and motion afresh.
            if (field == value) return;
            field = value;
            Box?.IsSelected = value;
            Restart(ref glowRoutine, VisualEffect.ChangeAlphaElastic(glow, glow.Alpha, value ? 0.9f : 0, 0.2f));
            UpdateLook();
        }
    }
    /// <summary>
    /// Takes effect at the next UpdateLook; AskToDropRelic sets it while nothing is selected.
    /// </summary>
    public bool SlidesOutWhenSelected { get; set; }

    protected internal override void UpdateLook()
    {
        var slips = IsSelected && SlidesOutWhenSelected;
        var (height, size) =
            slips ? (-0.5f, 1.07f)
            : IsSelected ? (0.2f, 1.07f)
            : IsFocused ? (0.08f, 1.03f)
            : (0, 1);
        // A disabled slot shows no frame even when it has the focus.
        focusFrame.IsHidden = !IsFocused || !CanBePressed;
        fallTrail.IsHidden = !slips;
        content.Rotation = slips ? -9 : 0;
        Restart(ref moveRoutine, VisualEffect.StraightMoveElasticLocal(content, new(0, height), 0.3f, 0.01f));
        Restart(ref scaleRoutine, VisualEffect.ChangeScaleElastic(content, content.Scale.X, size, 0.3f));
    }
}
