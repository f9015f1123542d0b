namespace VellowMere;

public class ShopTests
{
    static readonly DateTime now = new(2026, 3, 1, 20, 0, 0);

    readonly World world = new(1);
    readonly GameManager game;

    public ShopTests() => game = world.PersistentScene.Add(new GameManager(new() { Clock = () => now.AddSeconds(world.RealTime) }));

    void Open()
    {
        game.ProSv.PortNameLvl = [5, 2, 2];
        world.Offer(FeatureButton.Shop()).Press();
        world.Play(1);
    }

    void Press(params Key[] keys)
    {
        foreach (var key in keys) world.Play(1, new(PressedKeys: [key]));
    }

    /// <summary>Seconds since the last show, and until the next one.</summary>
    [Theory]
    [InlineData(0, 300)]
    [InlineData(299, 1)]
    [InlineData(300, 0)]
    [InlineData(-86_400_000, 300)]
    public void There_is_a_show_every_five_minutes_also_when_the_clock_was_set_back(double since, double left)
    {
        game.ShoSv.ShopAdTime = now.AddSeconds(-since);
        Assert.Equal(left, Shop.GetTimeToNextOffer().TotalSeconds);
        world.Play(left, frame: 0.5);
        Assert.Equal(0, Shop.GetTimeToNextOffer().TotalSeconds);
    }

    [Fact]
    public void Only_a_show_seen_to_its_end_is_paid_and_only_once()
    {
        Open();
        Press(Key.Enter, Key.Enter, Key.Escape, Key.Escape);    // the offer, yes, away, really away
        Assert.Null(world.Find<MagicLantern>());
        Assert.Equal((0, default), (game.MonSv.RedFrag, game.ShoSv.ShopAdTime));
        Press(Key.Escape, Key.Enter, Key.Enter);                // no; the offer is still there
        Assert.NotNull(world.Find<MagicLantern>());
        world.Play(10);
        Assert.Equal(40, game.MonSv.RedFrag);

        var watch = world.Find<PriceButton>()!;
        for (var waited = 0; waited < 285; waited++)
        {
            watch.Press();
            world.Play(1, frame: 0.1);
        }
        Assert.Null(world.Find<MsgBox>());
        Assert.Equal(40, game.MonSv.RedFrag);
        world.Play(15, frame: 0.1);
        Press(Key.Left, Key.Enter, Key.Enter);
        world.Play(10);
        Assert.Equal(80, game.MonSv.RedFrag);
        Assert.Empty(world.Errors);
    }
}
