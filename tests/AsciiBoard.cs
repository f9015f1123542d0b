namespace VellowMere;

/// <summary>Reads and writes boards as text. assets/stages/boards.txt explains the signs.</summary>
static class AsciiBoard
{
    /// <summary>Starts a battle in the player's first turn, with only these blocks on the board. A stunned portrait does not attack.</summary>
    public static Grid LoadBattle(string board, bool isPortraitStunned = true)
    {
        _ = new World();
        var grid = BattlePreviews.LoadFirstTurn(PortraitId.Old, 5);
        BattlePreviews.ReplaceBlocks(grid, board);
        if (isPortraitStunned) grid.Christina.StunOn();
        return grid;
    }

    /// <summary>Plays until the condition is true, or throws if that takes too long. Returns the number of fixed steps.</summary>
    public static int PlayUntil(Func<bool> condition, int maxSteps = 3000)
    {
        for (var steps = 0; steps < maxSteps; steps++)
        {
            if (condition()) return steps;
            World.Current.Advance(World.StepTime);
        }
        throw new TimeoutException(string.Join("\n", World.Current.Errors));
    }

    /// <summary>Returns the board as text, as wide as the template. Empty rows at the top are left out.</summary>
    public static string Draw(Grid grid, string template)
    {
        var signs = new Dictionary<Block, char>();
        foreach (var block in grid.Blocks)
            signs[block] = block.IsBig
                ? (char)("?R1PK"[(int)block.Color] + signs.Keys.Count(b => b.IsBig && b.Color == block.Color))
                : "?rgpkm"[(int)block.Color];
        return Draw(template, (x, y) => grid.Cells[x, y] is { } b ? signs[b] : '.');
    }

    /// <summary>Returns a board as text, as wide as the template. `getSign` gets column and row.</summary>
    public static string Draw(string template, Func<int, int, char> getSign)
    {
        var width = (template + '\n').IndexOf('\n');
        var rows = Enumerable.Range(0, Grid.Height).Select(y => string.Concat(Enumerable.Range(0, width).Select(x => getSign(x, y))));
        return string.Join('\n', rows.Reverse().SkipWhile(row => row.All(c => c == '.')));
    }
}
