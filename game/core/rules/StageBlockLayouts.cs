/*
 * Parses the embedded board text once into a table from board name to blocks, from which later
 * queries are answered. A portrait's levels run through its own boards first, then through the
 * Final boards shared by all portraits. Level counts come from the board names, so each series
 * must be numbered from 0 without gaps.
 */
namespace VellowMere;

/// <summary>The blocks with which battles begin, read from `assets/stages/boards.txt`.</summary>
public static class StageBlockLayouts
{
    static readonly Dictionary<string, List<BlockGroupData>> stageBlockTable = ReadBoards();

    public static int CountLevels(PortraitId portrait) => CountOwnBoards(portrait) + CountBoards("Final");

    /// <summary>Returns the blocks with which a stage begins. Higher levels repeat the last stage.</summary>
    public static IReadOnlyList<BlockGroupData> GetStageBlockData(PortraitId portrait, int level)
    {
        var finalLevel = level - CountOwnBoards(portrait);
        // With 10 own boards, level 9 gives -1 and reads the portrait's board 9, while level 10
        // reads Final 0.
        return stageBlockTable[finalLevel < 0 ? $"{portrait} {level}" : $"Final {Math.Min(finalLevel, CountBoards("Final") - 1)}"];
    }

    static int CountOwnBoards(PortraitId portrait) => CountBoards($"{portrait}");
    static int CountBoards(string prefix) => stageBlockTable.Keys.Count(board => board.StartsWith(prefix));

    static Dictionary<string, List<BlockGroupData>> ReadBoards()
    {
        using var file = new StreamReader(typeof(StageBlockLayouts).Assembly.GetManifestResourceStream("stages/boards")!);
        // Blank lines separate the boards, and the first line of each is its name. A section
        // starting with # is dropped whole, and a repeated name makes ToDictionary throw.
        return file.ReadToEnd().ReplaceLineEndings("\n").Split("\n\n", StringSplitOptions.RemoveEmptyEntries)
            .Select(board => board.Trim().Split('\n', 2))
            .Where(board => board[0][0] != '#')
            .ToDictionary(board => board[0], board => ToBlockData(board[1]));
    }

    /// <summary>Converts a drawn board into blocks. `assets/stages/boards.txt` explains the signs.</summary>
    public static List<BlockGroupData> ToBlockData(string board)
    {
        // Reversed so that y = 0 is the bottom row of the drawing.
        var rows = board.Split('\n').Reverse().ToArray();
        var cells =
            from y in Enumerable.Range(0, rows.Length)
            from x in Enumerable.Range(0, rows[y].Length)
            where rows[y][x] != '.'
            select (Sign: rows[y][x], X: x, Y: y);
        var small = cells.Where(c => char.IsLower(c.Sign)).Select(c => new BlockGroupData(BlockShape.B1x1, GetColor(c.Sign), c.X, c.Y));
        // Cells with the same capital or digit form one block: R at x 2 to 3 and y 0 to 1 gives 2
        // x 2 at (2, 0). Two red blocks on one board therefore need different signs, such as R and
        // S.
        var big = cells.Where(c => !char.IsLower(c.Sign)).GroupBy(c => c.Sign).OrderBy(b => b.Key).Select(b =>
        {
            var (x, y) = (b.Min(c => c.X), b.Min(c => c.Y));
            return new BlockGroupData(BlockShapes.ShapeFromSize(b.Max(c => c.X) - x + 1, b.Max(c => c.Y) - y + 1), GetColor(b.Key), x, y);
        });
        return [.. small, .. big];
    }

    static BlockColor GetColor(char sign) => sign switch
    {
        'r' or 'R' or 'S' or 'T' => BlockColor.Red,
        'g' or (>= '1' and <= '9') => BlockColor.Gray,
        'p' or 'P' or 'Q' => BlockColor.Purple,
        'k' or 'K' or 'L' or 'M' => BlockColor.Black,
        'm' => BlockColor.Mix,
        _ => throw new FormatException($"The boards have no sign '{sign}'."),
    };
}
