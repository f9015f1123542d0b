namespace VellowMere;

/// <summary>The words under the portraits: what there is to do. Something else in this house wants to be read, too.</summary>
public class Caption : Node
{
    const string Mutter = "eri9234klnvkxjj", Scream = "kdajhfiuvubhhhhhfh";
    const float Width = 11.5f, Height = 1.3f, LineHeight = 0.62f, Slip = 0.14f;

    readonly Sprite ribbon = new("caption", Width, Height);
    readonly Label words = new("", LineHeight) { TextColour = Palette.Gold, OutlineWidth = 0.14f, LineHeight = 1.1f };
    readonly Node torn = new() { IsHidden = true };
    readonly List<Label> halves = [];

    public Caption()
    {
        Add(ribbon);
        Add(words);
        Add(torn);
        torn.Add(new Sprite("caption-torn", Width, 2.25f) { Position = new(0.1f, -0.05f, 0) });
        torn.Add(Half(1));
        torn.Add(Half(-1));
    }

    /// <summary>The upper half, 1, has slipped to the left, the lower one, -1, to the right. Each drags red behind it.</summary>
    Mask Half(int side)
    {
        var half = new Mask(Width, 1) { Y = side * 0.5f };
        foreach (var (slip, ink) in ((float, Colour)[])[(2 * Slip, Palette.Ember), (Slip, Palette.Parchment)])
            half.Add(new Label("", 0.84f) { Position = new(-side * slip, -side * 0.5f, 0), TextColour = ink });
        halves.AddRange(half.Children.OfType<Label>());
        return half;
    }

    string Text
    {
        set
        {
            torn.IsHidden = value is not (Mutter or Scream);
            ribbon.IsHidden = words.IsHidden = !torn.IsHidden;
            foreach (var half in halves) half.Text = value;
            words.Text = value;
            words.ShrinkToFit(LineHeight, Width - 2);
            ribbon.Height = MathF.Max(Height, words.TextSize.Y + 0.55f);
            ribbon.Y = words.Y = (Height - ribbon.Height) / 2;  // grows downwards
        }
    }

    public void Appear()
    {
        Start(Tell());
        Start(Effects.ChangeAlphaOfWhole(this, 0, 1, 0.1f));
    }

    Steps Tell()
    {
        if (Game.AllHaveFallen) yield return Start(CountSteps());
        if (Hint() is { } hint) yield return Start(Flicker(hint));
        Text = Texts.ChooseYourNextEnemy;
    }

    /// <summary>For who plays his first week: what to do at first, and when something new is there.</summary>
    static string? Hint()
    {
        if (Game.RecSv.RecordsStageComplete[0] != 0) return null;
        var levels = Game.AllLevels;
        if (levels == 0) return Texts.TouchThePortraitBelow;
        if (levels == 1) return Texts.PressTheRedButton;
        return levels == Thresholds.StartAllLvlStones || levels == Thresholds.StartAllLvlMedi || levels == Thresholds.StartAllLvlShop || levels == Thresholds.StartAllLvlRelic
            ? Texts.CheckOutNewMenu : null;
    }

    /// <summary>Ever faster, until the words are gone.</summary>
    Steps Flicker(string text)
    {
        foreach (var (seen, gone) in ((double, double)[])[(4, 0.1), (0.05, 0.05), (0.02, 0.01), (0.003, 0.002), (0.003, 0.002), (0.003, 0.002)])
        {
            Text = text;
            yield return Seconds(seen);
            Text = Mutter;
            yield return Seconds(gone);
        }
    }

    /// <summary>Near the end it cannot be stopped any more.</summary>
    Steps CountSteps()
    {
        var steps = StageOutcomes.GetStepsToTheEnd();
        Text = "";
        yield return Seconds(1);
        while (true)
        {
            foreach (var (text, seconds) in ((string, double)[])
                [(steps, 0.2), (Texts.ChooseYourNextEnemy, 0.2), (steps, 3), (Scream, 0.1), (Texts.ChooseYourNextEnemy, 0.2), (Mutter, 0.1), (steps, 1.5), (Texts.ChooseYourNextEnemy, 1)])
            {
                Text = text;
                yield return Seconds(seconds);
            }
        }
    }
}
