/*
 * Holds what the modes of the relic window share: headline, note paper, buttons, slots and the
 * flight back into the bag. Run picks the steps of one mode by the value given to the constructor.
 * Those steps lay out the paper first, since the note and the buttons take their measures from it,
 * and then wait for presses.
 */
namespace VellowMere;

/// <summary>What the relic window is opened for. Portrait: a beaten portrait shows how it has become stronger.</summary>
public enum RelicWindowMode { Found, Select, Upgrade, Portrait, Damage }

/// <summary>The window of the bag, which holds three relics.</summary>
public partial class RelicWindow : FeatureWindow
{
    readonly RelicWindowMode mode;
    readonly Label headline = new() { Position = new(0, 4.9f), TextColour = Palette.Parchment, OutlineWidth = 0.09f, DrawOrder = 2 };
    /// <summary>
    /// Has no width until PlaceNotePaper gives it one.
    /// </summary>
    readonly Sprite notePaper = new("bag-note", 0, 3.25f) { Y = -1.3f, NineSliceBorder = 86, DrawOrder = 1 };
    readonly Label noteLabel = new() { TextColour = Palette.Ink, Align = Align.Left, LineHeight = 1.17f, DrawOrder = 1 };
    /// <summary>
    /// Filled by ArrangeSlots alone. A single large slot is not in it, so HighlightChoice and
    /// FlyAllIntoBag pass it by.
    /// </summary>
    readonly List<RelicSlot> slots = [];

    /// <summary>Without a `bagButton`, the window creates one.</summary>
    public RelicWindow(RelicWindowMode mode, FeatureButton? bagButton = null)
        : base(bagButton ?? FeatureButton.Bag(), new(0, mode is RelicWindowMode.Select or RelicWindowMode.Upgrade ? -0.8f : -1.4f))
    {
        this.mode = mode;
        Content.Add(new Sprite("bag-open", 20, 13) { Y = 1.15f });
        Content.Add(headline);
        Content.Add(notePaper).Add(noteLabel);
    }

    protected override Steps Run() => mode switch
    {
        RelicWindowMode.Found => ShowFoundRelic(),
        RelicWindowMode.Select => SelectRelic(),
        RelicWindowMode.Upgrade => UpgradeRelics(),
        RelicWindowMode.Portrait => ShowStatChanges(),
        _ => ShowDamage(),
    };

    // ---- texts and buttons

    void ShowHeadline(string text)
    {
        headline.Text = text;
        headline.ShrinkToFit(0.6f, 12.5f);
    }

    void ShowNote(string text)
    {
        noteLabel.Text = text.WithBoldNumbers();
        noteLabel.ShrinkToFit(0.56f, notePaper.Width - 1.5f, 2.75f);
        Start(VisualEffect.ChangeAlphaElastic(noteLabel, 0, 1, 0.2f));
    }

    /// <summary>
    /// The text keeps a margin of 0.75: a paper 11.5 wide puts the left edge of the label at -5.
    /// ShowNote takes off 1.5 for both sides.
    /// </summary>
    void PlaceNotePaper(bool isBesideRelic)
    {
        (notePaper.X, notePaper.Width) = isBesideRelic ? (2.15f, 11.5f) : (0, 15.6f);
        noteLabel.X = 0.75f - notePaper.Width / 2;
    }

    PriceButton[] AddButtons(params string[] texts)
    {
        var buttons = texts.Select(text => Content.Add(new PriceButton(text) { DrawOrder = 2 })).ToArray();
        // Centres the row under the paper: in the middle of the window, three buttons stand at
        // -5.1, 0 and 5.1, two at -2.55 and 2.55.
        for (var i = 0; i < buttons.Length; i++) buttons[i].Position = new(notePaper.X + (i - (buttons.Length - 1) / 2f) * 5.1f, -3.9f);
        return buttons;
    }

    /// <summary>
    /// Escape counts as OK here. The caller has to yield the coroutine, or the steps would run on
    /// without the press.
    /// </summary>
    Coroutine WaitForOk()
    {
        EscapeButton = AddButtons(Texts.Ok)[0];
        return WaitForButton();
    }

    // ---- slots

    RelicSlot AddLargeSlot(RelicData relic, string tagText = "") =>
        Content.Add(new RelicSlot(relic, tagText: tagText) { Position = new(-6, 1), UniformScale = 1.4f, DrawOrder = 3, IsEnabled = false });

    void ArrangeSlots(IEnumerable<RelicSlot> relicSlots)
    {
        slots.AddRange(relicSlots);
        Content.Add(new Sprite("cap-arrows", 1, 0.62f) { Position = new(7.4f, 0.58f), DrawOrder = 2 });
        for (var i = 0; i < slots.Count; i++)
        {
            var relicSlot = slots[i];
            // Centred as well: four slots stand at -4.5, -1.5, 1.5 and 4.5, three at -3, 0 and 3.
            var to = new Vector2((i - (slots.Count - 1) / 2f) * 3, 2.45f);
            relicSlot.DrawOrder = 2;
            // The found relic is already on show and glides to its place while it shrinks; new
            // slots are simply put there.
            if (relicSlot.Parent == Content)
            {
                Start(VisualEffect.StraightMoveElasticLocal(relicSlot, to, 0.2f));
                Start(VisualEffect.ChangeScaleElastic(relicSlot, relicSlot.Scale.X, 1.06f, 0.2f));
            }
            else
            {
                Content.Add(relicSlot);
                (relicSlot.Position, relicSlot.UniformScale) = (to, 1.06f);
            }
        }
    }

    /// <summary>
    /// Runs beside the main steps until a slot is selected, when HighlightChoice takes over the
    /// note. Remembering the last button keeps the note from fading in anew each frame; a focus on
    /// another button leaves the text as it is.
    /// </summary>
    Steps DescribeFocusedRelic()
    {
        IButton? describedButton = null;
        while (!slots.Any(relicSlot => relicSlot.IsSelected))
        {
            if (FocusedButton != describedButton && FocusedButton is RelicSlot relicSlot) ShowNote(relicSlot.Relic.Description);
            describedButton = FocusedButton;
            yield return Frame;
        }
    }

    void HighlightChoice(RelicSlot selected)
    {
        foreach (var relicSlot in slots) relicSlot.IsSelected = relicSlot == selected;
        ShowNote(selected.Relic.Description);
    }

    // ---- back into the bag

    Steps FlyIntoBag(RelicSlot relicSlot)
    {
        // Above the other slots, which it may cross on its way.
        relicSlot.DrawOrder = 20;
        Start(VisualEffect.ChangeScaleElastic(relicSlot, relicSlot.Scale.X, 0.25f, 0.12f));
        yield return Start(VisualEffect.DirectionalBulletMove(relicSlot, CorridorButton.IconPosition, 8));
        relicSlot.IsHidden = true;
        CorridorButton.PlayArrivalEffect();
    }

    Steps FlyAllIntoBag()
    {
        Coroutine? last = null;
        // Empty pockets have nothing to fly, and a dropped relic is hidden already.
        foreach (var relicSlot in slots.Where(p => p is { Box: not null, IsHidden: false }))
        {
            last = Start(FlyIntoBag(relicSlot));
            yield return Seconds(0.06);
        }
        // The flights overlap, each starting 0.06 seconds after the one before, and only the last
        // is waited for.
        yield return last;
    }
}
