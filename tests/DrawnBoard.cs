namespace VellowMere;

/// A board in the signs of assets/stages/boards.txt, top row first, the floor last: small letters are small blocks,
/// one capital or number fills one big block.
static class DrawnBoard
{
    public static Grid Lay(string drawn)
    {
        _ = new World();
        var grid = World.Current.Add(new Grid());
        World.Current.Add(new Christina(PortraitId.Chris));
        GameManager.Current.ProSv.PortNameLvl[0] = 5;
        Lay(grid, drawn);
        return grid;
    }

    public static void Lay(Grid grid, string drawn)
    {
        foreach (var s in StageLayouts.Blocks([.. drawn.Split('\n').Reverse()]))
            foreach (var block in Grid.CreateBlocks(new(s.Shape, s.Color, s.X, s.Y))) grid.Register(block);
        grid.UpdateGridMaxMin();
    }

    /// As wide as needed for what it is compared with; big blocks of a colour are counted from the lower left.
    public static string Draw(Grid grid, int width)
    {
        var signs = new Dictionary<Block, char>();
        foreach (var block in grid.Blocks)
        {
            var small = "?rgpkm"[(int)block.Color];
            signs[block] = block.IsBig ? (char)(BigSign(block.Color) + signs.Keys.Count(b => b.IsBig && b.Color == block.Color)) : small;
        }
        var rows = from y in Enumerable.Range(0, Grid.H)
                   select string.Concat(Enumerable.Range(0, width).Select(x => grid.Cells[x, y] is { } b ? signs[b] : '.'));
        return string.Join('\n', rows.Reverse().SkipWhile(row => row.All(c => c == '.')));
    }

    static char BigSign(BlockColor color) => color switch { BlockColor.Red => 'R', BlockColor.Gray => '1', BlockColor.Purple => 'P', _ => 'K' };
}
