namespace VellowMere;

/// Plays one battle by keys and taps alone, without looking at the board, and watches that everything on it agrees.
public class RandomPlayer
{
    const double Frame = 0.1;
    /// The longest way from one move of the player to his next: a special attack after a long chain.
    const double LongestTurn = 90;
    const int MostMoves = 400;

    readonly World world;
    readonly Random dice;
    readonly Grid grid;
    readonly Queue<Input> keys = new();
    double waited;

    public RandomPlayer(int seed)
    {
        dice = new Random(seed);
        world = new World(seed);
        DrawRecords(GameManager.Current);
        var progress = GameManager.Current.ProSv;
        BattleScene.Load(progress.SelectedPort, progress.PortNameLvl[(int)progress.SelectedPort]);
        grid = world.Find<Grid>()!;
    }

    public double PlayedSeconds => world.Time;

    /// Any portrait at any stage, with any upgrades.
    void DrawRecords(GameManager game)
    {
        game.ProSv.SelectedPort = (PortraitId)dice.Next(3);
        game.ProSv.PortNameLvl = [.. Enum.GetValues<PortraitId>().Select(p => dice.Next(StageLayouts.Levels(p)))];
        game.StoSv.JewelLvl = dice.Next(9);
        game.MedSv.MediLvl = [.. game.MediData.Select(m => dice.Next(m.MaxLevel + 1))];
        game.RebuildTables();
        game.DifSv.WLHistory = dice.Next(-10, 11);
        if (dice.Next(2) == 0) game.RelicForNxtPuz = game.InitializeSingleRelicData(dice.Next(GameManager.RelicKinds), 0, 0);
        if (dice.Next(4) == 0) game.TimeAwakenPortrait = game.ProSv.SelectedPort;
    }

    /// Null when the battle came to its end, or went on well for very long.
    public string? PlayBattle()
    {
        for (var moves = 0; moves < MostMoves;)
        {
            var wasOpen = grid.Piece.UpdateEnable;
            world.Advance(Frame, keys.TryDequeue(out var next) ? next : default);
            if (world.Errors.Count > 0) return world.Errors[0];
            if (!grid.Alive) return null;
            if (!grid.Piece.UpdateEnable)
            {
                keys.Clear();
                waited += Frame;
                if (waited > LongestTurn) return $"the turn did not come back after move {moves}";
                if (grid.Referee.GameIsEnd) AnswerBox();
                continue;
            }
            waited = 0;
            if (!wasOpen && FindDisagreement() is { } wrong) return $"after move {moves}: {wrong}";
            if (keys.Count > 0) continue;
            PlanMove();
            moves++;
        }
        return null;
    }

    void PlanMove()
    {
        var jewels = grid.Blocks.Where(b => b.IsBig && b.Color is BlockColor.Red or BlockColor.Purple).ToList();
        if (jewels.Count > 0 && dice.Next(3) == 0)
        {
            var jewel = jewels[dice.Next(jewels.Count)];
            for (var tap = 0; tap < 2; tap++)
            {
                keys.Enqueue(new(new(jewel.X, jewel.Y), Press: true));
                keys.Enqueue(new(Release: true));
                for (var rest = dice.Next(6); rest > 0; rest--) keys.Enqueue(default);
            }
            return;
        }
        for (var spins = dice.Next(4); spins > 0; spins--) Press(Key.Up);
        var side = dice.Next(2) == 0 ? Key.Left : Key.Right;
        for (var steps = dice.Next(9); steps > 0; steps--) Press(side);
        Press(Key.Down);
    }

    void Press(Key key)
    {
        keys.Enqueue(new(Keys: [key]));
        for (var rest = dice.Next(3); rest > 0; rest--) keys.Enqueue(default);
    }

    void AnswerBox()
    {
        if (world.Find<MsgBox>() != null && dice.Next(20) == 0) keys.Enqueue(new(Keys: [Key.Escape]));
    }

    /// Cells, places, health and pictures of all blocks, when nothing moves.
    string? FindDisagreement()
    {
        for (var x = 0; x < Grid.W; x++)
            for (var y = 0; y < Grid.H; y++)
                if (grid.Cells[x, y] is { } b && (!b.Alive || x < b.Column || x > b.Right || y < b.Row || y > b.Top))
                    return $"cell ({x}, {y}) holds a block that is not there";
        foreach (var b in grid.Blocks)
        {
            var name = $"{b.Color} {b.Shape} at ({b.Column}, {b.Row})";
            for (var x = b.Column; x <= b.Right; x++)
                for (var y = b.Row; y <= b.Top; y++)
                    if (grid.Cells[x, y] != b) return $"{name} does not have cell ({x}, {y})";
            if (Vector2.Distance(new(b.X, b.Y), new Vector2(b.Column, b.Row) + b.Middle) > 0.25f) return $"{name} is shown at {b.Place}";
            if (b.Health < 1 || b.Health > b.MaxHealth) return $"{name} has health {b.Health} of {b.MaxHealth}";
            if (b.Parent != grid) return $"{name} hangs on {b.Parent}";
            if (b.Top >= Grid.OverflowRow) return $"{name} stands above the play field";
            if (b.Row > 0 && Enumerable.Range(b.Column, b.Right - b.Column + 1).All(x => grid.Cells[x, b.Row - 1] == null)) return $"{name} hangs in the air";
        }
        return null;
    }
}
