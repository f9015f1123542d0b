/*
 * Lays one label over each cell of the board and rewrites them all every frame from grid.Cells, so
 * the text follows the blocks as they move. OnCreated builds the labels once, with column numbers
 * below the board and row numbers to its left; UpdateCells then changes nothing but their text.
 */
namespace VellowMere;

/// <summary>Writes on every cell of the board what it contains: `./look cells`.</summary>
public class DebugScreen(Grid grid) : Node
{
    /// <summary>
    /// Describe uses the number of a BlockColor as the index, so the order here must follow that
    /// enum. Entry 0 also stands for an empty cell.
    /// </summary>
    static readonly string[] colourLetters =
    [
        "<color=white>N</color>", "<color=red>R</color>", "<color=grey>G</color>",
        "<color=purple>P</color>", "<color=blue>B</color>", "<color=yellow>M</color>",
    ];

    readonly Label[,] cellTexts = new Label[Grid.Width, Grid.Height];

    protected override void OnCreated()
    {
        Layer = Engine.Layer.Foreground;
        for (var x = 0; x < Grid.Width; x++)
            for (var y = 0; y < Grid.Height; y++) cellTexts[x, y] = Add(CellLabel("", x - 0.5f, y + 0.5f));
        for (var x = 0; x < Grid.Width; x++) Add(CellLabel($"<color=white>{x}</color>", x - 0.5f, -0.8f));
        for (var y = 0; y < Grid.Height; y++) Add(CellLabel($"<color=yellow>{y}</color>", -1.5f, y + 0.5f));
        // Comes last because UpdateCells writes to every entry of cellTexts, and those must exist
        // by then.
        Start(UpdateCells());
    }

    static Label CellLabel(string text, float x, float y) =>
        new(text, 0.3f) { Position = new(x, y), Align = Align.Left, PivotY = 1, Alpha = 0.6f, LineHeight = 1, OutlineWidth = 0.15f };

    Steps UpdateCells()
    {
        for (; ; )
        {
            for (var x = 0; x < Grid.Width; x++)
                for (var y = 0; y < Grid.Height; y++) cellTexts[x, y].Text = Describe(grid.Cells[x, y]);
            yield return Frame;
        }
    }

    /// <summary>Returns colour and shape, first and last column, first and last row.</summary>
    static string Describe(Block? block) => block == null ? colourLetters[0] :
        $"{colourLetters[(int)block.Color]}{block.Shape.ToString().Trim('B')}\n{block.Column}/{block.Right}\n<color=yellow>{block.Row}/{block.Top}</color>";
}
