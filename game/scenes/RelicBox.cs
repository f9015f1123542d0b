namespace VellowMere;

/// A relic in its case, with name, level and crack; an empty case says so. Give it a press, and it can be chosen.
public class RelicBox : Node
{
    const float Width = 2.6f, Height = 3;
    static readonly string[] pictures = ["diary", "ring", "watch", "coin", "devil", "dagger", "gauntlet", "ball", "candle"];

    readonly Sprite crack = new("", Width, Height) { Order = 2 };

    /// The tag hangs over the case: "New".
    public RelicBox(RelicData relic, string tag = "")
    {
        Area = new(Width, Height);
        Add(new Sprite("relic-velvet", Width, Height));
        Add(new Sprite("relic-box", Width, Height) { Order = 3 });
        if (relic.Kind < 0) Add(new Label(Texts.NoRelic, 0.5f) { Order = 4 });
        else
        {
            Add(new Sprite("relic-" + pictures[(int)relic.Kind], 1.7f, 1.7f) { Y = 0.16f, Order = 1 });
            Add(crack);
            DrawCrack(relic.Slot < 0 ? 0 : GameManager.Current.RelSv.Inven[relic.Slot][1]);
            Add(new Label(relic.Name) { Place = new(0, -1.02f, 0), Ink = Palette.Gold, LinePitch = 0.9f, Order = 4 }).Fit(0.38f, 2.25f, 0.57f);
            Add(new Label($"{relic.Level}", 0.5f) { Place = new(0.85f, 0.95f, 0), Font = Font.Numbers, Ink = Palette.Parchment, Outline = 0.16f, Order = 4 });
        }
        if (tag != "")
            Add(new Sprite("relic-tag", 2.25f, 0.75f) { Place = new(0, 1.65f, 0), Order = 5 })
                .Add(new Label(tag, 0.36f) { Y = 0.07f, Ink = Palette.Parchment, Order = 1 });
    }

    /// 0 whole, 3 about to break.
    public void DrawCrack(int stage)
    {
        crack.Hidden = stage == 0;
        crack.Picture = $"relic-crack-{stage}";
    }
}
