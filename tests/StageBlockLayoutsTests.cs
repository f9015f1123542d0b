/*
 * Checks the board data of StageBlockLayouts for each portrait and level, without running a game.
 * One test proves the geometry cell by cell, one pins the totals, and one pins the list order of
 * two stones on a single board. The first two share the list of stages and FindCells, which turns
 * a block into grid cells.
 */
namespace VellowMere;

public class StageBlockLayoutsTests
{
    static readonly (PortraitId Portrait, int Level)[] stages =
        [.. from p in Enum.GetValues<PortraitId>() from level in Enumerable.Range(0, StageBlockLayouts.CountLevels(p)) select (p, level)];

    [Fact]
    public void The_blocks_of_a_board_do_not_overlap_float_or_stick_out()
    {
        foreach (var (portrait, level) in stages)
        {
            var taken = new HashSet<(int, int)>();
            // Add returns false for a cell that an earlier block has taken, so an overlap fails
            // here too.
            foreach (var b in StageBlockLayouts.GetStageBlockData(portrait, level))
                foreach (var cell in FindCells(b))
                    Assert.True(taken.Add(cell) && cell is ( >= 0 and < Grid.Width, >= 0 and < 10), $"{portrait} {level}: {b} at {cell}");
            // This pass needs the full set of cells, as a block may be listed before the one below
            // it. One supporting cell is enough: a block at X 3, Y 2 with Width 2 needs (3, 1) or
            // (4, 1).
            foreach (var b in StageBlockLayouts.GetStageBlockData(portrait, level))
                Assert.True(b.Y == 0 || FindCells(b).Any(cell => taken.Contains((cell.X, (int)b.Y - 1))), $"{portrait} {level}: {b} hangs in the air");
        }
    }

    /// <summary>Finds accidental changes in boards.txt. Update the numbers if you change a board.</summary>
    [Fact]
    public void All_boards_together_have_the_expected_number_of_blocks()
    {
        var boards = stages.Select(s => StageBlockLayouts.GetStageBlockData(s.Portrait, s.Level)).Distinct().ToList();
        var blocks = boards.SelectMany(b => b).ToList();
        Assert.Equal((103, 3024, 4135), (boards.Count, blocks.Count, blocks.Sum(b => FindCells(b).Count())));
        // Each block counts once, under its first color, so these four counts must add up to 3024.
        Assert.Equal(
            [(BlockColor.Red, 366, 14), (BlockColor.Gray, 1997, 226), (BlockColor.Purple, 351, 7), (BlockColor.Black, 310, 26)],
            blocks.GroupBy(b => b.Colors[0]).OrderBy(g => g.Key).Select(g => (g.Key, g.Count(), g.Count(b => b.IsMerged))));
    }

    /// <summary>The stones shoot in this order.</summary>
    [Fact]
    public void Big_gray_stones_are_in_the_order_of_their_numbers()
    {
        var stones = StageBlockLayouts.GetStageBlockData(PortraitId.Old, 6).Where(b => b is { Colors: [BlockColor.Gray], IsMerged: true });
        Assert.Equal([(13, 0), (1, 0)], stones.Select(b => (b.X, b.Y)));
    }

    static IEnumerable<(int X, int Y)> FindCells(BlockGroupData b) =>
        from x in Enumerable.Range(0, b.Width) from y in Enumerable.Range(0, b.Height) select ((int)b.X + x, (int)b.Y + y);
}
