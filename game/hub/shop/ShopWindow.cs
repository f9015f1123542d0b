namespace VellowMere;

/// <summary>A pedlar's cabinet with a pair of scales. While a show is to be had, the lantern burns and is worth what lies in the other pan.</summary>
public class ShopWindow : FeatureWindow
{
    /// <summary>Out of reach.</summary>
    const float Raised = 14;

    readonly Scales scales = new($"{Shop.MinAddRedFragInShopManager()}") { Y = 3.05f };
    readonly Node show = new() { Children = { new Sprite("glow-candle", 9, 9) { Position = new(-2.4f, 1.1f, 0) }, new HareShow { Position = new(-6.35f, 0.74f, 0) } } };
    readonly PriceButton watch = new("") { Position = new(-2.55f, -4.5f, 0) }, back = new(Texts.Back) { Position = new(2.65f, -4.5f, 0) };
    Coroutine? swing;

    public ShopWindow(FeatureButton button) : base(button, new(0, -1))
    {
        Board.Add(new Sprite("shop-cabinet", 20, 13) { Y = 0.4f });
        Board.Add(new Label(Texts.Shop) { Position = new(0, 5.32f, 0), TextColour = Palette.Gold }).ShrinkToFit(0.7f, 5);
        Board.AddAll(show, scales, watch, back);
        Back = back;
        watch.Offered = Shop.TimeLeft() <= TimeSpan.Zero;
        scales.Lean(watch.Offered ? 0 : Raised);
        ShowOffer();
    }

    protected override bool CoversButton => true;

    protected override Steps Play()
    {
        Start(CountDown());
        while (true)
        {
            yield return Choose();
            if (Chosen == back) break;
            yield return Start(Ask());
        }
    }

    /// <summary>On the player's clock, also while the menu is open.</summary>
    Steps CountDown()
    {
        while (true)
        {
            yield return RealSeconds(1);
            ShowOffer();
        }
    }

    void ShowOffer()
    {
        var left = Shop.TimeLeft();
        var offered = left <= TimeSpan.Zero;
        watch.Text = offered ? Markup.StripTags(Texts.WatchingAVideoAd2) : $"{left:mm\\:ss}".StrongNumbers();
        scales.Lit = offered;
        show.IsHidden = !offered;
        if (offered != watch.Offered) Restart(ref swing, scales.SwingTo(offered ? 0 : Raised));
        watch.Offered = offered;
    }

    Steps Ask()
    {
        var question = World.Add(new MsgBox(Texts.YouCanHaveRed(Shop.MinAddRedFragInShopManager()), Texts.NoThanks, Markup.StripTags(Texts.WatchingAVideoAd), escape: 0) { Veiled = true });
        var earned = 0;
        yield return Start(Interlude.Offer(question, () => earned = Shop.GrantAdReward()));
        if (earned > 0) yield return Start(PayOut(earned));
    }

    /// <summary>Out of the pan and into the wallet.</summary>
    Steps PayOut(int earned)
    {
        Manor.Red.StartUp(unseen: earned);
        scales.Heap.Alpha = 0;
        for (var i = 0; i < 6; i++)
        {
            var flying = Add(new Sprite("fragment-red", 0.8f, 0.8f) { DrawOrder = 20 });
            flying.WorldPosition = scales.Heap.WorldPosition;
            Start(Manor.Red.Take(flying));
            yield return Seconds(0.1);
        }
        ShowOffer();
        yield return Seconds(0.5);
        Start(Effects.ChangeAlphaElastic(scales.Heap, 0, 1, 0.1f));
    }
}
