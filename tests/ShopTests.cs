/*
 * Checks the shop's offer of fragments for watching a show, and the five-minute wait between
 * offers. The game clock is a fixed date plus the world's played time, so playing the world also
 * runs down the wait. One test calls the countdown directly; the other drives the shop by keys,
 * one key per played second.
 */
namespace VellowMere;

public class ShopTests
{
    static readonly DateTime now = new(2026, 3, 1, 20, 0, 0);

    readonly World world = new(1);
    readonly GameManager game;

    public ShopTests() => game = world.PersistentScene.Add(new GameManager(new() { GetSystemTime = () => now.AddSeconds(world.RealTime) }));

    void OpenShop()
    {
        game.ProSv.PortNameLvl = [5, 2, 2];
        world.ShowFeatureButton(FeatureButton.Shop()).Press();
        world.Play(1);
    }

    void Press(params Key[] keys)
    {
        foreach (var key in keys) world.Play(1, new(PressedKeys: [key]));
    }

    /// <summary>
    /// The last case puts the last show 1000 days in the future, and the wait is still capped at
    /// 300 s.
    /// </summary>
    [Theory]
    [InlineData(0, 300)]
    [InlineData(299, 1)]
    [InlineData(300, 0)]
    [InlineData(-86_400_000, 300)]
    public void The_shop_offers_a_magic_lantern_show_every_five_minutes(double secondsSinceLastShow, double secondsLeft)
    {
        game.ShoSv.ShopAdTime = now.AddSeconds(-secondsSinceLastShow);
        Assert.Equal(secondsLeft, Shop.GetTimeToNextOffer().TotalSeconds);
        world.Play(secondsLeft, frameTime: 0.5);
        Assert.Equal(0, Shop.GetTimeToNextOffer().TotalSeconds);
    }

    [Fact]
    public void Only_a_magic_lantern_show_watched_to_the_end_earns_fragments()
    {
        OpenShop();
        Press(Key.Enter, Key.Enter, Key.Escape, Key.Escape);    // opens the offer, accepts, leaves the show, confirms
        Assert.Null(world.Find<MagicLanternShow>());
        // Leaving early must neither pay nor set the time of the last show, or the next offer
        // would have to wait.
        Assert.Equal((0, default), (game.MonSv.RedFrag, game.ShoSv.ShopAdTime));
        Press(Key.Escape, Key.Enter, Key.Enter);                // declines, then accepts after all
        Assert.NotNull(world.Find<MagicLanternShow>());
        world.Play(10);
        Assert.Equal(40, game.MonSv.RedFrag);

        var watch = world.Find<PriceButton>()!;
        // The 10 s just played and these 285 s make 295, below the 300 s wait, so no press may
        // open a message box. The 15 s after the loop pass the limit.
        for (var waited = 0; waited < 285; waited++)
        {
            watch.Press();
            world.Play(1, frameTime: 0.1);
        }
        Assert.Null(world.Find<MsgBox>());
        Assert.Equal(40, game.MonSv.RedFrag);
        world.Play(15, frameTime: 0.1);
        Press(Key.Left, Key.Enter, Key.Enter);
        world.Play(10);
        Assert.Equal(80, game.MonSv.RedFrag);
        Assert.Empty(world.Errors);
    }
}
