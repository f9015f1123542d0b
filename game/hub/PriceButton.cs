/*
 * Shows a text and, if set, a price, and derives its whole look in UpdateLook from the text,
 * price, currency, focus and the balance in the wallet. The property setters call that method
 * themselves, but a changed balance does not, so FeatureWindow calls it before it waits for a
 * button. A press just reports the button to the window; the money is taken when a caller runs
 * TryPay.
 */
namespace VellowMere;

/// <summary>A text button in a <see cref="FeatureWindow"/>, with an optional price. Cannot be pressed without enough fragments.</summary>
public class PriceButton : FeatureWindowButton
{
    const float Width = 4.6f, Height = 1.65f;

    readonly Sprite glow = new("glow-candle", 8.4f, 4.4f) { Alpha = 0, DrawOrder = -1 };
    readonly Sprite plate = new("button-price", Width, Height), fragmentIcon = new("", 0.56f, 0.56f) { DrawOrder = 1 };
    readonly Sprite enterKeyCap = new("cap-enter", 0.62f, 0.52f) { Position = new(2.05f, -0.79f), DrawOrder = 2 };
    readonly Sprite escapeKeyCap = new("cap-esc", 0.75f, 0.52f) { Position = new(2.05f, -0.79f), DrawOrder = 2 };
    readonly Label textLabel = new() { DrawOrder = 1, LineHeight = 0.95f };
    readonly Label priceLabel = new("", 0.56f) { Font = Font.Numbers, DrawOrder = 1 };
    Coroutine? glowRoutine;

    public PriceButton(string text) : base(Width, Height)
    {
        AddAll(glow, plate, textLabel, fragmentIcon, priceLabel, enterKeyCap, escapeKeyCap);
        Text = text;
    }

    public string Text { get => textLabel.Text; set { textLabel.Text = value; UpdateLook(); } }
    /// <summary>Price in fragments; null: no price.</summary>
    public int? Price { get; set { field = value; UpdateLook(); } }
    public bool CostsBlueFragments { get; set { field = value; UpdateLook(); } }

    static LocalSaveMoney Money => Game.MonSv;
    /// <summary>
    /// A button without a price counts as affordable, and a balance equal to the price is enough.
    /// </summary>
    bool CanAfford => Price is not { } price || (CostsBlueFragments ? Money.BlueFrag : Money.RedFrag) >= price;
    public override bool CanBePressed => IsEnabled && CanAfford;

    /// <summary>Takes the price from the wallet, without saving. Returns false if the player has too few fragments.</summary>
    public bool TryPay()
    {
        // Tests the balance at the moment of payment, as it may differ from that at the press.
        // IsEnabled plays no part here. Without a price this takes 0 and returns true.
        if (!CanAfford) return false;
        if (CostsBlueFragments) Wallet.ChangeBlueFragNum(-(Price ?? 0));
        else Wallet.ChangeRedFragNum(-(Price ?? 0));
        return true;
    }

    /// <summary>Lets the text blink to draw attention.</summary>
    public Steps BlinkText()
    {
        // Alpha runs 0 to 1, 1 to 0, 0 to 1. The number of passes must stay odd, or the text would
        // end invisible.
        for (var i = 0; i < 3; i++) yield return Start(VisualEffect.ChangeAlphaElastic(textLabel, i % 2, 1 - i % 2, 0.25f));
    }

    protected internal override void UpdateLook()
    {
        if (!CanBePressed || !IsFocused)
        {
            glowRoutine?.Stop();
            glow.Alpha = 0;
        }
        else if (glowRoutine is not { IsRunning: true }) glowRoutine = Start(PulseGlow());
        (plate.Picture, textLabel.TextColour) =
            !CanBePressed ? ("button-price-off", Palette.Straw)
            : IsFocused ? ("button-price-chosen", Palette.Parchment)
            : ("button-price", Palette.Gold);
        priceLabel.TextColour = textLabel.TextColour;
        textLabel.Y = Price == null ? 0 : 0.3f;
        textLabel.ShrinkToFit(0.58f, Width - 1.2f, Price == null ? 1.2f : 0.7f);
        fragmentIcon.IsHidden = priceLabel.IsHidden = Price == null;
        // Gives an empty text without a price. Must be set before the width is measured below.
        priceLabel.Text = $"{Price}";
        (fragmentIcon.Picture, fragmentIcon.Tint) = (CanAfford, CostsBlueFragments) switch
        {
            (true, true) => ("fragment-blue", Colour.White),
            (true, false) => ("fragment-red", Colour.White),
            (false, true) => ("fragment-missing", Palette.Frost),
            (false, false) => ("fragment-missing", Palette.Garnet),
        };
        // Centres icon, gap and number as one group. With a number 1 wide, half is 0.83: the
        // icon's centre is at -0.55, the number's at 0.33, and the group reaches from -0.83 to
        // 0.83.
        var half = (0.56f + 0.1f + priceLabel.TextSize.X) / 2;
        fragmentIcon.Position = new(0.28f - half, -0.4f);
        priceLabel.Position = new(half - priceLabel.TextSize.X / 2, -0.4f);
        enterKeyCap.IsHidden = !CanBePressed || !IsFocused;
        // Both key caps share one place, so Enter goes first. Escape appears on a button that can
        // be pressed, isn't focused and is the window's EscapeButton.
        escapeKeyCap.IsHidden = !enterKeyCap.IsHidden || !CanBePressed || FindAncestor<Window>()?.EscapeButton != this;
    }

    Steps PulseGlow()
    {
        for (var time = 0f; ; time += (float)World.StepTime)
        {
            // Starts at its minimum of 0.3 and swings up to 1, so the glow begins softly.
            glow.Alpha = 0.65f - 0.35f * FastMath.Cos(time * 3);
            yield return Step;
        }
    }
}
