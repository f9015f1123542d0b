namespace VellowMere;

public sealed class StonesTests : FolderTests
{
    World world = null!;
    GameManager game = null!;

    public StonesTests() => Start();

    void Start()
    {
        world = new(1);
        game = world.PersistentScene.Add(new GameManager(new() { Folder = folder }));
        game.LoadLocalGameData();
        world.LoadScene(new Manor());
        game.RecSv.RecordsStageComplete[0] = 0.5f;              // he knows what the casket is for
    }

    void Open()
    {
        game.ProSv.PortNameLvl = [4, 1, 1];
        world.Offer(FeatureButton.Stones()).Press();
    }

    /// <summary>He presses Enter again and again, then the game is closed: all that was paid for is his, and nothing else was paid.</summary>
    [Theory]
    [InlineData(399, 0, 399, 0)]
    [InlineData(1199, 0, 799, 1)]
    [InlineData(1200, 0, 0, 2)]
    [InlineData(14_500, 0, 100, 8)]
    [InlineData(3200, 7, 0, 8)]
    [InlineData(50_000, 8, 50_000, 8)]
    [InlineData(50_000, 11, 50_000, 11)]
    public void Each_jewel_costs_more_than_the_last(int red, int owned, int redAfter, int ownedAfter)
    {
        (game.MonSv.RedFrag, game.StoSv.JewelLvl) = (red, owned);
        game.SaveLocalGameData(SaveSection.ALL);
        Open();
        for (var presses = 0; presses < 40; presses++) world.Play(0.6, new(PressedKeys: [Key.Enter]));
        Assert.Null(world.Find<StonesWindow>());                // with nothing left to buy, the last Enter was Back
        Assert.Empty(world.Errors);
        Start();
        Assert.Equal((redAfter, ownedAfter), (game.MonSv.RedFrag, game.StoSv.JewelLvl));
    }

    [Fact]
    public void A_jewel_is_his_as_soon_as_it_is_paid_for()
    {
        game.MonSv.RedFrag = 500;
        Open();
        world.Play(1);
        world.Press(Key.Enter);
        Start();
        Assert.Equal((100, 1), (game.MonSv.RedFrag, game.StoSv.JewelLvl));
    }

    /// <summary>Eight times each, and never for a victory over another.</summary>
    [Theory]
    [InlineData(PortraitId.Chris, "9 12 15 18 21 24 27 30")]
    [InlineData(PortraitId.Old, "6 9 12 15 18 21 24 27")]
    [InlineData(PortraitId.Knight, "6 9 12 15 18 21 24 27")]
    public void Portraits_learn_at_some_of_their_levels(PortraitId who, string levels)
    {
        game.ProSv.PrevPort = who;
        var learns = Enumerable.Range(1, 30).Where(level =>
        {
            game.ProSv.PortNameLvl = [9, 9, 9];
            game.ProSv.PortNameLvl[(int)who] = level;
            return Stones.HasPortraitNewStone;
        });
        Assert.Equal(levels, string.Join(' ', learns));
    }

    [Fact]
    public void What_a_portrait_has_learnt_is_told_until_it_was_read()
    {
        (game.ProSv.PrevPort, game.ProSv.PortNameLvl) = (PortraitId.Old, [8, 6, 2]);
        game.SaveLocalGameData(SaveSection.ALL);
        game.DueStory = new() { PrevPort = PortraitId.Old, Level = 6 };
        world.Add(new StonesWindow()).OpenWindow();
        world.Play(3);
        Start();
        Assert.True(Stones.HasPortraitNewStone);
        world.Add(new StonesWindow()).OpenWindow();
        world.Play(3);
        world.Press(Key.Escape);
        world.Play(0.1);
        Start();
        Assert.False(Stones.HasPortraitNewStone);
    }
}
