namespace VellowMere;

/// <summary>The relic taken into this battle, beside the board.</summary>
public class RelicBox : Node
{
    const float Width = 2.6f, Height = 3;

    protected override void Created()
    {
        Add(new Sprite("relic-velvet", Width, Height));
        var relic = GameManager.Current.RelicForNxtPuz;
        if (relic.Kind < 0) Add(new Label(Texts.NoRelic, 0.5f) { Order = 1 });
        else
        {
            Add(new Sprite($"relic-{PictureOf(relic.Kind)}", 1.7f, 1.7f) { Order = 1 });
            var crack = GameManager.Current.RelSv.Inven[relic.Slot][1];
            if (crack > 0) Add(new Sprite($"relic-crack-{crack}", Width, Height) { Order = 2 });
            Add(new Label(relic.Name, 0.36f) { Place = new(0, -1.02f, 0), Ink = Colour.Hex("#f0d48a"), Outline = 0.16f, Order = 4 });
            Add(new Label($"{relic.Level}", 0.5f) { Place = new(0.85f, 0.95f, 0), Font = Font.Numbers, Ink = Colour.Hex("#fff6dc"), Outline = 0.16f, Order = 4 });
        }
        Add(new Sprite("relic-box", Width, Height) { Order = 3 });
    }

    public static string PictureOf(RelicKind kind) => kind switch
    {
        RelicKind.DUSTY_DIARY => "diary",
        RelicKind.RED_RING => "ring",
        RelicKind.OLD_WATCH => "watch",
        RelicKind.LUCKY_COIN => "coin",
        RelicKind.DEVIL_STATUE => "devil",
        RelicKind.BROKEN_DAGGER => "dagger",
        RelicKind.GAUNTLET => "gauntlet",
        RelicKind.GLASS_BALL => "ball",
        _ => "candle",
    };
}
