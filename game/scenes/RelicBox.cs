namespace VellowMere;

/// A relic in its case, with name, level and crack. Give it a press, and it can be chosen.
public class RelicBox : Sprite
{
    static readonly string[] pictures = ["diary", "ring", "watch", "coin", "devil", "dagger", "gauntlet", "ball", "candle"];
    static readonly Colour letters = Colour.Hex("#fff6dc");

    readonly Sprite crack = new("", 2.6f, 3) { Order = 3, Hidden = true };

    /// The tag hangs over the case: "New".
    public RelicBox(RelicData relic, int crack, string tag = "") : this()
    {
        Children.Add(new Sprite("relic-" + pictures[(int)relic.Kind], 1.7f, 1.7f) { Place = new(0, 0.1f, 0), Order = 1 });
        Children.Add(this.crack);
        Children.Add(new Label($"{relic.Level}", 0.5f) { Place = new(0.85f, 0.95f, 0), Font = Font.Numbers, Ink = letters, Outline = 0.18f, Order = 4 });
        Children.Add(new Label(relic.Name, 0.42f) { Place = new(0, -1.02f, 0), Ink = letters, Outline = 0.18f, Order = 4 });
        if (tag != "") Children.Add(new Sprite("relic-tag", 2.25f, 0.75f) { Place = new(0, 1.65f, 0), Order = 5, Children = { new Label(tag, 0.4f) { Ink = letters, Order = 1 } } });
        DrawCrack(crack);
    }

    /// An empty case that says why.
    public RelicBox(string text) : this() => Children.Add(new Label(text, 0.6f) { Ink = letters, Order = 4 });

    RelicBox() : base("relic-velvet", 2.6f, 3)
    {
        Area = new(2.6f, 3);
        Children.Add(new Sprite("relic-box", 2.6f, 3) { Order = 2 });
    }

    /// 0 whole, 3 about to break.
    public void DrawCrack(int stage)
    {
        crack.Hidden = stage == 0;
        crack.Picture = $"relic-crack-{stage}";
    }
}
