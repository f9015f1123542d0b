namespace VellowMere;

/// <summary>A button of a feature window, with or without a price. What the wallet does not cover cannot be pressed and shows an empty fragment of their colour.</summary>
public class PriceButton : Choice
{
    const float Width = 4.6f, Height = 1.65f;

    readonly Sprite light = new("glow-candle", 8.4f, 4.4f) { Alpha = 0, DrawOrder = -1 };
    readonly Sprite plate = new("button-price", Width, Height), fragment = new("", 0.56f, 0.56f) { DrawOrder = 1 };
    readonly Sprite enter = new("cap-enter", 0.62f, 0.52f) { Position = new(2.05f, -0.79f, 0), DrawOrder = 2 };
    readonly Sprite escape = new("cap-esc", 0.75f, 0.52f) { Position = new(2.05f, -0.79f, 0), DrawOrder = 2 };
    readonly Label word = new() { DrawOrder = 1, LineHeight = 0.95f }, amount = new("", 0.56f) { Font = Font.Numbers, DrawOrder = 1 };
    Coroutine? breathing;

    public PriceButton(string text) : base(Width, Height)
    {
        AddAll(light, plate, word, fragment, amount, enter, escape);
        Text = text;
    }

    public string Text { get => word.Text; set { word.Text = value; Paint(); } }
    /// <summary>In red fragments, or in blue ones; null: it costs nothing.</summary>
    public int? Price { get; set { field = value; Paint(); } }
    public bool Blue { get; set { field = value; Paint(); } }

    static LocalSaveMoney Money => Game.MonSv;
    bool Covered => Price is not { } price || (Blue ? Money.BlueFrag : Money.RedFrag) >= price;
    public override bool IsOffered => Offered && Covered;

    /// <summary>Takes the price out of the wallet; it is saved with what it was for. False: it is not covered, and nothing has happened.</summary>
    public bool Pay()
    {
        if (!Covered) return false;
        if (Blue) Wallet.ChangeBlueFragNum(-(Price ?? 0));
        else Wallet.ChangeRedFragNum(-(Price ?? 0));
        return true;
    }

    /// <summary>Twice, for the player who may not have seen that there is something to be had.</summary>
    public Steps Blink()
    {
        for (var i = 0; i < 3; i++) yield return Start(Effects.ChangeAlphaElastic(word, i % 2, 1 - i % 2, 0.25f));
    }

    protected internal override void Paint()
    {
        if (!IsOffered || !IsMarked)
        {
            breathing?.Stop();
            light.Alpha = 0;
        }
        else if (breathing is not { IsRunning: true }) breathing = Start(Breathe());
        plate.Picture = !IsOffered ? "button-price-off" : IsMarked ? "button-price-chosen" : "button-price";
        word.TextColour = amount.TextColour = !IsOffered ? Palette.Straw : IsMarked ? Palette.Parchment : Palette.Gold;
        word.Y = Price == null ? 0 : 0.3f;
        word.ShrinkToFit(0.58f, Width - 1.2f, Price == null ? 1.2f : 0.7f);
        fragment.IsHidden = amount.IsHidden = Price == null;
        amount.Text = $"{Price}";
        fragment.Picture = !Covered ? "fragment-missing" : Blue ? "fragment-blue" : "fragment-red";
        fragment.Tint = Covered ? Colour.White : Blue ? Palette.Frost : Palette.Garnet;
        var half = (0.56f + 0.1f + amount.TextSize.X) / 2;
        fragment.Position = new(0.28f - half, -0.4f, 0);
        amount.Position = new(half - amount.TextSize.X / 2, -0.4f, 0);
        enter.IsHidden = !IsOffered || !IsMarked;
        escape.IsHidden = !enter.IsHidden || !IsOffered || FindAncestor<Window>()?.Back != this;
    }

    Steps Breathe()
    {
        for (var time = 0f; ; time += (float)World.StepTime)
        {
            light.Alpha = 0.65f - 0.35f * FastMath.Cos(time * 3);
            yield return Step;
        }
    }
}
