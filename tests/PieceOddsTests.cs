/*
 * Tests the random choice of pieces. The first test calculates the odds 4000 times from a bare
 * grid and the saved portrait levels, draws a colour and a shape from the results, and compares
 * their shares with a table of percentages. The second plays turns in a real battle through the
 * Battle helper and looks at the piece the player gets in each one.
 */
namespace VellowMere;

public class PieceOddsTests
{
    const PortraitId Lady = PortraitId.Chris, OldMan = PortraitId.Old, Knight = PortraitId.Knight;

    /// <summary>Percentages of red, gray, purple, black and ore blocks, and of pieces with two blocks. Many big gray stones bring more red blocks.</summary>
    [Theory]
    [InlineData("the first stages are red against gray", Lady, 0, 0, 0, 0, true, "100 0 0 0 0", 100)]
    [InlineData("", Lady, 0, 0, 0, 5, true, "100 0 0 0 0", 0)]
    [InlineData("", Lady, 2, 0, 0, 0, false, "0 100 0 0 0", 0)]
    [InlineData("an easy start", Lady, 8, 0, 0, 0, true, "49 51 0 0 0", 40)]
    [InlineData("", Lady, 8, 0, 0, 3, true, "96 4 0 0 0", 40)]
    [InlineData("ore", Lady, 31, 0, 0, 0, true, "49 36 0 0 15", 39)]
    [InlineData("purple jewels", OldMan, 20, 10, 0, 0, true, "33 37 30 0 0", 34)]
    [InlineData("", OldMan, 20, 10, 0, 5, true, "94 6 0 0 0", 40)]
    [InlineData("black stones", Knight, 20, 0, 4, 0, false, "20 80 0 0 0", 40)]
    [InlineData("", Knight, 20, 0, 5, 0, false, "40 40 0 20 0", 36)]
    public void The_odds_of_pieces_depend_on_the_portrait_and_on_gray_stones(
        string _, PortraitId portraitId, int ladyLevel, int oldManLevel, int knightLevel, int bigGrayStones, bool isForPlayer, string colourPercentages, int twoCellPercentage)
    {
        var world = new World(7);
        var grid = new Grid { HeroHealth = 900 };
        world.LoadScene(new Node { Children = { grid } });
        Game.ProSv = new() { SelectedPort = portraitId, PortNameLvl = [ladyLevel, oldManLevel, knightLevel] };
        // The stones are two columns wide, so they are placed two columns apart: five of them have
        // their centres at 0.5, 2.5 and so on up to 8.5, and none overlap.
        for (var i = 0; i < bigGrayStones; i++) grid.Register(new Block(BlockColor.Gray, BlockShape.B2x2) { Position = new(2 * i + 0.5f, 0.5f) });

        const int draws = 4000;
        var odds = Enumerable.Range(0, draws).Select(_ => PieceOdds.Calculate(isForPlayer, grid)).ToList();
        var drawn = odds.Select(o => o.PickColor()).ToList();
        var kinds = new[] { BlockColor.Red, BlockColor.Gray, BlockColor.Purple, BlockColor.Black, BlockColor.Mix };
        var expected = colourPercentages.Split(' ').Select(int.Parse).ToArray();
        // With 4000 draws the standard deviation of a share is at most about 0.8 percentage
        // points, so the tolerance of 3 is nearly four times as wide.
        for (var i = 0; i < kinds.Length; i++)
            Assert.InRange(drawn.Count(c => c == kinds[i]) * 100.0 / draws, expected[i] - 3, expected[i] + 3);
        Assert.InRange(odds.Count(o => o.PickShape() == BlockShape.I2x2) * 100.0 / draws, twoCellPercentage - 3, twoCellPercentage + 3);
    }

    [Fact]
    public void Each_piece_of_the_player_contains_a_jewel()
    {
        var battle = new Battle("r");
        for (var piece = 0; piece < 20; piece++)
        {
            Assert.Contains(battle.WaitForPlayerTurn().DroppingBlock.Find<BlockGroup>()!.Blocks, b => b.Color is BlockColor.Red or BlockColor.Purple);
            // Clearing the board keeps the twenty dropped pieces from piling up. ToList takes a
            // snapshot first, because the loop removes blocks from the grid it reads.
            foreach (var block in battle.Grid.Blocks.ToList()) battle.Grid.Remove(block);
            battle.Press(Key.Down);
            Assert.True(battle.WaitFor(() => !battle.DroppingBlock.UpdateEnable));
        }
    }
}
