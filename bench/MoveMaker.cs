/*
 * Picks one move for the current board and queues its input. A marked jewel comes first, then by a
 * chance of one in three a big red or purple jewel, then a marked column, and last a column of its
 * own choice.
 */
namespace VellowMere;

/// <summary>Makes random moves on a board, or careful ones: onto the lowest columns. Follows the hints of the scripted battles.</summary>
public class MoveMaker(Grid grid, InputSimulator input, Random random, bool isCareful)
{
    public void Move()
    {
        // where a hint asks for a piece or a tap
        var marks = grid.Spawner.Tutorial.FindAll<Sprite>().Where(s => s.Picture is "target-1x1" or "target-2x2").ToList();
        if (marks.Find(s => s.Picture == "target-2x2") is { } markedJewel)
        {
            // The mark's position is its centre: one at 4.5 covers columns 4 and 5, and the tap
            // goes to 4.
            TapTwice(markedJewel.WorldPosition.X - 0.5f, markedJewel.WorldPosition.Y - 0.5f);
            return;
        }
        var jewels = grid.Blocks.Where(b => b.IsBig && b.Color is BlockColor.Red or BlockColor.Purple).ToList();
        if (jewels.Count > 0 && random.Next(3) == 0)
        {
            var jewel = jewels[random.Next(jewels.Count)];
            TapTwice(jewel.X, jewel.Y);
        }
        else if (marks.Count > 0) Drop((int)marks.Min(s => s.WorldPosition.X));
        else Drop(isCareful && !grid.Spawner.Tutorial.IsActive ? FindLowestColumn() : random.Next(Grid.Width - 1));
    }

    void TapTwice(float x, float y)
    {
        input.Tap(x, y);
        input.Tap(x, y);
    }

    void Drop(int column)
    {
        for (var spins = random.Next(4); spins > 0; spins--) input.Press(Key.Up);
        // The piece is two columns wide, so its centre belongs at column + 0.5. For column 3 and a
        // piece at 1.5 the distance is 2: two presses to the right.
        var distance = column + 0.5f - grid.DroppingBlock.X;
        for (var steps = MathF.Abs(distance); steps >= 1; steps--) input.Press(distance < 0 ? Key.Left : Key.Right);
        input.Press(Key.Down);
    }

    /// <summary>
    /// Adds the heights of both columns under the piece; the leftmost pair wins a tie.
    /// </summary>
    int FindLowestColumn() => Enumerable.Range(0, Grid.Width - 1).MinBy(x => GetColumnHeight(x) + GetColumnHeight(x + 1));
    int GetColumnHeight(int x) => Enumerable.Range(0, Grid.Height).LastOrDefault(y => grid.Cells[x, y] != null, -1);
}
