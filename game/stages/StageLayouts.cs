namespace VellowMere;

/// One block that stands on the board when a stage begins; (X, Y) is its lower left cell.
public readonly record struct StageBlockSpec(BlockShape Shape, BlockColor Color, int X, int Y);

/// The boards on which the battles begin, as drawn in assets/stages/boards.txt.
public static class StageLayouts
{
    static readonly Dictionary<string, List<StageBlockSpec>> boards = Read();

    /// Each portrait's own boards, then the ten that all three share.
    public static int Levels(PortraitId portrait) => Own(portrait) + Shared;

    public static IReadOnlyList<StageBlockSpec> Of(PortraitId portrait, int level) =>
        boards[level < Own(portrait) ? $"{portrait} {level}" : $"Final {level - Own(portrait)}"];

    const int Shared = 10;
    static int Own(PortraitId portrait) => portrait == PortraitId.Chris ? 33 : 30;

    static Dictionary<string, List<StageBlockSpec>> Read()
    {
        using var file = new StreamReader(typeof(StageLayouts).Assembly.GetManifestResourceStream("stages/boards")!);
        return file.ReadToEnd().ReplaceLineEndings("\n").Split("\n\n", StringSplitOptions.RemoveEmptyEntries)
            .Select(board => board.Trim().Split('\n'))
            .Where(lines => lines[0][0] != '#')
            .ToDictionary(lines => lines[0], lines => Blocks([.. lines.Skip(1).Reverse()]));
    }

    /// Rows from the floor up. Small blocks come first, then the big ones by their signs.
    public static List<StageBlockSpec> Blocks(string[] rows)
    {
        var cells =
            from y in Enumerable.Range(0, rows.Length)
            from x in Enumerable.Range(0, rows[y].Length)
            where rows[y][x] != '.'
            select (Sign: rows[y][x], X: x, Y: y);
        var small = cells.Where(c => char.IsLower(c.Sign)).Select(c => new StageBlockSpec(BlockShape.B1x1, Color(c.Sign), c.X, c.Y));
        var big = cells.Where(c => !char.IsLower(c.Sign)).GroupBy(c => c.Sign).OrderBy(b => b.Key).Select(b =>
        {
            var (x, y) = (b.Min(c => c.X), b.Min(c => c.Y));
            return new StageBlockSpec(Shapes.Big(b.Max(c => c.X) - x + 1, b.Max(c => c.Y) - y + 1), Color(b.Key), x, y);
        });
        return [.. small, .. big];
    }

    static BlockColor Color(char sign) => sign switch
    {
        'r' or 'R' or 'S' or 'T' => BlockColor.Red,
        'g' or (>= '1' and <= '9') => BlockColor.Gray,
        'p' or 'P' or 'Q' => BlockColor.Purple,
        'k' or 'K' or 'L' or 'M' => BlockColor.Black,
        'm' => BlockColor.Mix,
        _ => throw new FormatException($"The boards have no sign '{sign}'."),
    };
}
