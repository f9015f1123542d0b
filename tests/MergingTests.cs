namespace VellowMere;

public class MergingTests
{
    /// <summary>Boards before and after one pass, by the highest merge level of red and of gray.</summary>
    public static TheoryData<string, int, int, string, string> Passes => new()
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
        { "upright before square, and no second try for the rest", 1, 0,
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
            .rr
            rrr
            rr.
            """,
            """
            .rr
            RRr
            RR.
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
        { "purple and black only to squares, mixed never", 8, 8,
            """
            ppp.kkk.
            ppp.kkk.
            """,
            """
            PPp.KKk.
            PPp.KKk.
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

    [Theory]
    [MemberData(nameof(Passes))]
    public void Blocks_merge_in_one_ordered_pass(string what, int redLevel, int grayLevel, string before, string after)
    {
        var grid = DrawnBoard.Battle(before);
        Game.StoSv.JewelLvl = redLevel;
        grid.GrayMergeLevel = grayLevel;
        grid.MergeBlocks();
        Assert.Equal(what + "\n" + after, what + "\n" + DrawnBoard.Draw(grid, after));
    }

    [Fact]
    public void Gray_stones_stay_small_in_the_very_first_battle()
    {
        var grid = DrawnBoard.Battle("gg\ngg");
        Game.ProSv.PortNameLvl[0] = 0;
        grid.MergeBlocks();
        Assert.Equal("gg\ngg", DrawnBoard.Draw(grid, ".."));
    }

    [Fact]
    public void A_chain_holds_a_jewel_back()
    {
        var grid = DrawnBoard.Battle("rr\nrr");
        grid.Cells[1, 1]!.Chained = new Node();
        grid.MergeBlocks();
        Assert.Equal("rr\nrr", DrawnBoard.Draw(grid, ".."));
        grid.Cells[1, 1]!.Chained = null;
        grid.MergeBlocks();
        Assert.Equal("RR\nRR", DrawnBoard.Draw(grid, ".."));
    }

    [Fact]
    public void A_merged_stone_is_whole_and_leaves_nothing_behind()
    {
        var grid = DrawnBoard.Battle("ggg\n11g\n11g");
        grid.GrayMergeLevel = 5;
        grid.MergeBlocks();
        var stone = Assert.Single(grid.Blocks);
        Assert.Equal((BlockShape.B3x3, 7, new Vector3(1, 1, 0)), (stone.Shape, stone.Health, stone.Position));
        Assert.Equal([stone], grid.Children.OfType<Block>());
    }
}
