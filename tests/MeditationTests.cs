namespace VellowMere;

public class MeditationTests
{
    readonly World world = new();
    readonly GameManager game;

    public MeditationTests()
    {
        game = world.PersistentScene.Add(new GameManager());
        (game.MonSv.RedFrag, game.MonSv.BlueFrag) = (10_000, 10_000);
        game.MedSv.MediSlotIndex = 12;
    }

    MeditationWindow Open()
    {
        world.Offer(FeatureButton.Meditation()).Press();
        world.Play(2);
        return world.Find<MeditationWindow>()!;
    }

    MediSlot Slot(MediKind kind) => world.ActiveScene.FindAll<MediSlot>().First(s => s.Kind == kind);
    PriceButton Upgrade => world.ActiveScene.FindAll<PriceButton>().First();

    void Press(FeatureWindowButton what)
    {
        what.Press();
        world.Play(0.6);
    }

    void Buy(MediKind kind)
    {
        Press(Slot(kind));
        Press(Upgrade);
    }

    [Theory]
    [InlineData(MediKind.HERO_HEALTH, 0, 0, 90)]
    [InlineData(MediKind.HERO_HEALTH, 10, 0, 118)]
    [InlineData(MediKind.HERO_ATTACK, 3, 0, 8440)]
    [InlineData(MediKind.HERO_ATTACK, 3, 4, 6414)]
    public void Prices_grow_and_calm_lowers_them(MediKind kind, int level, int calm, int price)
    {
        game.MedSv.MediLvl[(int)MediKind.MEDI_UPGRADE] = calm;
        Assert.Equal(price, Meditation.GetUpgradeCost(Meditation.InitializeSingleMediData((int)kind, level)));
    }

    [Theory]
    [InlineData(40, 101)]
    [InlineData(20, 51)]
    [InlineData(0.5, 2)]
    [InlineData(-600, 1)]
    public void Haste_costs_less_as_time_goes_by_and_is_never_paid_for_with_fragments(double minutesLeft, int price)
    {
        game.MedSv.MediUpTime[0] = game.Tm.GetCurrentTime().AddMinutes(minutesLeft);
        Assert.Equal(price, Meditation.GetSpeedUpCost(1000, 0));
    }

    [Theory]
    [InlineData(7.5, 2, 2)]
    [InlineData(6.5, 2, 2)]
    [InlineData(5.5, 2, 4)]
    [InlineData(1.5, 2, 12)]
    [InlineData(-3, 2, 12)]
    [InlineData(6.5, 8, 8)]
    [InlineData(-3, 2, 2, 2)]           // a new run whose days do not count yet
    public void Each_day_opens_two_more(double daysLeft, int known, int open, int level = 3)
    {
        game.ProSv.PortNameLvl[0] = level;
        game.ProSv.EndTime = game.Tm.GetCurrentTime().AddDays(daysLeft);
        game.MedSv.MediSlotIndex = known;
        Meditation.UpdateSlotCount();
        Assert.Equal(open, game.MedSv.MediSlotIndex);
    }

    [Fact]
    public void Time_makes_him_better_also_in_the_pause_and_while_the_window_is_closed()
    {
        Open();
        Buy(MediKind.HERO_HEALTH);
        Assert.Equal((9910, 0), (game.MonSv.RedFrag, game.MedSv.MediLvl[0]));
        world.IsPaused = true;
        world.Play(4 * 60 + 2, frame: 0.5);
        world.IsPaused = false;
        Assert.Equal(1, game.MedSv.MediLvl[0]);

        Buy(MediKind.HERO_HEALTH);
        world.Press(Key.Escape);
        world.Play(2);
        Assert.Null(world.Find<MeditationWindow>());
        world.Play(4 * 60, frame: 0.5);
        Assert.Equal(1, game.MedSv.MediLvl[0]);
        Open();
        Assert.Equal((2, -1), (game.MedSv.MediLvl[0], game.MedSv.MediUpTimeNum[0]));
    }

    [Fact]
    public void What_is_ready_helps_in_the_next_battle() =>
        Assert.Equal(905, new Battle(records: game => (game.MedSv.MediUpTimeNum[0], game.MedSv.MediUpTime[0]) = ((int)MediKind.HERO_HEALTH, game.Tm.GetCurrentTime().AddMinutes(-1))).Grid.HeroHealth);

    [Fact]
    public void What_got_better_while_the_window_was_closed_bursts_in_its_place()
    {
        Meditation.StartTimer(0, MediKind.HERO_ATTACK, 1);
        game.MedSv.MediUpTime[0] = game.Tm.GetCurrentTime().AddHours(-1);
        world.Offer(FeatureButton.Meditation()).Press();
        ParticleEmitter? sparks = null;
        for (var patience = 200; sparks == null && patience > 0; patience--)
        {
            world.Play(World.StepTime);
            sparks = world.ActiveScene.FindAll<ParticleEmitter>().FirstOrDefault(p => p.Layer == Layer.Windows);
        }
        Assert.InRange(Vector3.Distance(sparks!.WorldPosition, Slot(MediKind.HERO_ATTACK).WorldPosition), 0, 0.5f);
    }

    [Fact]
    public void Three_at_a_time_but_haste_and_calm_are_always_for_sale()
    {
        Open();
        foreach (var kind in (MediKind[])[MediKind.HERO_HEALTH, MediKind.HERO_ATTACK, MediKind.PURPLE_STONE]) Buy(kind);
        var (red, blue) = (game.MonSv.RedFrag, game.MonSv.BlueFrag);
        Buy(MediKind.BLACK_STONE);
        Assert.Equal((red, 0), (game.MonSv.RedFrag, game.MedSv.MediLvl[(int)MediKind.BLACK_STONE]));
        Buy(MediKind.MEDI_UPGRADE);
        Assert.Equal((blue - 1446, 1), (game.MonSv.BlueFrag, game.MedSv.MediLvl[(int)MediKind.MEDI_UPGRADE]));
        Press(Slot(MediKind.HERO_ATTACK));
        var price = Upgrade.Price!.Value;
        Press(Upgrade);
        Assert.Equal((red - price, 1), (game.MonSv.RedFrag, game.MedSv.MediLvl[(int)MediKind.HERO_ATTACK]));
        Assert.InRange(price, 90, 110);
        Buy(MediKind.BLACK_STONE);
        Assert.Equal([0, (int)MediKind.BLACK_STONE, 4], game.MedSv.MediUpTimeNum);
    }

    /// <summary>A newer game has saved more of them than this one knows.</summary>
    [Fact]
    public void What_he_does_not_know_yet_keeps_nobody_from_the_rest()
    {
        (game.MedSv.MediLvl, game.MedSv.MediSlotIndex) = ([.. new int[14]], 14);
        Assert.NotNull(Open());
        Buy(MediKind.HERO_HEALTH);
        Assert.Equal((9910, 14), (game.MonSv.RedFrag, game.MedSv.MediSlotIndex));
        Assert.Empty(world.Errors);
    }

    /// <summary>He wanted to pay one fragment for the last second, and another moment later it would have been the price of the next level.</summary>
    [Fact]
    public void Who_wants_to_finish_what_has_just_finished_does_not_buy_the_next_level()
    {
        Open();
        Press(Slot(MediKind.HERO_ATTACK));
        Meditation.StartTimer(0, MediKind.HERO_ATTACK, 1);
        game.MedSv.MediUpTime[0] = game.Tm.In(TimeSpan.FromSeconds(3));
        world.Play(2);
        Assert.Equal((Texts.FinishUpgradeNow, 1), (Upgrade.Text, Upgrade.Price));
        while (game.MedSv.MediLvl[(int)MediKind.HERO_ATTACK] == 0) world.Play(World.StepTime);
        world.Play(0.2);
        Press(Upgrade);
        Assert.Equal(10_000, game.MonSv.RedFrag);
        Press(Upgrade);
        Assert.Equal(10_000 - 2110, game.MonSv.RedFrag);
    }

    [Fact]
    public void Nothing_is_charged_but_what_was_shown()
    {
        Open();
        Press(Slot(MediKind.HERO_HEALTH));
        for (var wait = 0.5; wait < 2.7; wait += 0.1)           // before, while and after the time is over
        {
            Meditation.StartTimer(0, MediKind.HERO_HEALTH, 1);
            game.MedSv.MediUpTime[0] = game.Tm.GetCurrentTime();
            world.Play(wait);
            var (red, shown) = (game.MonSv.RedFrag, Upgrade.Price);
            Upgrade.Press();
            world.Play(0.1);
            Assert.Contains(red - game.MonSv.RedFrag, new[] { shown!.Value, 0 });       // nothing, if it has only just changed
        }
        Assert.True(game.MonSv.RedFrag < 10_000);
    }
}
