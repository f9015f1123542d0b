/*
 * Tests meditation, where fragments buy upgrades of abilities that take real time to finish. Some
 * tests call the static Meditation methods for prices, timers and slot counts; others work through
 * the window as a player does, selecting a slot and then pressing the price button. Both ways
 * share the saved state in MedSv and MonSv, which the constructor fills with enough fragments and
 * twelve slots. Timers are moved by writing MediUpTime directly or by playing the world forward.
 */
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

    MeditationWindow OpenWindow()
    {
        world.ShowFeatureButton(FeatureButton.Meditation()).Press();
        world.Play(2);
        return world.Find<MeditationWindow>()!;
    }

    MediSlot FindSlot(MediKind kind) => world.ActiveScene.FindAll<MediSlot>().First(s => s.Kind == kind);
    /// <summary>
    /// Looked up again at each use, as its text and price depend on the selected slot and on the
    /// time left.
    /// </summary>
    PriceButton UpgradeButton => world.ActiveScene.FindAll<PriceButton>().First();

    void Press(FeatureWindowButton button)
    {
        button.Press();
        world.Play(0.6);
    }

    /// <summary>
    /// The slot has to be pressed first, because the price button acts on the selected ability.
    /// Whether the purchase succeeds is not checked here; callers compare fragments and levels.
    /// </summary>
    void BuyUpgrade(MediKind kind)
    {
        Press(FindSlot(kind));
        Press(UpgradeButton);
    }

    /// <summary>
    /// The last two rows differ only in the discount: four levels of MEDI_UPGRADE lower 8440 to
    /// 6414, about 24 percent less.
    /// </summary>
    [Theory]
    [InlineData(MediKind.HERO_HEALTH, 0, 0, 90)]
    [InlineData(MediKind.HERO_HEALTH, 10, 0, 118)]
    [InlineData(MediKind.HERO_ATTACK, 3, 0, 8440)]
    [InlineData(MediKind.HERO_ATTACK, 3, 4, 6414)]
    public void Prices_grow_with_the_level_and_one_ability_lowers_them(MediKind kind, int level, int discountLevel, int price)
    {
        game.MedSv.MediLvl[(int)MediKind.MEDI_UPGRADE] = discountLevel;
        Assert.Equal(price, Meditation.GetUpgradeCost(Meditation.InitializeSingleMediData((int)kind, level)));
    }

    /// <summary>
    /// For an upgrade that costs 1000, the rows fit 1 + 2.5 per minute left: 40 minutes give 101,
    /// and half a minute gives 2.25, shown as 2. An overdue timer counts as no time left, so 1
    /// remains.
    /// </summary>
    [Theory]
    [InlineData(40, 101)]
    [InlineData(20, 51)]
    [InlineData(0.5, 2)]
    [InlineData(-600, 1)]
    public void Finishing_an_upgrade_at_once_becomes_cheaper_but_never_free(double minutesLeft, int price)
    {
        game.MedSv.MediUpTime[0] = game.Tm.GetCurrentTime().AddMinutes(minutesLeft);
        Assert.Equal(price, Meditation.GetSpeedUpCost(1000, 0));
    }

    /// <summary>
    /// The rows fit 2 slots plus 2 for each full day since the start of a seven-day run: 5.5 days
    /// left means one full day, so 4; 1.5 days left means five, so 12. The count stops at 12 even
    /// after the run's end, and a higher count from before (8) is not lowered.
    /// </summary>
    [Theory]
    [InlineData(7.5, 2, 2)]
    [InlineData(6.5, 2, 2)]
    [InlineData(5.5, 2, 4)]
    [InlineData(1.5, 2, 12)]
    [InlineData(-3, 2, 12)]
    [InlineData(6.5, 8, 8)]
    [InlineData(-3, 2, 2, 2)]                                   // a new run: its days do not count before the third victory
    public void Each_day_of_a_run_unlocks_two_more_abilities(double daysLeft, int slotCountBefore, int slotCountAfter, int ladyLevel = 3)
    {
        game.ProSv.PortNameLvl[0] = ladyLevel;
        game.ProSv.EndTime = game.Tm.GetCurrentTime().AddDays(daysLeft);
        game.MedSv.MediSlotIndex = slotCountBefore;
        Meditation.UpdateSlotCount();
        Assert.Equal(slotCountAfter, game.MedSv.MediSlotIndex);
    }

    [Fact]
    public void Upgrades_finish_even_while_the_game_is_paused_or_the_window_closed()
    {
        OpenWindow();
        BuyUpgrade(MediKind.HERO_HEALTH);
        // The price of 90 is paid at once, but the level stays 0 until the timer ends.
        Assert.Equal((9910, 0), (game.MonSv.RedFrag, game.MedSv.MediLvl[0]));
        world.IsPaused = true;
        world.Play(4 * 60 + 2, frameTime: 0.5);
        world.IsPaused = false;
        Assert.Equal(1, game.MedSv.MediLvl[0]);

        BuyUpgrade(MediKind.HERO_HEALTH);
        world.Press(Key.Escape);
        world.Play(2);
        Assert.Null(world.Find<MeditationWindow>());
        world.Play(4 * 60, frameTime: 0.5);
        // Time is up, but with the window closed the level is not yet raised. Opening the window
        // credits the upgrade and sets the timer's entry to -1, which marks it as free.
        Assert.Equal(1, game.MedSv.MediLvl[0]);
        OpenWindow();
        Assert.Equal((2, -1), (game.MedSv.MediLvl[0], game.MedSv.MediUpTimeNum[0]));
    }

    [Fact]
    public void A_finished_upgrade_helps_in_the_next_battle()
    {
        var battle = new Battle(prepareGame: game =>
        {
            game.MedSv.MediUpTimeNum[0] = (int)MediKind.HERO_HEALTH;
            game.MedSv.MediUpTime[0] = game.Tm.GetCurrentTime().AddMinutes(-1);
        });
        // 900 is the usual health and the first level adds 5. The battle credits the overdue
        // upgrade itself, as no window is opened here.
        Assert.Equal(905, battle.Grid.HeroHealth);
    }

    [Fact]
    public void The_window_opens_with_sparks_at_an_ability_upgraded_while_it_was_closed()
    {
        Meditation.StartUpgradeTimer(0, MediKind.HERO_ATTACK, 1);
        game.MedSv.MediUpTime[0] = game.Tm.GetCurrentTime().AddHours(-1);
        world.ShowFeatureButton(FeatureButton.Meditation()).Press();
        ParticleEmitter? sparks = null;
        // Looks after each step, so that sparks that last only briefly are not missed. The limit
        // of 200 steps makes the test fail instead of running forever if none appear.
        for (var patience = 200; sparks == null && patience > 0; patience--)
        {
            world.Play(World.StepTime);
            sparks = world.ActiveScene.FindAll<ParticleEmitter>().FirstOrDefault(p => p.Layer == Layer.Windows);
        }
        Assert.InRange(Vector2.Distance(sparks!.WorldPosition, FindSlot(MediKind.HERO_ATTACK).WorldPosition), 0, 0.5f);
    }

    [Fact]
    public void Only_three_upgrades_run_at_a_time_but_instant_ones_can_always_be_bought()
    {
        OpenWindow();
        foreach (var kind in (MediKind[])[MediKind.HERO_HEALTH, MediKind.HERO_ATTACK, MediKind.PURPLE_STONE]) BuyUpgrade(kind);
        // Taken after three purchases have filled all the timers, so that the fourth can be shown
        // to cost nothing.
        var (red, blue) = (game.MonSv.RedFrag, game.MonSv.BlueFrag);
        BuyUpgrade(MediKind.BLACK_STONE);
        Assert.Equal((red, 0), (game.MonSv.RedFrag, game.MedSv.MediLvl[(int)MediKind.BLACK_STONE]));
        BuyUpgrade(MediKind.MEDI_UPGRADE);
        // MEDI_UPGRADE is paid in blue and raises its level at once, so it needs no timer.
        Assert.Equal((blue - 1446, 1), (game.MonSv.BlueFrag, game.MedSv.MediLvl[(int)MediKind.MEDI_UPGRADE]));
        Press(FindSlot(MediKind.HERO_ATTACK));
        // Read before the press, because finishing the upgrade changes the button's price.
        var price = UpgradeButton.Price!.Value;
        Press(UpgradeButton);
        Assert.Equal((red - price, 1), (game.MonSv.RedFrag, game.MedSv.MediLvl[(int)MediKind.HERO_ATTACK]));
        Assert.InRange(price, 90, 110);
        Assert.DoesNotContain(world.Find<MeditationWindow>()!.FindAll<Label>(), label => label.Text == Texts.YouCanOnlyDo);
        BuyUpgrade(MediKind.BLACK_STONE);
        // Finishing HERO_ATTACK freed the middle timer, and BLACK_STONE takes that place while its
        // neighbours stay where they are.
        Assert.Equal([0, (int)MediKind.BLACK_STONE, 4], game.MedSv.MediUpTimeNum);
    }

    /// <summary>A newer version of the game may have more abilities than this one.</summary>
    [Fact]
    public void The_window_works_with_a_save_that_has_unknown_abilities()
    {
        game.MedSv.MediLvl = [.. new int[14]];
        game.MedSv.MediSlotIndex = 14;
        Assert.NotNull(OpenWindow());
        BuyUpgrade(MediKind.HERO_HEALTH);
        // Buying still works for a known ability, and the slot count of 14 is kept rather than cut
        // to 12, so nothing is lost from the save.
        Assert.Equal((9910, 14), (game.MonSv.RedFrag, game.MedSv.MediSlotIndex));
        Assert.Empty(world.Errors);
    }

    /// <summary>In the last second, finishing costs one fragment. A moment later, the same button buys the next level.</summary>
    [Fact]
    public void Pressing_Finish_too_late_does_not_buy_the_next_level()
    {
        OpenWindow();
        Press(FindSlot(MediKind.HERO_ATTACK));
        // Starting the timer directly costs no fragments, so the full 10,000 are still there when
        // the button is pressed.
        Meditation.StartUpgradeTimer(0, MediKind.HERO_ATTACK, 1);
        game.MedSv.MediUpTime[0] = game.Tm.GetTimeAfter(TimeSpan.FromSeconds(3));
        world.Play(2);
        Assert.Equal((Texts.FinishUpgradeNow, 1), (UpgradeButton.Text, UpgradeButton.Price));
        while (game.MedSv.MediLvl[(int)MediKind.HERO_ATTACK] == 0) world.Play(World.StepTime);
        world.Play(0.2);
        Press(UpgradeButton);
        // The press came 0.2 seconds after the level rose and is ignored. By the next press, 0.6
        // seconds later, the button accepts the new price of 2110.
        Assert.Equal(10_000, game.MonSv.RedFrag);
        Press(UpgradeButton);
        Assert.Equal(10_000 - 2110, game.MonSv.RedFrag);
    }

    [Fact]
    public void The_player_never_pays_more_than_the_price_shown()
    {
        OpenWindow();
        Press(FindSlot(MediKind.HERO_HEALTH));
        for (var wait = 0.5; wait < 2.7; wait += 0.1)           // before, while and after the upgrade finishes
        {
            Meditation.StartUpgradeTimer(0, MediKind.HERO_HEALTH, 1);
            // The timer is already due, so the growing wait moves the press across the moment when
            // the window notices and redraws the price.
            game.MedSv.MediUpTime[0] = game.Tm.GetCurrentTime();
            world.Play(wait);
            var (red, shown) = (game.MonSv.RedFrag, UpgradeButton.Price);
            UpgradeButton.Press();
            world.Play(0.1);
            Assert.Contains(red - game.MonSv.RedFrag, new[] { shown!.Value, 0 });  // 0: the price has just changed, so the press is ignored
        }
        // Proves that at least one press was paid for; otherwise the loop would also pass if the
        // button ignored them all.
        Assert.True(game.MonSv.RedFrag < 10_000);
    }
}
