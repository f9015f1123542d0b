/*
 * Tests the relic window in its different modes: a found relic, the choice before a battle,
 * upgrades and repairs, damage after a battle, and the news about a stronger portrait. A test
 * fills the bag in Game.RelSv, opens the window in one mode, clicks on slots and buttons by their
 * place on the screen, and then compares the bag, the fragments and the relic chosen for the
 * battle. This state is static, so the constructor prepares a new world and scene before a test
 * sets its own values.
 */
namespace VellowMere;

public class RelicWindowTests
{
    readonly World world = new();

    public RelicWindowTests()
    {
        world.LoadScene(new ManorScene());
        Game.RelSv.StartInven = true;
    }

    /// <summary>
    /// Tests compare relics made here with those in the bag, so equality has to go by content and
    /// not by reference.
    /// </summary>
    static BagRelic CreateRelic(RelicKind kind, int cracks = 0, int level = 1) => new(kind) { Cracks = cracks, Level = level };
    static BagRelic EmptySlot => new();

    RelicWindow OpenWindow(RelicWindowMode mode)
    {
        var window = world.Add(new RelicWindow(mode));
        window.OpenWindow();
        // Gives the window time to open, so that its slots and buttons can be found and pressed.
        world.Play(1.5);
        return window;
    }

    /// <summary>
    /// Slots are looked up again at each use and sorted from left to right, so an index means a
    /// place on the screen and not a place in the bag.
    /// </summary>
    RelicSlot[] Slots => [.. world.ActiveScene.FindAll<RelicSlot>().OrderBy(p => p.WorldPosition.X)];
    /// <summary>
    /// Single throws if no button or more than one has this text, so a test stops here when the
    /// window shows something unexpected.
    /// </summary>
    PriceButton FindButton(string text) => world.ActiveScene.FindAll<PriceButton>().Single(b => b.Text == text);

    void Press(Node node)
    {
        // Presses and releases the pointer on the middle of the node in one go, then lets 0.6
        // seconds pass for the reaction. Nothing checks that the node accepts the press, so tests
        // also use this on buttons that should do nothing.
        world.Play(0.6, new(node.WorldPosition, WasPressed: true, WasReleased: true));
    }
    void Press(string text) => Press(FindButton(text));

    [Fact]
    public void A_found_relic_goes_into_the_first_free_slot()
    {
        // The new save data replaces what the constructor has set, so the later check of
        // StartInven shows that the flag was set again during the test.
        Game.RelSv = new() { Inven = [CreateRelic(RelicKind.GAUNTLET), EmptySlot, EmptySlot] };
        var window = OpenWindow(RelicWindowMode.Found);
        Press(Texts.Ok);
        world.Play(3);
        Assert.False(window.IsAlive);
        Assert.True(Game.RelSv.StartInven);
        // A kind of 0 or more is a real relic, and an empty slot has a negative one. The found
        // relic has to fill the second slot and leave the third one free.
        Assert.Equal([true, true, false], Game.RelSv.Inven.Select(relic => relic.Kind >= 0));
        Assert.Equal(RelicKind.GAUNTLET, Game.RelSv.Inven[0].Kind);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(2)]
    public void With_a_full_bag_the_player_chooses_which_relic_to_drop(int droppedSlot)
    {
        Game.RelSv.Inven = [CreateRelic(RelicKind.GAUNTLET, 1, 9), CreateRelic(RelicKind.GLASS_BALL, 2, 9), CreateRelic(RelicKind.RED_CANDLE, 3, 9)];
        var window = OpenWindow(RelicWindowMode.Found);
        Press(Texts.Ok);
        world.Play(1);
        Press(Texts.DropIt);                                    // no relic is chosen yet
        // With a full bag there are four slots: the found relic on the left and the three from the
        // bag beside it. That they are still there shows that the button did nothing without a
        // choice.
        Assert.Equal(4, Slots.Length);
        // The kind of the found relic is not known beforehand, so it is remembered here for the
        // comparison at the end.
        var found = Slots[0].Relic;
        // The second choice has to replace the first, so the relic in this slot must survive.
        Press(Slots[1]);
        Press(Slots[droppedSlot]);
        Press(Texts.DropIt);
        world.Play(4);
        Assert.False(window.IsAlive);
        BagRelic[] expected = [CreateRelic(RelicKind.GAUNTLET, 1, 9), CreateRelic(RelicKind.GLASS_BALL, 2, 9), CreateRelic(RelicKind.RED_CANDLE, 3, 9)];
        // Slot 0 is the found relic, and dropping it leaves the bag as it was. Slot 2 is the
        // second relic in the bag, so the found one takes index 1, without cracks.
        if (droppedSlot > 0) expected[droppedSlot - 1] = CreateRelic(found.Kind, 0, found.Level);
        Assert.Equal(expected, Game.RelSv.Inven);
    }

    [Fact]
    public void Pressing_Enter_repeatedly_drops_no_relic()
    {
        Game.RelSv.Inven = [CreateRelic(RelicKind.GAUNTLET), CreateRelic(RelicKind.GLASS_BALL), CreateRelic(RelicKind.RED_CANDLE)];
        var window = OpenWindow(RelicWindowMode.Found);
        for (var i = 0; i < 3; i++)
        {
            world.Press(Key.Enter);
            world.Play(0.5);
        }
        Assert.True(window.IsAlive);
        Assert.Equal(4, Slots.Length);
        Assert.Contains(Slots, slot => slot.IsSelected);        // chosen, but "Drop it" has not been pressed
        world.Play(1);
        // The found relic is given up, so the bag must end up with its old contents, although
        // Enter is pressed again while the window closes.
        world.Play(1, new(PressedKeys: [Key.Escape]));          // leaves the found relic behind
        world.Play(4, new(PressedKeys: [Key.Enter]));
        Assert.False(window.IsAlive);
        Assert.Equal([CreateRelic(RelicKind.GAUNTLET), CreateRelic(RelicKind.GLASS_BALL), CreateRelic(RelicKind.RED_CANDLE)], Game.RelSv.Inven);
    }

    /// <summary>
    /// The slot on the far left means going without a relic and gives EMPTY, although the bag
    /// begins with a gauntlet. Leaving with Escape gives UNSELECTED instead, so the two ways of
    /// taking nothing can be told apart. Both have slot -1.
    /// </summary>
    [Theory]
    [InlineData(0, RelicKind.EMPTY, -1)]
    [InlineData(2, RelicKind.RED_RING, 2)]
    [InlineData(null, RelicKind.UNSELECTED, -1)]
    public void The_player_takes_one_relic_or_none_into_the_battle(int? chosenSlot, RelicKind expectedKind, int expectedSlot)
    {
        Game.RelSv.Inven = [CreateRelic(RelicKind.GAUNTLET), EmptySlot, CreateRelic(RelicKind.RED_RING, 1, 3)];
        OpenWindow(RelicWindowMode.Select);
        Assert.Equal(3, Slots.Length);
        Assert.False(FindButton(Texts.Start).CanBePressed);
        // This choice is replaced by the next one, or given up with Escape, so it must not show in
        // the result.
        Press(Slots[1]);
        if (chosenSlot is { } chosen)
        {
            Press(Slots[chosen]);
            Press(Texts.Start);
        }
        else world.Press(Key.Escape);
        world.Play(3);
        Assert.Equal((expectedKind, expectedSlot), (Game.RelicForNxtPuz.Kind, Game.RelicForNxtPuz.Slot));
        Assert.Null(world.Find<RelicWindow>());
    }

    [Fact]
    public void Upgrades_and_repairs_cost_the_price_on_their_buttons()
    {
        Game.RelSv.Inven = [CreateRelic(RelicKind.DUSTY_DIARY, 2, 3), CreateRelic(RelicKind.LUCKY_COIN), EmptySlot];
        // Exactly enough for one upgrade at 685 and then one repair at 209. The repair costs only
        // 110 before the upgrade, so the order matters: the higher level makes it dearer.
        Game.MonSv.RedFrag = 685 + 209;
        OpenWindow(RelicWindowMode.Upgrade);
        Press(Texts.Upgrade);                                   // no relic is chosen yet
        Press(Slots[1]);
        // A relic without cracks cannot be repaired, so the button has no price at all, not a
        // price of 0.
        Assert.Equal((false, null), (FindButton(Texts.Repair).CanBePressed, FindButton(Texts.Repair).Price));
        Press(Slots[0]);
        Assert.Equal((685, 110), (FindButton(Texts.Upgrade).Price, FindButton(Texts.Repair).Price));
        Press(Texts.Upgrade);
        Assert.Equal((1303, 209), (FindButton(Texts.Upgrade).Price, FindButton(Texts.Repair).Price));
        // The next upgrade costs 1303 and only 209 are left, so fragments, level and cracks must
        // stay as they are.
        Press(Texts.Upgrade);                                   // too expensive now
        Assert.Equal((209, 4, 2), (Game.MonSv.RedFrag, Game.RelSv.Inven[0].Level, Game.RelSv.Inven[0].Cracks));
        Press(Texts.Repair);
        Assert.Equal((0, 4, 0), (Game.MonSv.RedFrag, Game.RelSv.Inven[0].Level, Game.RelSv.Inven[0].Cracks));
        Assert.False(FindButton(Texts.Repair).CanBePressed);
        Press(Slots[2]);
        Assert.False(FindButton(Texts.Upgrade).CanBePressed);
    }

    [Fact]
    public void Prices_are_limited_to_the_largest_integer()
    {
        // At level 40 both prices have reached the limit. They must stay at the largest integer
        // and not overflow into negative prices.
        var relic = Relics.InitializeSingleRelicData((int)RelicKind.DUSTY_DIARY, 40, 0);
        Assert.Equal((int.MaxValue, int.MaxValue), (Relics.GetUpgradeCost(relic), Relics.GetRepairCost(relic)));
    }

    [Theory]
    [InlineData(0, RelicKind.RED_RING, 1)]
    [InlineData(2, RelicKind.RED_RING, 3)]
    [InlineData(3, RelicKind.EMPTY, 0)]
    public void The_fourth_crack_destroys_a_relic(int cracks, RelicKind expectedKind, int expectedCracks)
    {
        Game.RelSv.Inven = [CreateRelic(RelicKind.GAUNTLET), CreateRelic(RelicKind.RED_RING, cracks, 2), EmptySlot];
        // The relic that cracks is the one taken into the battle, so the choice has to point to
        // the second slot of the bag.
        Game.RelicForNxtPuz = Relics.InvenRelicData[1];
        var window = OpenWindow(RelicWindowMode.Damage);
        world.Play(2);
        Press(Texts.Ok);
        world.Play(3);
        Assert.False(window.IsAlive);
        Assert.Equal((expectedKind, expectedCracks), (Game.RelSv.Inven[1].Kind, Game.RelSv.Inven[1].Cracks));
        // A destroyed relic leaves an empty slot in the bag, but the choice for the battle goes
        // back to UNSELECTED. A relic that survives stays chosen.
        Assert.Equal(expectedKind == RelicKind.EMPTY ? RelicKind.UNSELECTED : expectedKind, Game.RelicForNxtPuz.Kind);
    }

    /// <summary>The relic is missing because its saved file was damaged.</summary>
    [Fact]
    public void A_missing_relic_does_not_crack()
    {
        Game.PendingStory = new() { RelicCracks = true };
        // The story says that a relic cracks, but no relic has been chosen in this test. The
        // process has to end without a window and without an error.
        world.ActiveScene.Start(RelicOutcome.RelicProcess(world.ActiveScene));
        world.Play(3);
        Assert.Null(world.Find<RelicWindow>());
        Assert.Empty(world.Errors);
    }

    /// <summary>At level 30 this portrait is defeated for good, unless it is the last of the three.</summary>
    [Theory]
    [InlineData(29, 0, true)]
    [InlineData(30, 0, false)]
    [InlineData(30, 1, false)]
    [InlineData(30, 2, true)]
    public void A_portrait_defeated_for_good_does_not_become_stronger(int level, int othersDefeatedForGood, bool hasGrown)
    {
        Game.ProSv.PrevPort = PortraitId.Old;
        Game.ProSv.PortNameLvl[(int)PortraitId.Old] = level;
        // Takes the first so many of the other two portraits. With both of them gone, this one is
        // the last and still grows at level 30.
        foreach (var other in ((PortraitId[])[PortraitId.Chris, PortraitId.Knight])[..othersDefeatedForGood]) StageOutcomes.RecordFall(other);
        Assert.Equal(hasGrown, RelicWindow.PortraitStatsChanged);
    }

    [Theory]
    [InlineData(PortraitId.Old, 10, "847 880")]
    [InlineData(PortraitId.Old, 12, "913 946", " ")]
    [InlineData(PortraitId.Knight, 15, "1012 1045", "6Turns 5Turns", "16Combos 18Combos")]
    [InlineData(PortraitId.Chris, 2, "350 450")]
    public void The_window_shows_how_the_beaten_portrait_has_become_stronger(PortraitId portraitId, int level, params string[] expectedValues)
    {
        Game.ProSv.PrevPort = portraitId;
        Game.ProSv.PortNameLvl[(int)portraitId] = level;
        Game.RelicForNxtPuz = Relics.InitializeSingleRelicData((int)RelicKind.BROKEN_DAGGER, 9, 0);
        var window = OpenWindow(RelicWindowMode.Portrait);
        foreach (var value in expectedValues)
        {
            // Only labels in the number font count, and those on price buttons are left out. Tags
            // are removed, so the text holds the bare values before and after.
            var numbers = window.FindAll<Label>().Where(l => l.Font == Font.Numbers && l.Parent is not PriceButton).Select(l => Markup.StripTags(l.Text));
            // Each expected text is one page of the window, and Ok leads to the next. A single
            // space stands for a page with two number labels that are both empty.
            Assert.Equal(value, string.Join(' ', numbers));
            Press(Texts.Ok);
        }
        // Ok on the last page has to close the window, so a page too many would leave it open
        // here.
        world.Play(2);
        Assert.False(window.IsAlive);
        // The window only shows news, so the relic chosen before it opened must still be the same.
        Assert.Equal(RelicKind.BROKEN_DAGGER, Game.RelicForNxtPuz.Kind);
    }
}
