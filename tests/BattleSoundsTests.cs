namespace VellowMere;

public class BattleSoundsTests
{
    readonly Ear ear = new();

    Grid Battle(string drawn)
    {
        var grid = DrawnBoard.Battle(drawn);
        World.Current.Audio = ear;
        return grid;
    }

    [Fact]
    public void A_chain_climbs_with_each_burst_and_comes_to_an_end()
    {
        var grid = Battle("""
            RR......
            RRrrrrrr
            """);
        grid.Start(grid.DestroyBlocks([grid.Cells[0, 0]!], ChainKind.PlayerTap));
        World.Current.Play(5);
        var notes = ear.Heard.Where(h => h.Sound.StartsWith("Bump.note-")).Select(h => 12 * (h.Sound[^1] - '0' + Math.Log2(h.Pitch))).ToList();
        Assert.Equal(7, notes.Count);
        Assert.Equal(notes.Order().Distinct(), notes);
        Assert.Single(ear.Heard, h => h.Sound == "Bump.end-2");
    }

    [Fact]
    public void The_gold_line_trembles_once_when_a_stack_comes_close()
    {
        Battle(string.Join('\n', Enumerable.Repeat("g", Grid.OverflowRow - 1)));
        World.Current.Play(3);
        Assert.Single(ear.Heard, h => h.Sound == "Bump.line");
    }
}
