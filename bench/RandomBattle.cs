/*
 * Sets up a battle from a seed and plays it in simulated time until the board is gone, an error
 * appears or a limit is reached. Play advances the world frame by frame with queued input; when
 * the queue is empty on the player's turn, it has the board checked and lets MoveMaker or a hasty
 * player queue more. The choices here, the pauses and the moves share one random generator, so any
 * added or reordered draw changes what a seed plays.
 */
namespace VellowMere;

/// <summary>Plays a random battle with simulated input, and checks the board before each move. Some players are careful, others press anything at any time.</summary>
public class RandomBattle
{
    /// <summary>Longest wait for the player's turn: enough for a long chain reaction and a special attack.</summary>
    const double MaxTurnSeconds = 90;
    /// <summary>Random players need many moves to do what the scripted battles ask for.</summary>
    const int MaxMoves = 10000;
    /// <summary>Long enough for a portrait to lose its patience and drop the piece.</summary>
    const double LongPauseSeconds = 40;

    enum PlayStyle { Random, Careful, Hasty }

    readonly World world;
    readonly Random random;
    readonly Grid grid;
    readonly PlayStyle playStyle;
    readonly double frameTime;
    readonly InputSimulator input;
    readonly MoveMaker moveMaker;
    /// <summary>
    /// Whether an attack was due in the last frame; RecordAttack needs it to count each attack
    /// once.
    /// </summary>
    bool attackIsDue;

    public RandomBattle(int seed, IAudio? audio = null)
    {
        random = new Random(seed);
        world = new World(seed);
        if (audio != null) world.Audio = audio;
        playStyle = (PlayStyle)random.Next(3);
        // One player in four runs at 60 frames a second, the others in steps of 0.1 s, which take
        // a sixth of the frames.
        frameTime = random.Next(4) == 0 ? 1 / 60.0 : 0.1;
        // The save has to be filled before the battle is loaded, and the grid can be found only
        // after that.
        RandomizeSave();
        BattleScene.Load();
        grid = world.Find<Grid>()!;
        input = new(random);
        moveMaker = new(grid, input, random, isCareful: playStyle == PlayStyle.Careful);
        Portrait = Game.ProSv.SelectedPort;
    }

    public double PlayedSeconds => world.Time;
    public int MoveCount { get; private set; }
    public PortraitId Portrait { get; }
    public List<PortraitSkill> SeenAttacks { get; } = [];
    public bool HasWon => grid.PortHealth == 0;

    /// <summary>Chooses any portrait, level and upgrades; the scripted first battles more often than others.</summary>
    void RandomizeSave()
    {
        Game.ProSv.SelectedPort = (PortraitId)random.Next(3);
        Game.ProSv.PortNameLvl = [.. Enum.GetValues<PortraitId>().Select(p => random.Next(StageBlockLayouts.CountLevels(p)))];
        // Replaces both choices above in one case of eight, so it has to follow them, and the last
        // line of this method has to follow it.
        if (random.Next(8) == 0) (Game.ProSv.SelectedPort, Game.ProSv.PortNameLvl) = (PortraitId.Chris, [random.Next(3), 0, 0]);
        Game.StoSv.JewelLvl = random.Next(9);
        // Next leaves out its upper bound; the + 1 lets the highest level come up too.
        Game.MedSv.MediLvl = [.. Enumerable.Range(0, Meditation.KindCount).Select(kind => random.Next(Meditation.GetMaxLevel(kind) + 1))];
        Game.DifSv.WLHistory = random.Next(-10, 11);
        if (random.Next(2) == 0) Game.RelicForNxtPuz = Relics.InitializeSingleRelicData(random.Next(Relics.KindCount), 0, 0);
        if (random.Next(4) == 0) Game.TimeAwakenPortrait = Game.ProSv.SelectedPort;
    }

    /// <summary>Plays the battle to its end. Returns an error, or null.</summary>
    public string? Play()
    {
        var isWounded = random.Next(4) == 0;
        // Most passes are single frames without a move, so the count goes up only at the end of
        // the body.
        for (var waitedSeconds = 0.0; MoveCount < MaxMoves;)
        {
            // Read before the step, which can start or end the turn; the comparison below finds
            // the first frame of a turn.
            var wasPlayerTurn = grid.DroppingBlock.UpdateEnable;
            world.Advance(frameTime, input.TakeInput());
            if (world.Errors.Count > 0) return world.Errors[0];
            // The board is gone, so the battle has ended, won or lost; HasWon tells which.
            if (!grid.IsAlive) return null;
            RecordAttack();
            if (!grid.DroppingBlock.UpdateEnable)
            {
                // Counts simulated seconds since the player's last turn. At 0.1 s a frame the
                // limit is reached after about 900 frames.
                waitedSeconds += frameTime;
                if (waitedSeconds > MaxTurnSeconds) return $"the player's turn did not come after move {MoveCount}";
                if (input.HasInput) continue;
                if (playStyle == PlayStyle.Hasty && random.Next(4) > 0) input.PressAnything();
                else if (world.Find<MsgBox>() is { } box) Answer(box);
                else if (world.Find<TutorialOverlay>() != null) input.Press(Key.Enter);
                continue;
            }
            waitedSeconds = 0;
            // The damage is whatever the hero has above 30: with a health of 100 it is 70.
            if (isWounded && MoveCount == 5) grid.HeroLifeGauge.GetDamage(grid.HeroHealth - 30);
            // Input left over from the wait does not put off the check in the first frame of a
            // turn. Later frames wait until the queue is empty.
            if (wasPlayerTurn && input.HasInput) continue;
            if (FindBoardError() is { } error) return $"after move {MoveCount}: {error}";
            if (input.HasInput) continue;
            if (playStyle == PlayStyle.Hasty && random.Next(2) == 0) input.PressAnything();
            else
            {
                // At 0.1 s a frame this queues 400 empty frames ahead of the move.
                if (random.Next(40) == 0) input.Pause((int)(LongPauseSeconds / frameTime));
                moveMaker.Move();
            }
            MoveCount++;
            ChooseNextAttack();
        }
        return $"no end after {MoveCount} moves";
    }

    // ---- the portrait's special attacks

    static readonly PortraitSkill[] allAttacks = [.. Enum.GetValues<PortraitSkill>().Where(skill => Balance.CreateAttack(skill) is not TalkOnlySkill)];

    /// <summary>Makes all special attacks equally likely.</summary>
    void ChooseNextAttack()
    {
        // Replaces the candidates after each move, leaving one attack drawn evenly from the list
        // and Skip behind it.
        grid.PortSAtkCandi.Clear();
        grid.PortSAtkCandi.AddRange([new(random.GetItems(allAttacks, 1)[0], 1), new(PortraitSkill.Skip, 0)]);
    }

    void RecordAttack()
    {
        var wasDue = attackIsDue;
        attackIsDue = Christina.HasSpecialAttacks && grid.NextAttackNum == 0;
        // An attack stays due for many frames, so it is noted only when that begins. The pattern
        // sets the variable only for something other than Skip.
        if (attackIsDue && !wasDue && grid.Christina.BuildAttackCandidates()[0].Atk is not PortraitSkill.Skip and var attack) SeenAttacks.Add(attack);
    }

    void Answer(MsgBox box)
    {
        // Without a visible button the answer is Escape; with one, tap and Escape are equally
        // likely.
        if (box.Find<MsgBoxBtn>() is { IsHidden: false } first && random.Next(2) == 0) input.Tap(first.WorldPosition.X, first.WorldPosition.Y);
        else input.Press(Key.Escape);
    }

    // ---- what must be true before each move

    string? FindBoardError()
    {
        // Each filled cell has to lie within the bounds of its block. FindBlockError checks the
        // reverse, that a block fills all its cells, so together they catch stray and missing
        // entries.
        for (var x = 0; x < Grid.Width; x++)
            for (var y = 0; y < Grid.Height; y++)
                if (grid.Cells[x, y] is { } b && (x < b.Column || x > b.Right || y < b.Row || y > b.Top))
                    return $"cell ({x}, {y}) holds {Describe(b)}";
        if (grid.DroppingBlock.Find<BlockGroup>() is not { } piece) return "it is the player's turn, but there is no piece";
        if (grid.TurnLight.X > 0 || grid.TurnLight.Scale.X == 0) return "it is the player's turn, but his side is dark";
        // The blocks of a piece may be at most one column from its centre, and none may hang more
        // than half a row below the overflow row.
        if (piece.Blocks.Any(b => MathF.Abs(b.WorldPosition.X - grid.DroppingBlock.X) > 1 || b.WorldPosition.Y < Grid.OverflowRow - 0.5f))
            return $"the piece hangs at {piece.WorldPosition}";
        return grid.Blocks.Select(FindBlockError).FirstOrDefault(error => error != null);
    }

    static string Describe(Block block) => $"{block.Color} {block.Shape} at ({block.Column}, {block.Row})";

    string? FindBlockError(Block block)
    {
        for (var x = block.Column; x <= block.Right; x++)
            for (var y = block.Row; y <= block.Top; y++)
                if (grid.Cells[x, y] != block) return $"{Describe(block)} does not fill cell ({x}, {y})";
        // Compares where the block is drawn with the centre that its cells give; up to a quarter
        // of a cell is allowed.
        var off = Vector2.Distance(block.Position, new Vector2(block.Column, block.Row) + block.CentreOffset);
        if (!block.IsAlive || block.Parent != grid) return $"{Describe(block)} has left the board";
        if (off > 0.25f) return $"{Describe(block)} is shown at {block.Position}";
        if (block.Health < 1 || block.Health > block.MaxHealth) return $"{Describe(block)} has health {block.Health} of {block.MaxHealth}";
        if (grid.IsBlind && !block.IsCovered) return $"{Describe(block)} is visible in blind mode";
        if (block.Top >= Grid.OverflowRow) return $"{Describe(block)} lies above the danger line";
        var columns = Enumerable.Range(block.Column, block.Right - block.Column + 1);
        // One filled cell underneath is enough: a block over columns 3 and 4 may rest on column 3
        // alone. Row 0 is the floor.
        if (block.Row > 0 && columns.All(x => grid.Cells[x, block.Row - 1] == null)) return $"{Describe(block)} hangs in the air";
        return null;
    }
}
