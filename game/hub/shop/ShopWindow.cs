namespace VellowMere;

/// <summary>The shop: a pair of scales with a magic lantern on one side and red fragments on the other. It shows an offer, or the time until the next one.</summary>
public class ShopWindow : FeatureWindow
{
    /// <summary>Angle of the scales while there is no offer: the fragments hang out of reach.</summary>
    const float NoOfferAngle = 14;

    readonly ShopScales scales = new($"{Shop.MinAddRedFragInShopManager()}") { Y = 3.05f };
    readonly Node lanternLight = new() { Children = { new Sprite("glow-candle", 9, 9) { Position = new(-2.4f, 1.1f, 0) }, new HareShadow { Position = new(-6.35f, 0.74f, 0) } } };
    readonly PriceButton watchButton = new("") { Position = new(-2.55f, -4.5f, 0) }, backButton = new(Texts.Back) { Position = new(2.65f, -4.5f, 0) };
    Coroutine? swingRoutine;

    public ShopWindow(FeatureButton button) : base(button, new(0, -1))
    {
        Content.Add(new Sprite("shop-cabinet", 20, 13) { Y = 0.4f });
        Content.Add(new Label(Texts.Shop) { Position = new(0, 5.32f, 0), TextColour = Palette.Gold }).ShrinkToFit(0.7f, 5);
        Content.AddAll(lanternLight, scales, watchButton, backButton);
        EscapeButton = backButton;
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

    /// <summary>Updates the offer and its countdown, also while the menu is open.</summary>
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
        var offered = left <= TimeSpan.Zero;
        watchButton.Text = offered ? Markup.StripTags(Texts.WatchingAVideoAd2) : $"{left:mm\\:ss}".WithBoldNumbers();
        scales.IsLanternLit = offered;
        lanternLight.IsHidden = !offered;
        if (offered != watchButton.IsEnabled) Restart(ref swingRoutine, scales.SwingTo(offered ? 0 : NoOfferAngle));
        watchButton.IsEnabled = offered;
    }

    Steps OfferMagicLantern()
    {
        var question = World.Add(new MsgBox(Texts.YouCanHaveRed(Shop.MinAddRedFragInShopManager()), Texts.NoThanks, Markup.StripTags(Texts.WatchingAVideoAd), escape: 0) { ShowsBackdrop = true });
        var earned = 0;
        yield return Start(MagicLanternShow.OfferReward(question, () => earned = Shop.GrantAdReward()));
        if (earned > 0) yield return Start(FlyRewardToWallet(earned));
    }

    /// <summary>Lets the reward fly into the wallet, which already contains it.</summary>
    Steps FlyRewardToWallet(int reward)
    {
        Manor.RedWallet.StartUp(amountToCountUp: reward);
        scales.FragmentHeap.Alpha = 0;
        for (var i = 0; i < 6; i++)
        {
            var flying = Add(new Sprite("fragment-red", 0.8f, 0.8f) { DrawOrder = 20 });
            flying.WorldPosition = scales.FragmentHeap.WorldPosition;
            Start(Manor.RedWallet.AnimateIncomingFragment(flying));
            yield return Seconds(0.1);
        }
        UpdateOffer();
        yield return Seconds(0.5);
        Start(VisualEffect.ChangeAlphaElastic(scales.FragmentHeap, 0, 1, 0.1f));
    }
}
