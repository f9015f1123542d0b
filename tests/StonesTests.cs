/*
 * Tests the jewel and gray stone upgrades through the window and the save files. OpenGame builds a
 * new world and loads what is in SaveFolder, so calling it again in a test works as a restart:
 * only saved values survive. The tests set values, press keys in the window, restart and compare.
 */
namespace VellowMere;

public sealed class StonesTests : TestWithSaveFolder
{
    World world = null!;
    GameManager game = null!;

    public StonesTests() => OpenGame();

    void OpenGame()
    {
        world = new(1);
        game = world.PersistentScene.Add(new GameManager(new() { SaveFolder = SaveFolder }));
        game.LoadLocalGameData();
        world.LoadScene(new ManorScene());
        game.RecSv.RecordsStageComplete[0] = 0.5f;              // not the first run, so no lesson opens
    }

    void OpenWindow()
    {
        game.ProSv.PortNameLvl = [4, 1, 1];
        world.ShowFeatureButton(FeatureButton.Stones()).Press();
    }

    /// <summary>
    /// Going from level n to n + 1 costs 400 * (n + 1). All eight sizes cost 400 * 36 = 14,400, so
    /// 14,500 leaves 100. From level 8 on nothing is sold, and a saved 11 is left as it is.
    /// </summary>
    [Theory]
    [InlineData(399, 0, 399, 0)]
    [InlineData(1199, 0, 799, 1)]
    [InlineData(1200, 0, 0, 2)]
    [InlineData(14_500, 0, 100, 8)]
    [InlineData(3200, 7, 0, 8)]
    [InlineData(50_000, 8, 50_000, 8)]
    [InlineData(50_000, 11, 50_000, 11)]
    public void Each_new_jewel_size_costs_more_than_the_last(int redFragments, int jewelLevel, int redFragmentsAfter, int jewelLevelAfter)
    {
        game.MonSv.RedFrag = redFragments;
        game.StoSv.JewelLvl = jewelLevel;
        game.SaveLocalGameData(SaveSection.ALL);
        OpenWindow();
        for (var presses = 0; presses < 40; presses++) world.Play(0.6, new(PressedKeys: [Key.Enter]));
        Assert.Null(world.Find<StonesWindow>());                // with nothing left to buy, Enter presses "Back"
        Assert.Empty(world.Errors);
        OpenGame();
        Assert.Equal((redFragmentsAfter, jewelLevelAfter), (game.MonSv.RedFrag, game.StoSv.JewelLvl));
    }

    [Fact]
    public void A_bought_jewel_size_is_saved_at_once()
    {
        // The 500 is not saved here, so the 100 found after the restart can come only from the
        // purchase.
        game.MonSv.RedFrag = 500;
        OpenWindow();
        world.Play(1);
        world.Press(Key.Enter);
        OpenGame();
        Assert.Equal((100, 1), (game.MonSv.RedFrag, game.StoSv.JewelLvl));
    }

    [Theory]
    [InlineData(PortraitId.Chris, "9 12 15 18 21 24 27 30")]
    [InlineData(PortraitId.Old, "6 9 12 15 18 21 24 27")]
    [InlineData(PortraitId.Knight, "6 9 12 15 18 21 24 27")]
    public void Portraits_unlock_a_new_gray_stone_size_at_certain_levels(PortraitId portraitId, string levels)
    {
        game.ProSv.PrevPort = portraitId;
        var learns = Enumerable.Range(1, 30).Where(level =>
        {
            // The others stand at 9, a level at which each portrait learns. They must not count,
            // as only the level of PrevPort does.
            game.ProSv.PortNameLvl = [9, 9, 9];
            game.ProSv.PortNameLvl[(int)portraitId] = level;
            return Stones.HasNewGrayStone;
        });
        Assert.Equal(levels, string.Join(' ', learns));
    }

    [Fact]
    public void A_portraits_new_gray_stone_size_is_shown_until_the_player_closes_the_window()
    {
        game.ProSv.PrevPort = PortraitId.Old;
        game.ProSv.PortNameLvl = [8, 6, 2];
        game.SaveLocalGameData(SaveSection.ALL);
        game.PendingStory = new() { PrevPort = PortraitId.Old, Level = 6 };
        world.Add(new StonesWindow()).OpenWindow();
        world.Play(3);
        // A restart with the window still open must keep the mark. Only the second round, closed
        // with Escape, may clear it for good.
        OpenGame();
        Assert.True(Stones.HasNewGrayStone);
        world.Add(new StonesWindow()).OpenWindow();
        world.Play(3);
        world.Press(Key.Escape);
        world.Play(0.1);
        OpenGame();
        Assert.False(Stones.HasNewGrayStone);
    }
}
