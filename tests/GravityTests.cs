/*
 * Checks how blocks fall, land and end a battle on boards drawn as text. AsciiBoard.LoadBattle
 * turns a drawing into a grid, with the first line as the top row and row 0 at the bottom.
 * DropBlocks is a coroutine, so the tests start it on the grid and play until it stops or a block
 * has the state they want to see.
 */
namespace VellowMere;

public class GravityTests
{
    [Theory]
    [InlineData("""
        gr.kk
        .r...
        ....p
        """, """
        .r..k
        gr.kp
        """, "each small block falls on its own")]
    [InlineData("""
        RR.SS
        RR.SS
        .....
        g....
        """, """
        SS...
        SS.RR
        g..RR
        """, "a big one rests on a single corner")]
    [InlineData("""
        g.g
        RRR
        RRR
        ...
        ...
        """, """
        g.g
        RRR
        RRR
        """, "what stands on others falls with them")]
    public void Blocks_fall_until_something_supports_them(string before, string after, string rule)
    {
        var grid = AsciiBoard.LoadBattle(before);
        var fall = grid.Start(grid.DropBlocks(grid.Blocks));
        AsciiBoard.PlayUntil(() => !fall.IsRunning);
        // The rule stands in both texts only so that a failure shows which one was broken.
        Assert.Equal(rule + "\n" + after, rule + "\n" + AsciiBoard.Draw(grid, after));
        // The cells alone could be right while a block is still drawn elsewhere, so the positions
        // are compared with them.
        Assert.All(grid.Blocks, b => Assert.Equal(new Vector2(b.Column + b.CentreOffset.X, b.Row + b.CentreOffset.Y), b.Position));
    }

    [Fact]
    public void Falling_blocks_accelerate_to_one_cell_per_step()
    {
        var grid = AsciiBoard.LoadBattle("r" + string.Concat(Enumerable.Repeat("\n.", 11)));
        var block = grid.Cells[0, 11]!;
        var fall = grid.Start(grid.DropBlocks([block]));
        var heights = new List<float> { block.Y };
        // The condition doubles as a probe: it notes the height at each check until the fall ends.
        AsciiBoard.PlayUntil(() => { heights.Add(block.Y); return !fall.IsRunning; });
        var speeds = heights.Skip(1).Zip(heights.Skip(2), (a, b) => a - b).ToList();
        // Each step is about 1.2 times as long as the one before, 0.144, 0.173, 0.207, until the
        // limit of one cell.
        Assert.Equal([0.144f, 0.173f, 0.207f], speeds.Take(3).Select(s => MathF.Round(s, 3)));
        Assert.Equal(1, speeds.Max(), 0.001f);
        Assert.Equal(0, block.Y);
    }

    [Fact]
    public void A_block_above_the_danger_line_ends_the_battle()
    {
        var grid = AsciiBoard.LoadBattle(string.Join('\n', Enumerable.Repeat("g", 13)));
        // Thirteen stones fill rows 0 to 12. Those up to row 11 are harmless; the one in row 12
        // ends the battle.
        Assert.False(grid.CheckFullGameOver(grid.Blocks.Where(b => b.Row < 12)));
        Assert.True(grid.CheckFullGameOver(grid.Blocks));
        Assert.True(grid.Referee.GameIsEnd);
        Assert.False(grid.DroppingBlock.UpdateEnable);
    }

    [Fact]
    public void A_landing_block_looks_squashed_but_keeps_its_size()
    {
        var grid = AsciiBoard.LoadBattle("r\n.\n.\n.\n.");
        var stone = grid.Blocks.Single();
        grid.Start(grid.DropBlocks([stone]));
        Assert.Equal(0, grid.GetColumnHeight(0));               // falling blocks do not count
        AsciiBoard.PlayUntil(() => !stone.IsFalling);
        AsciiBoard.PlayUntil(() => stone.GetInterpolatedWorldMatrix().M22 < 0.95f, 5);
        // The squashing shows only in the matrix used for drawing. Position and scale stay exact
        // for code that reads them.
        Assert.Equal((default, Vector2.One), (stone.Position, stone.Scale));
        AsciiBoard.PlayUntil(() => stone.GetInterpolatedWorldMatrix().IsIdentity, 12);
        Assert.Equal(1, grid.GetColumnHeight(0));
    }
}
