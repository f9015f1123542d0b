namespace VellowMere;

public class RelicWindowTests
{
    readonly World world = new();

    public RelicWindowTests()
    {
        world.LoadScene(new Manor());
        Game.RelSv.StartInven = true;
    }

    static BagRelic Slot(RelicKind kind, int cracks = 0, int level = 1) => new(kind) { Cracks = cracks, Level = level };
    static BagRelic None => new();

    RelicWindow Open(RelicWindowMode mode)
    {
        var window = world.Add(new RelicWindow(mode));
        window.OpenWindow();
        world.Play(1.5);
        return window;
    }

    RelicSlot[] Places => [.. world.ActiveScene.FindAll<RelicSlot>().OrderBy(p => p.WorldPosition.X)];
    PriceButton Button(string text) => world.ActiveScene.FindAll<PriceButton>().Single(b => b.Text == text);

    void Press(Node what)
    {
        world.Play(0.6, new(new(what.WorldPosition.X, what.WorldPosition.Y), IsPressed: true, IsReleased: true));
    }
    void Press(string text) => Press(Button(text));

    [Fact]
    public void A_found_relic_goes_into_the_first_free_place()
    {
        Game.RelSv = new() { Inven = [Slot(RelicKind.GAUNTLET), None, None] };
        var window = Open(RelicWindowMode.Found);
        Press(Texts.Ok);
        world.Play(3);
        Assert.False(window.IsAlive);
        Assert.True(Game.RelSv.StartInven);
        Assert.Equal([true, true, false], Game.RelSv.Inven.Select(relic => relic.Kind >= 0));
        Assert.Equal(RelicKind.GAUNTLET, Game.RelSv.Inven[0].Kind);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(2)]
    public void A_full_bag_loses_the_relic_that_is_dropped(int dropped)
    {
        Game.RelSv.Inven = [Slot(RelicKind.GAUNTLET, 1, 9), Slot(RelicKind.GLASS_BALL, 2, 9), Slot(RelicKind.RED_CANDLE, 3, 9)];
        var window = Open(RelicWindowMode.Found);
        Press(Texts.Ok);
        world.Play(1);
        Press(Texts.DropIt);                    // nothing is chosen yet
        Assert.Equal(4, Places.Length);
        var found = Places[0].Relic;
        Press(Places[1]);
        Press(Places[dropped]);
        Press(Texts.DropIt);
        world.Play(4);
        Assert.False(window.IsAlive);
        BagRelic[] expected = [Slot(RelicKind.GAUNTLET, 1, 9), Slot(RelicKind.GLASS_BALL, 2, 9), Slot(RelicKind.RED_CANDLE, 3, 9)];
        if (dropped > 0) expected[dropped - 1] = Slot(found.Kind, 0, found.Level);
        Assert.Equal(expected, Game.RelSv.Inven);
    }

    [Fact]
    public void Who_hurries_on_with_Enter_drops_nothing_unseen()
    {
        Game.RelSv.Inven = [Slot(RelicKind.GAUNTLET), Slot(RelicKind.GLASS_BALL), Slot(RelicKind.RED_CANDLE)];
        var window = Open(RelicWindowMode.Found);
        for (var i = 0; i < 3; i++)
        {
            world.Press(Key.Enter);
            world.Play(0.5);
        }
        Assert.True(window.IsAlive);
        Assert.Equal(4, Places.Length);
        Assert.Contains(Places, place => place.IsSelected);         // chosen, and waits for "Drop it"
        world.Play(1);
        world.Play(1, new(PressedKeys: [Key.Escape]));                 // he wants none of it
        world.Play(4, new(PressedKeys: [Key.Enter]));
        Assert.False(window.IsAlive);
        Assert.Equal([Slot(RelicKind.GAUNTLET), Slot(RelicKind.GLASS_BALL), Slot(RelicKind.RED_CANDLE)], Game.RelSv.Inven);
    }

    [Theory]
    [InlineData(0, RelicKind.EMPTY, -1)]
    [InlineData(2, RelicKind.RED_RING, 2)]
    [InlineData(null, RelicKind.UNSELECTED, -1)]
    public void One_relic_or_none_goes_into_the_battle(int? place, RelicKind kind, int slot)
    {
        Game.RelSv.Inven = [Slot(RelicKind.GAUNTLET), None, Slot(RelicKind.RED_RING, 1, 3)];
        Open(RelicWindowMode.Select);
        Assert.Equal(3, Places.Length);
        Assert.False(Button(Texts.Start).CanBePressed);
        Press(Places[1]);
        if (place is { } chosen)
        {
            Press(Places[chosen]);
            Press(Texts.Start);
        }
        else world.Press(Key.Escape);
        world.Play(3);
        Assert.Equal((kind, slot), (Game.RelicForNxtPuz.Kind, Game.RelicForNxtPuz.Slot));
        Assert.Null(world.Find<RelicWindow>());
    }

    [Fact]
    public void Upgrades_and_repairs_cost_what_their_buttons_say()
    {
        Game.RelSv.Inven = [Slot(RelicKind.DUSTY_DIARY, 2, 3), Slot(RelicKind.LUCKY_COIN), None];
        Game.MonSv.RedFrag = 685 + 209;
        Open(RelicWindowMode.Upgrade);
        Press(Texts.Upgrade);                   // nothing is chosen yet
        Press(Places[1]);
        Assert.Equal((false, null), (Button(Texts.Repair).CanBePressed, Button(Texts.Repair).Price));
        Press(Places[0]);
        Assert.Equal((685, 110), (Button(Texts.Upgrade).Price, Button(Texts.Repair).Price));
        Press(Texts.Upgrade);
        Assert.Equal((1303, 209), (Button(Texts.Upgrade).Price, Button(Texts.Repair).Price));
        Press(Texts.Upgrade);                   // is too dear now
        Assert.Equal((209, 4, 2), (Game.MonSv.RedFrag, Game.RelSv.Inven[0].Level, Game.RelSv.Inven[0].Cracks));
        Press(Texts.Repair);
        Assert.Equal((0, 4, 0), (Game.MonSv.RedFrag, Game.RelSv.Inven[0].Level, Game.RelSv.Inven[0].Cracks));
        Assert.False(Button(Texts.Repair).CanBePressed);
        Press(Places[2]);
        Assert.False(Button(Texts.Upgrade).CanBePressed);
    }

    [Fact]
    public void A_price_beyond_all_numbers_is_the_highest_number()
    {
        var relic = Relics.InitializeSingleRelicData((int)RelicKind.DUSTY_DIARY, 40, 0);
        Assert.Equal((int.MaxValue, int.MaxValue), (Relics.GetUpgradeCost(relic), Relics.GetRepairCost(relic)));
    }

    [Theory]
    [InlineData(0, RelicKind.RED_RING, 1)]
    [InlineData(2, RelicKind.RED_RING, 3)]
    [InlineData(3, RelicKind.EMPTY, 0)]
    public void The_fourth_crack_destroys_a_relic(int cracks, RelicKind kind, int after)
    {
        Game.RelSv.Inven = [Slot(RelicKind.GAUNTLET), Slot(RelicKind.RED_RING, cracks, 2), None];
        Game.RelicForNxtPuz = Relics.InvenRelicData[1];
        var window = Open(RelicWindowMode.Damage);
        world.Play(2);
        Press(Texts.Ok);
        world.Play(3);
        Assert.False(window.IsAlive);
        Assert.Equal((kind, after), (Game.RelSv.Inven[1].Kind, Game.RelSv.Inven[1].Cracks));
        Assert.Equal(kind == RelicKind.EMPTY ? RelicKind.UNSELECTED : kind, Game.RelicForNxtPuz.Kind);
    }

    /// <summary>The bag was damaged, and has been set aside.</summary>
    [Fact]
    public void A_relic_that_is_not_there_does_not_crack()
    {
        Game.DueStory = new() { RelicCracks = true };
        world.ActiveScene.Start(RelicOutcome.RelicProcess(world.ActiveScene, won: true));
        world.Play(3);
        Assert.Null(world.Find<RelicWindow>());
        Assert.Empty(world.Errors);
    }

    /// <summary>Only the third to fall will be fought again.</summary>
    [Theory]
    [InlineData(29, 0, true)]
    [InlineData(30, 0, false)]
    [InlineData(30, 1, false)]
    [InlineData(30, 2, true)]
    public void Who_falls_for_good_has_learnt_nothing(int level, int fallen, bool grown)
    {
        (Game.ProSv.PrevPort, Game.ProSv.PortNameLvl[(int)PortraitId.Old]) = (PortraitId.Old, level);
        foreach (var other in ((PortraitId[])[PortraitId.Chris, PortraitId.Knight])[..fallen]) Demise.Count(other);
        Assert.Equal(grown, RelicWindow.HasPortraitGrown);
    }

    [Theory]
    [InlineData(PortraitId.Old, 10, "847 880")]
    [InlineData(PortraitId.Old, 12, "913 946", " ")]
    [InlineData(PortraitId.Knight, 15, "1012 1045", "6Turns 5Turns", "16Combos 18Combos")]
    [InlineData(PortraitId.Chris, 2, "350 450")]
    public void A_beaten_portrait_tells_what_it_has_learnt(PortraitId portrait, int level, params string[] values)
    {
        (Game.ProSv.PrevPort, Game.ProSv.PortNameLvl[(int)portrait]) = (portrait, level);
        Game.RelicForNxtPuz = Relics.InitializeSingleRelicData((int)RelicKind.BROKEN_DAGGER, 9, 0);
        var window = Open(RelicWindowMode.Portrait);
        foreach (var value in values)
        {
            var numbers = window.FindAll<Label>().Where(l => l.Font == Font.Numbers && l.Parent is not PriceButton).Select(l => Markup.StripTags(l.Text));
            Assert.Equal(value, string.Join(' ', numbers));
            Press(Texts.Ok);
        }
        world.Play(2);
        Assert.False(window.IsAlive);
        Assert.Equal(RelicKind.BROKEN_DAGGER, Game.RelicForNxtPuz.Kind);
    }
}
