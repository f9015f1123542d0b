/*
 * Shows whether a magic lantern show is on offer and pays out its reward. UpdateOffer turns the
 * remaining time from Shop into button text, light and beam angle; it runs at opening, every
 * second and after a reward. Run waits for buttons meanwhile and leads a click on the watch button
 * through OfferMagicLantern to FlyRewardToWallet. The button's IsEnabled also serves as memory of
 * the state shown last.
 */
namespace VellowMere;

/// <summary>The shop, which offers red fragments for a magic lantern show every few minutes.</summary>
public class ShopWindow : FeatureWindow
{
    const float NoOfferAngle = 14;

    readonly ShopScales scales = new($"{Shop.MinAddRedFragInShopManager()}") { Y = 3.05f };
    readonly Node lanternLight = new()
    {
        Children =
        {
            new Sprite("glow-candle", 9, 9) { Position = new(-2.4f, 1.1f) },
            new HareShadow { Position = new(-6.35f, 0.74f) },
        },
    };
    readonly PriceButton watchButton = new("") { Position = new(-2.55f, -4.5f) };
    readonly PriceButton backButton = new(Texts.Back) { Position = new(2.65f, -4.5f) };
    Coroutine? swingRoutine;

    public ShopWindow(FeatureButton button) : base(button, new(0, -1))
    {
        Content.Add(new Sprite("shop-cabinet", 20, 13) { Y = 0.4f });
        Content.Add(new Label(Texts.Shop) { Position = new(0, 5.32f), TextColour = Palette.Gold }).ShrinkToFit(0.7f, 5);
        Content.AddAll(lanternLight, scales, watchButton, backButton);
        EscapeButton = backButton;
        // Button and beam get their state before UpdateOffer runs, so it sees no change and the
        // window opens with the scales at rest instead of swinging.
        watchButton.IsEnabled = Shop.GetTimeToNextOffer() <= TimeSpan.Zero;
        scales.SetAngle(watchButton.IsEnabled ? 0 : NoOfferAngle);
        UpdateOffer();
    }

    protected override bool CoversButton => true;

    protected override Steps Run()
    {
        Start(UpdateEverySecond());
        while (true)
        {
            yield return WaitForButton();
            if (PressedButton == backButton) break;
            yield return Start(OfferMagicLantern());
        }
    }

    Steps UpdateEverySecond()
    {
        while (true)
        {
            yield return RealSeconds(1);
            UpdateOffer();
        }
    }

    void UpdateOffer()
    {
        var left = Shop.GetTimeToNextOffer();
        var isOffered = left <= TimeSpan.Zero;
        // The format cuts off fractions: with 0.4 seconds left the button reads 00:00 and is still
        // disabled.
        watchButton.Text = isOffered ? Markup.StripTags(Texts.WatchingAVideoAd2) : $"{left:mm\\:ss}".WithBoldNumbers();
        scales.IsLanternLit = isOffered;
        lanternLight.IsHidden = !isOffered;
        // Compares with the state of the previous call, so it must come before IsEnabled is set.
        // Without this check the swing would restart every second.
        if (isOffered != watchButton.IsEnabled) Restart(ref swingRoutine, scales.SwingTo(isOffered ? 0 : NoOfferAngle));
        watchButton.IsEnabled = isOffered;
    }

    Steps OfferMagicLantern()
    {
        var offer = Texts.YouCanHaveRed(Shop.MinAddRedFragInShopManager());
        var yes = Markup.StripTags(Texts.WatchingAVideoAd);
        var question = World.Add(new MsgBox(offer, Texts.NoThanks, yes, escapeAnswer: 0) { ShowsBackdrop = true });
        // Stays 0 unless the callback grants the reward, and then no fragments fly.
        var earned = 0;
        yield return Start(MagicLanternShow.OfferReward(question, () => earned = Shop.GrantAdReward()));
        if (earned > 0) yield return Start(FlyRewardToWallet(earned));
    }

    /// <summary>Animates fragments flying into the wallet. The balance was raised before.</summary>
    Steps FlyRewardToWallet(int reward)
    {
        Manor.RedWallet.StartUp(amountToCountUp: reward);
        scales.FragmentHeap.Alpha = 0;
        // Six sprites stand for any reward; the wallet gets the real amount above. The flights are
        // not awaited, so they overlap, 0.1 seconds apart.
        for (var i = 0; i < 6; i++)
        {
            var flying = Add(new Sprite("fragment-red", 0.8f, 0.8f) { DrawOrder = 20 });
            flying.WorldPosition = scales.FragmentHeap.WorldPosition;
            Start(Manor.RedWallet.AnimateIncomingFragment(flying));
            yield return Seconds(0.1);
        }
        // The reward restarted the countdown, so this puts out the lantern without waiting for the
        // next tick.
        UpdateOffer();
        yield return Seconds(0.5);
        Start(VisualEffect.ChangeAlphaElastic(scales.FragmentHeap, 0, 1, 0.1f));
    }
}
