/*
 * Plays a simulated world under repeated key presses or clicks and measures what was bought. xUnit
 * creates a new instance for each test case, so the constructor gives every case its own World and
 * GameManager with a fixed number of fragments. A test opens a window or scene and sends input
 * through world.Play, which also lets game time pass. It then compares SpentFragments with a price
 * that was read before the input, or with zero.
 */
namespace VellowMere;

/// <summary>Players who press a key or click again and again must not buy anything by accident.</summary>
public class RepeatedPressTests
{
    const int StartingFragments = 100_000;

    readonly World world = new(1);
    readonly GameManager game;

    public RepeatedPressTests()
    {
        game = world.PersistentScene.Add(new GameManager());
        game.MonSv.RedFrag = StartingFragments;
        game.MonSv.BlueFrag = StartingFragments;
        game.MedSv.MediSlotIndex = 12;
        game.ProSv.EndTime = RunClock.NewEndTime;
        game.RelSv.StartInven = true;
        game.RelSv.Inven[0] = new(RelicKind.OLD_WATCH) { Level = 1 };
    }

    /// <summary>
    /// Adds up both colours, so a price in either one counts: with 99,700 red and 100,000 blue
    /// left, the result is 300. Fragments gained meanwhile would lower it.
    /// </summary>
    int SpentFragments => 2 * StartingFragments - game.MonSv.RedFrag - game.MonSv.BlueFrag;

    /// <summary>Buying back progress when the time is up costs fragments. The magic lantern show after a victory is free.</summary>
    [Theory]
    [InlineData(true, 0.2, 30, false)]
    [InlineData(true, 0.4, 30, false)]
    [InlineData(false, 0.2, 0.8, false)]
    [InlineData(false, 0.2, 1.4, true)]
    public void Repeated_key_presses_answer_only_questions_that_cost_nothing(bool isTimeUp, double interval, double seconds, bool isAnswered)
    {
        game.ProSv.PortNameLvl = [7, 3, 3];
        game.RecSv.RecordsStageComplete[0] = 0.5f;
        if (isTimeUp) SceneDirector.GameOver();
        else SceneDirector.NextStage(PortraitId.Old);
        bool IsAsked() => world.Find<MsgBox>()?.FindAnswerButton(0).CanBePressed == true;
        // The key is already being hammered when the question appears. The loop gives up after 120
        // seconds of game time, and the next assertion then fails.
        for (var left = 120.0; left > 0 && !IsAsked(); left -= interval) world.Play(interval, new(PressedKeys: [Key.Space]));
        Assert.True(IsAsked());
        for (; seconds > 0; seconds -= interval) world.Play(interval, new(PressedKeys: [Key.Space]));
        // A box that has closed gives null, which differs from -1 and so counts as answered. The
        // free question withstands about 0.8 seconds of presses, but not 1.4.
        Assert.Equal(isAnswered, world.Find<MsgBox>()?.AnswerIndex != -1);
    }

    /// <summary>A null `ability` stands for a relic.</summary>
    [Theory]
    [InlineData(MediKind.BLACK_STONE)]
    [InlineData(MediKind.MEDI_UPGRADE)]
    [InlineData(null)]
    public void A_double_click_buys_only_one_upgrade(MediKind? ability)
    {
        world.ShowFeatureButton(ability == null ? FeatureButton.Bag() : FeatureButton.Meditation()).Press();
        world.Play(3);
        var choices = world.ActiveScene.FindAll<FeatureWindowButton>();
        choices.First(choice => ability == null ? choice is RelicSlot : choice is MediSlot slot && slot.Kind == ability).Press();
        world.Play(1);
        var upgrade = world.ActiveScene.FindAll<PriceButton>().First();
        // Read before the clicks, because the button may show another price after the upgrade.
        var price = upgrade.Price;
        for (var i = 0; i < 2; i++) world.Play(0.16, ClickOn(upgrade));
        world.Play(1);
        Assert.Equal(price, SpentFragments);
    }

    [Theory]
    [InlineData(0.3)]
    [InlineData(0.45)]
    public void Several_levels_can_be_bought_by_quick_single_clicks(double interval)
    {
        world.ShowFeatureButton(FeatureButton.Bag()).Press();
        world.Play(3);
        world.Play(interval, ClickOn(world.ActiveScene.FindAll<RelicSlot>().First()));
        // Level 1 and five clicks make 6, so no click may be swallowed at these intervals. In the
        // double-click test, the second click comes after 0.16 seconds and must buy nothing.
        for (var i = 0; i < 5; i++) world.Play(interval, ClickOn(world.ActiveScene.FindAll<PriceButton>().First()));
        Assert.Equal(6, game.RelSv.Inven[0].Level);
    }

    /// <summary>Once the upgrade has started, the same button finishes it at once for more fragments.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Repeated_presses_start_a_meditation_but_do_not_pay_to_finish_it(bool usesMouse)
    {
        world.ShowFeatureButton(FeatureButton.Meditation()).Press();
        world.Play(3);
        world.ActiveScene.FindAll<MediSlot>().First(slot => slot.Kind == MediKind.HERO_HEALTH).Press();
        world.Play(1);
        var price = world.ActiveScene.FindAll<PriceButton>().First().Price;
        // The button is looked up again for each click, in case the window has rebuilt it after
        // the upgrade started.
        for (var i = 0; i < 6; i++) world.Play(0.3, usesMouse ? ClickOn(world.ActiveScene.FindAll<PriceButton>().First()) : new(PressedKeys: [Key.Enter]));
        Assert.Equal(price, SpentFragments);
    }

    static FrameInput ClickOn(Node node) => new(node.WorldPosition, WasPressed: true, WasReleased: true);

    /// <summary>The next key presses after closing the lesson would choose an upgrade and buy it.</summary>
    [Theory]
    [InlineData(0.2), InlineData(0.3), InlineData(0.45)]
    public void Hurrying_through_a_lesson_buys_nothing(double interval)
    {
        game.ProSv.PortNameLvl = [Thresholds.StartAllLvlMedi, 0, 0];
        world.ShowFeatureButton(FeatureButton.Meditation()).Press();
        world.Play(2);
        // Without this check, the test would also pass if no lesson had opened and the keys had
        // met nothing to buy.
        Assert.IsType<TutorialOverlay>(Window.Top);
        for (var time = 0.0; time < 15; time += interval) world.Play(interval, new(PressedKeys: [Key.Enter]));
        Assert.Equal(0, SpentFragments);
    }

    [Fact]
    public void Closing_a_lesson_does_not_press_the_button_behind_it()
    {
        game.ProSv.PortNameLvl = [4, 1, 1];
        world.ShowFeatureButton(FeatureButton.Stones()).Press();
        world.Play(8);
        Assert.IsType<TutorialOverlay>(Window.Top);
        for (var i = 0; i < 2; i++) world.Play(0.7, new(PressedKeys: [Key.Enter]));
        world.Play(2);
        // The window must be on top again, which proves that the two presses did close the lesson.
        Assert.Equal((0, true), (SpentFragments, Window.Top is StonesWindow));
    }
}
