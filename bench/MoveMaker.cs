namespace VellowMere;

/// <summary>Makes moves on a board: a random one, or where there is most room. Where a shadow shows the way he follows it.</summary>
public class MoveMaker(Grid grid, InputSimulator hands, Random dice, bool careful)
{
    public void Move()
    {
        var shadow = grid.Spawner.Tutorial.FindAll<Sprite>().Where(s => s.Picture is "target-1x1" or "target-2x2").ToList();      // over which the piece has to fall, or the jewel that has to be tapped
        if (shadow.Find(s => s.Picture == "target-2x2") is { } wanted) TapTwice(wanted.WorldPosition.X - 0.5f, wanted.WorldPosition.Y - 0.5f);
        else if (grid.Blocks.Where(b => b.IsBig && b.Color is BlockColor.Red or BlockColor.Purple).ToList() is { Count: > 0 } jewels && dice.Next(3) == 0)
        {
            var jewel = jewels[dice.Next(jewels.Count)];
            TapTwice(jewel.X, jewel.Y);
        }
        else Drop(shadow.Count > 0 ? (int)shadow.Min(s => s.WorldPosition.X) : careful && !grid.Spawner.Tutorial.IsActive ? FindLowestColumn() : dice.Next(Grid.W - 1));
    }

    void TapTwice(float x, float y)
    {
        hands.Tap(x, y);
        hands.Tap(x, y);
    }

    void Drop(int column)
    {
        for (var spins = dice.Next(4); spins > 0; spins--) hands.Press(Key.Up);
        var way = column + 0.5f - grid.DroppingBlock.X;
        for (var steps = MathF.Abs(way); steps >= 1; steps--) hands.Press(way < 0 ? Key.Left : Key.Right);
        hands.Press(Key.Down);
    }

    int FindLowestColumn() => Enumerable.Range(0, Grid.W - 1).MinBy(x => GetColumnHeight(x) + GetColumnHeight(x + 1));
    int GetColumnHeight(int x) => Enumerable.Range(0, Grid.H).LastOrDefault(y => grid.Cells[x, y] != null, -1);
}
