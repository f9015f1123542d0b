using System.Globalization;

namespace VellowMere;

/// Slides in from the left at the second hit of a chain, counts up, blinks with the total and leaves to the right.
public class ComboIndi : Sprite
{
    const float Offside = 10, Rate = 0.1f;

    readonly Label hits = new("", 1.7f) { Font = Font.Numbers, Ink = Palette.Gold, Outline = 0.1f, Align = Align.Right, Place = new(0.05f, 0.45f, 0) };
    readonly Label times = new("\u00d7", 0.8f) { Font = Font.Numbers, Place = new(0.5f, 0.35f, 0) };
    readonly Label multi = new("", 0.95f) { Font = Font.Numbers, Align = Align.Left, Place = new(0.95f, 0.35f, 0) };
    readonly Label total = new("", 0.62f) { Y = -0.85f };
    float home;
    bool shown;
    Routine? leaving;

    Grid Grid => field ??= World.Find<Grid>()!;

    public ComboIndi() : base("combo", 8, 3.3f)
    {
        (Layer, Order) = (Engine.Layer.Blocks, 25);
        foreach (var label in (Label[])[hits, times, multi, total])
        {
            label.Order = 1;
            Add(label);
        }
    }

    protected override void Begin()
    {
        home = X;
        Fade(0);
    }

    /// After each hit of a chain. The first one leaves the last chain's total alone, which may still be seen.
    public void Count()
    {
        if (Grid.Combo < 2) return;
        total.Text = Texts.TotalDamage2(Grid.TotalDamage);
        multi.Text = Multiplier;
        hits.Text = $"{Grid.Combo}";
        if (shown)
        {
            Start(Effects.TextShrink(hits, 2, Rate));
            return;
        }
        shown = true;
        Grid.Guideline.StopGlowing();
        leaving?.Stop();
        Start(SlideIn());
    }

    /// The end of a chain: stuns the portrait if the chain was long enough, within the call.
    public void EliminateComboIndi()
    {
        if (!shown) return;
        shown = false;
        if (Grid.Combo >= Grid.ComboEndurance) Grid.Christina.StunOn();
        leaving = Start(BlinkAndLeave());
    }

    string Multiplier => Grid.ComboMulti.ToString("G7", CultureInfo.InvariantCulture);

    Steps SlideIn()
    {
        X = home - Offside;
        for (var seen = 0f; seen < 0.99f;)
        {
            X += (home - X) * Rate;
            seen += (1 - seen) * Rate;
            Fade(seen);
            yield return Step;
        }
    }

    /// It blinks for as long as it takes to slide in, so that also the shortest chain's total comes to stand in its place.
    Steps BlinkAndLeave()
    {
        var (factor, damage) = (Multiplier, Grid.TotalDamage);
        for (var i = 0; i < 8; i++)
        {
            multi.Text = $"<color=white>{factor}</color>";
            total.Text = Texts.TotalDamage(damage);
            yield return Seconds(0.05);
            multi.Text = $"<color=red>{factor}</color>";
            total.Text = Texts.TotalDamage2(damage);
            yield return Seconds(0.05);
        }
        for (var seen = 1f; seen > 0.01f;)
        {
            X += (home + Offside - X) * Rate;
            seen -= seen * Rate;
            Fade(seen);
            yield return Step;
        }
        Fade(0);
        Grid.Guideline.StartGlowing();
    }

    void Fade(float seen)
    {
        Alpha = 0.8f * seen;
        foreach (var label in Children.OfType<Label>()) label.Alpha = seen;
    }
}
