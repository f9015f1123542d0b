/*
 * Tests how Grid.MergeBlocks joins blocks of one colour into larger ones. Boards are drawn as
 * text: a small letter is a single cell, a capital letter or a digit marks the cells of one merged
 * block, and a dot is empty. AsciiBoard loads such a drawing into a battle, the test sets the
 * merge levels and calls MergeBlocks, and the grid is drawn again for comparison.
 */
namespace VellowMere;

public class MergingTests
{
    /// <summary>The rule, how large red and gray blocks may merge (0: 2 x 2 cells), and the board before and after.</summary>
    public static TheoryData<string, int, int, string, string> MergeCases => new()
    {
        { "the largest that fits", 8, 0,
            """
            rrrr
            rrrr
            rrrr
            rrrr
            """,
            """
            RRRR
            RRRR
            RRRR
            RRRR
            """ },
        { "no larger than the player's jewels grow", 0, 0,
            """
            rrrr
            rrrr
            rrrr
            rrrr
            """,
            """
            TTUU
            TTUU
            RRSS
            RRSS
            """ },
        { "upright before square, even if a row is left over", 1, 0,
            """
            rrrr
            rrrr
            rrrr
            rrrr
            """,
            """
            rrrr
            RRSS
            RRSS
            RRSS
            """ },
        { "of equal areas the wider one", 4, 0,
            """
            rrrr
            rrrr
            rr..
            rr..
            """,
            """
            SSSS
            SSSS
            RR..
            RR..
            """ },
        { "the lowest, then the leftmost wins", 0, 0,
            """
            .rr....
            rrr.rrr
            rr..rrr
            """,
            """
            .rr....
            RRr.SSr
            RR..SSr
            """ },
        { "a big one is taken into a larger one, but not when it sticks out", 8, 0,
            """
            rrrr....
            rrrr.rr.
            RRrr.rSS
            RRrr..SS
            """,
            """
            RRRR....
            RRRR.rr.
            RRRR.rSS
            RRRR..SS
            """ },
        { "purple and black only to 2 x 2, ore never", 8, 8,
            """
            ppp.kkk.mm
            ppp.kkk.mm
            """,
            """
            PPp.KKk.mm
            PPp.KKk.mm
            """ },
        { "each colour by its own measure", 0, 5,
            """
            gggrrr
            gggrrr
            gggrrr
            """,
            """
            111rrr
            111RRr
            111RRr
            """ },
    };

    /// <summary>
    /// Reading the cases: level 0 allows 2 x 2 cells, 1 also two wide and three high, 5 also 3 x 3,
    /// and 8 also 4 x 4. In the case with the big block, RR lies wholly inside the 4 x 4 square and
    /// is absorbed. SS shares one cell with the 2 x 2 square to its upper left and sticks out of
    /// it, so both stay as they are.
    /// </summary>
    [Theory]
    [MemberData(nameof(MergeCases))]
    public void Blocks_merge_in_a_fixed_order(string rule, int redMergeLevel, int grayMergeLevel, string before, string after)
    {
        var grid = AsciiBoard.LoadBattle(before);
        Game.StoSv.JewelLvl = redMergeLevel;
        grid.GrayMergeLevel = grayMergeLevel;
        grid.MergeBlocks();
        // The rule is put before both boards so that a failure names its case.
        Assert.Equal(rule + "\n" + after, rule + "\n" + AsciiBoard.Draw(grid, after));
    }

    [Fact]
    public void Gray_stones_do_not_merge_in_the_first_battle()
    {
        var grid = AsciiBoard.LoadBattle("gg\ngg");
        // Set after loading and before merging, since MergeBlocks looks at the level of the first
        // portrait. At 0, even a complete square of gray stays apart.
        Game.ProSv.PortNameLvl[0] = 0;
        grid.MergeBlocks();
        Assert.Equal("gg\ngg", AsciiBoard.Draw(grid, ".."));
    }

    [Fact]
    public void A_jewel_in_an_iron_chain_does_not_merge()
    {
        var grid = AsciiBoard.LoadBattle("rr\nrr");
        // One chained cell is enough to spoil the square. The same grid merges once the chain is
        // gone, which shows that nothing else held it back.
        grid.Cells[1, 1]!.Chained = new Node();
        grid.MergeBlocks();
        Assert.Equal("rr\nrr", AsciiBoard.Draw(grid, ".."));
        grid.Cells[1, 1]!.Chained = null;
        grid.MergeBlocks();
        Assert.Equal("RR\nRR", AsciiBoard.Draw(grid, ".."));
    }

    [Fact]
    public void A_merged_stone_has_full_health_and_replaces_its_parts()
    {
        // A 2 x 2 stone and five single ones fill the 3 x 3 square.
        var grid = AsciiBoard.LoadBattle("ggg\n11g\n11g");
        grid.GrayMergeLevel = 5;
        grid.MergeBlocks();
        var stone = Assert.Single(grid.Blocks);
        // The position is the centre: cells 0 to 2 in both directions give (1, 1).
        Assert.Equal((BlockShape.B3x3, 7, new Vector2(1, 1)), (stone.Shape, stone.Health, stone.Position));
        // The parts must be gone from the scene as well as from the grid's list, or they would
        // still be drawn under the new stone.
        Assert.Equal([stone], grid.Children.OfType<Block>());
    }
}
