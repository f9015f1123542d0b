/*
 * Shows one changing text in one of two looks: a plain ribbon, or a torn one whose halves are
 * shifted against each other. FadeIn starts ShowTexts, which picks the sequence of texts, and each
 * of them goes through the Text setter. The setter chooses the look from the value alone, so the
 * sequences only have to assign strings and wait.
 */
namespace VellowMere;

/// <summary>The text in the corridor: a hint, or "Choose your next enemy". Random letters flicker in between.</summary>
public class CorridorCaption : Node
{
    /// <summary>
    /// These are switches as well as texts: the Text setter tears the ribbon for exactly these two
    /// values. A further one has to be added to its test.
    /// </summary>
    const string GlitchText = "eri9234klnvkxjj", LongGlitchText = "kdajhfiuvubhhhhhfh";
    const float Width = 11.5f, Height = 1.3f, FontSize = 0.62f, TornTextShift = 0.14f;

    readonly Sprite background = new("caption", Width, Height);
    readonly Label label = new("", FontSize) { TextColour = Palette.Gold, OutlineWidth = 0.14f, LineHeight = 1.1f };
    readonly Node tornBackground = new() { IsHidden = true };
    readonly List<Label> tornLabels = [];

    public CorridorCaption()
    {
        Add(background);
        Add(label);
        Add(tornBackground);
        tornBackground.Add(new Sprite("caption-torn", Width, 2.25f) { Position = new(0.1f, -0.05f) });
        tornBackground.Add(CreateTornHalf(1));
        tornBackground.Add(CreateTornHalf(-1));
    }

    /// <summary>Creates the upper (1) or lower (-1) half of the random letters, shifted sideways.</summary>
    Mask CreateTornHalf(int side)
    {
        // The label's offset cancels that of its mask, so both halves hold the same line at height
        // 0 and each mask cuts out its own part. The ember copy is shifted by 0.28, the parchment
        // one by 0.14.
        var half = new Mask(Width, 1) { Y = side * 0.5f };
        foreach (var (slip, ink) in ((float, Colour)[])[(2 * TornTextShift, Palette.Ember), (TornTextShift, Palette.Parchment)])
            half.Add(new Label("", 0.84f) { Position = new(-side * slip, -side * 0.5f), TextColour = ink });
        tornLabels.AddRange(half.Children.OfType<Label>());
        return half;
    }

    string Text
    {
        set
        {
            tornBackground.IsHidden = value is not (GlitchText or LongGlitchText);
            background.IsHidden = label.IsHidden = !tornBackground.IsHidden;
            foreach (var half in tornLabels) half.Text = value;
            label.Text = value;
            // Comes before the height is taken, which depends on the final text size.
            label.ShrinkToFit(FontSize, Width - 2);
            // A text 1.35 high gives a height of 1.9 and a Y of -0.3, so the upper edge is at
            // 0.65, as with the usual 1.3.
            background.Height = MathF.Max(Height, label.TextSize.Y + 0.55f);
            background.Y = label.Y = (Height - background.Height) / 2;  // the upper edge stays
        }
    }

    public void FadeIn()
    {
        Start(ShowTexts());
        Start(VisualEffect.ChangeSubtreeAlpha(this, 0, 1, 0.1f));
    }

    Steps ShowTexts()
    {
        // Never returns once all have fallen, so the hint and the last text are for the time
        // before.
        if (Game.AllPortraitsHaveFallen) yield return Start(ShowBattlesLeft());
        if (GetHint() is { } hint) yield return Start(FlickerHint(hint));
        Text = Texts.ChooseYourNextEnemy;
    }

    /// <summary>Returns a hint for the first run; null: none.</summary>
    static string? GetHint()
    {
        if (Game.RecSv.RecordsStageComplete[0] != 0) return null;
        var levels = Game.TotalLevel;
        if (levels == 0) return Texts.TouchThePortraitBelow;
        if (levels == 1) return Texts.PressTheRedButton;
        int[] unlocking = [Thresholds.StartAllLvlStones, Thresholds.StartAllLvlMedi, Thresholds.StartAllLvlShop, Thresholds.StartAllLvlRelic];
        // Equality, not "at least": outside demo mode the hint comes at 6, 8, 9 and 10, but not at
        // 7.
        return unlocking.Contains(levels) ? Texts.CheckOutNewMenu : null;
    }

    /// <summary>Alternates between the hint and random letters, faster and faster.</summary>
    Steps FlickerHint(string text)
    {
        (double, double)[] flickers = [(4, 0.1), (0.05, 0.05), (0.02, 0.01), (0.003, 0.002), (0.003, 0.002), (0.003, 0.002)];
        foreach (var (seen, gone) in flickers)
        {
            Text = text;
            yield return Seconds(seen);
            // The last round ends on this too, so the caller has to set the next text.
            Text = GlitchText;
            yield return Seconds(gone);
        }
    }

    /// <summary>Shows how many victories the run still needs, in turn with other texts. Never ends.</summary>
    Steps ShowBattlesLeft()
    {
        var steps = StageOutcomes.GetStepsToTheEnd();
        // Leaves the plain ribbon empty for a second.
        Text = "";
        yield return Seconds(1);
        while (true)
        {
            (string, double)[] texts =
            [
                (steps, 0.2),
                (Texts.ChooseYourNextEnemy, 0.2),
                (steps, 3),
                (LongGlitchText, 0.1),
                (Texts.ChooseYourNextEnemy, 0.2),
                (GlitchText, 0.1),
                (steps, 1.5),
                (Texts.ChooseYourNextEnemy, 1),
            ];
            // One round takes 6.3 seconds, 4.7 of them for the steps. The waits are what hands
            // control back in this endless loop.
            foreach (var (text, seconds) in texts)
            {
                Text = text;
                yield return Seconds(seconds);
            }
        }
    }
}
