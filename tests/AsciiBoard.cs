namespace VellowMere;

/// <summary>A board in the signs of assets/stages/boards.txt, top row first, the floor last: small letters are small blocks,
/// one capital or number fills one big block.</summary>
static class AsciiBoard
{
    /// <summary>A battle in the player's first turn, with nothing on the board but this. A stunned portrait adds nothing.</summary>
    public static Grid LoadBattle(string board, bool isPortraitStunned = true)
    {
        _ = new World();
        var grid = BattleShows.LoadFirstTurn(PortraitId.Old, 5);
        BattleShows.ReplaceBlocks(grid, board);
        if (isPortraitStunned) grid.Christina.StunOn();
        return grid;
    }

    /// <summary>Plays step by step; returns how many it took.</summary>
    public static int PlayUntil(Func<bool> condition, int maxSteps = 3000)
    {
        for (var steps = 0; steps < maxSteps; steps++)
        {
            if (condition()) return steps;
            World.Current.Advance(World.StepTime);
        }
        throw new TimeoutException(string.Join("\n", World.Current.Errors));
    }

    /// <summary>As wide as what it is compared with; big blocks of a colour are counted from the lower left.</summary>
    public static string Draw(Grid grid, string template)
    {
        var signs = new Dictionary<Block, char>();
        foreach (var block in grid.Blocks)
            signs[block] = block.IsBig
                ? (char)("?R1PK"[(int)block.Color] + signs.Keys.Count(b => b.IsBig && b.Color == block.Color))
                : "?rgpkm"[(int)block.Color];
        return Draw(template, (x, y) => grid.Cells[x, y] is { } b ? signs[b] : '.');
    }

    /// <summary>Rows from the highest that is not empty.</summary>
    public static string Draw(string template, Func<int, int, char> getSign)
    {
        var width = (template + '\n').IndexOf('\n');
        var rows = Enumerable.Range(0, Grid.H).Select(y => string.Concat(Enumerable.Range(0, width).Select(x => getSign(x, y))));
        return string.Join('\n', rows.Reverse().SkipWhile(row => row.All(c => c == '.')));
    }
}
