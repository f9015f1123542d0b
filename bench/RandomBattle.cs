namespace VellowMere;

/// <summary>Plays one battle by keys and taps alone, and watches that everything on the board agrees whenever the turn is his.
/// Some of him drop anywhere, some where there is most room, and some hammer on all keys all the time.</summary>
public class RandomBattle
{
    /// <summary>The longest way from one move to the next: a special attack after a long chain.</summary>
    const double MaxTurnSeconds = 90;
    /// <summary>The scripted stages wait until he happens to do what they ask for.</summary>
    const int MaxMoves = 10000;
    /// <summary>So long that a portrait may lose patience.</summary>
    const double LongPauseSeconds = 40;

    enum PlayStyle { Random, Careful, Hasty }

    readonly World world;
    readonly Random random;
    readonly Grid grid;
    readonly PlayStyle playStyle;
    readonly double frameTime;
    readonly InputSimulator input;
    readonly MoveMaker moveMaker;
    bool attackIsDue;

    public RandomBattle(int seed, IAudio? audio = null)
    {
        random = new Random(seed);
        world = new World(seed);
        if (audio != null) world.Audio = audio;
        playStyle = (PlayStyle)random.Next(3);
        frameTime = random.Next(4) == 0 ? 1 / 60.0 : 0.1;
        RandomizeSave();
        BattleScene.Load();
        grid = world.Find<Grid>()!;
        input = new(random);
        moveMaker = new(grid, input, random, careful: playStyle == PlayStyle.Careful);
        Portrait = Game.ProSv.SelectedPort;
    }

    public double PlayedSeconds => world.Time;
    public int MoveCount { get; private set; }
    public PortraitId Portrait { get; }
    /// <summary>The special attacks that he has met.</summary>
    public List<PortraitSkill> SeenAttacks { get; } = [];
    public bool HasWon => grid.PortHealth == 0;

    /// <summary>Any portrait at any stage, with any upgrades; the scripted first stages more often than others.</summary>
    void RandomizeSave()
    {
        Game.ProSv.SelectedPort = (PortraitId)random.Next(3);
        Game.ProSv.PortNameLvl = [.. Enum.GetValues<PortraitId>().Select(p => random.Next(StageBlockLayouts.CountLevels(p)))];
        if (random.Next(8) == 0) (Game.ProSv.SelectedPort, Game.ProSv.PortNameLvl) = (PortraitId.Chris, [random.Next(3), 0, 0]);
        Game.StoSv.JewelLvl = random.Next(9);
        Game.MedSv.MediLvl = [.. Enumerable.Range(0, Meditation.KindCount).Select(kind => random.Next(Meditation.GetMaxLevel(kind) + 1))];
        Game.DifSv.WLHistory = random.Next(-10, 11);
        if (random.Next(2) == 0) Game.RelicForNxtPuz = Relics.InitializeSingleRelicData(random.Next(Relics.KindCount), 0, 0);
        if (random.Next(4) == 0) Game.TimeAwakenPortrait = Game.ProSv.SelectedPort;
    }

    /// <summary>What went wrong, or null when the battle was played to its end.</summary>
    public string? Play()
    {
        var wounded = random.Next(4) == 0;
        for (var waited = 0.0; MoveCount < MaxMoves;)
        {
            var wasOpen = grid.DroppingBlock.UpdateEnable;
            world.Advance(frameTime, input.TakeInput());
            if (world.Errors.Count > 0) return world.Errors[0];
            if (!grid.IsAlive) return null;
            RecordAttack();
            if (!grid.DroppingBlock.UpdateEnable)
            {
                waited += frameTime;
                if (waited > MaxTurnSeconds) return $"the turn did not come back after move {MoveCount}";
                if (input.HasInput) continue;
                if (playStyle == PlayStyle.Hasty && random.Next(4) > 0) input.PressAnything();
                else if (world.Find<MsgBox>() is { } box) Answer(box);
                else if (world.Find<TutorialOverlay>() != null) input.Press(Key.Enter);
                continue;
            }
            waited = 0;
            if (wounded && MoveCount == 5) grid.HeroLifeGauge.GetDamage(grid.HeroHealth - 30);
            if (wasOpen && input.HasInput) continue;
            if (FindBoardError() is { } wrong) return $"after move {MoveCount}: {wrong}";
            if (input.HasInput) continue;
            if (playStyle == PlayStyle.Hasty && random.Next(2) == 0) input.PressAnything();
            else
            {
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

    /// <summary>Whatever the stage has in store, each comes up as often as the others.</summary>
    void ChooseNextAttack()
    {
        grid.PortSAtkCandi.Clear();
        grid.PortSAtkCandi.AddRange([new(random.GetItems(allAttacks, 1)[0], 1), new(PortraitSkill.Skip, 0)]);
    }

    void RecordAttack()
    {
        var wasDue = attackIsDue;
        attackIsDue = Christina.HasSpecialAttacks && grid.NextAttackNum == 0;
        if (attackIsDue && !wasDue && grid.Christina.BuildAttackCandidates()[0].Atk is not PortraitSkill.Skip and var attack) SeenAttacks.Add(attack);
    }

    void Answer(MsgBox box)
    {
        if (box.Find<MsgBoxBtn>() is { IsHidden: false } first && random.Next(2) == 0) input.Tap(first.WorldPosition.X, first.WorldPosition.Y);
        else input.Press(Key.Escape);
    }

    // ---- what must always be true when nothing moves

    string? FindBoardError()
    {
        for (var x = 0; x < Grid.W; x++)
            for (var y = 0; y < Grid.H; y++)
                if (grid.Cells[x, y] is { } b && (x < b.Column || x > b.Right || y < b.Row || y > b.Top)) return $"cell ({x}, {y}) holds {Describe(b)}";
        if (grid.DroppingBlock.Find<BlockGroup>() is not { } piece) return "it is the player's turn, and he has no piece";
        if (grid.TurnLight.X > 0 || grid.TurnLight.Scale.X == 0) return "it is the player's turn, and he stands in the dark";
        if (piece.Blocks.Any(b => MathF.Abs(b.WorldPosition.X - grid.DroppingBlock.X) > 1 || b.WorldPosition.Y < Grid.OverflowRow - 0.5f)) return $"the piece hangs at {piece.WorldPosition}";
        return grid.Blocks.Select(FindBlockError).FirstOrDefault(fault => fault != null);
    }

    static string Describe(Block block) => $"{block.Color} {block.Shape} at ({block.Column}, {block.Row})";

    string? FindBlockError(Block block)
    {
        for (var x = block.Column; x <= block.Right; x++)
            for (var y = block.Row; y <= block.Top; y++)
                if (grid.Cells[x, y] != block) return $"{Describe(block)} does not have cell ({x}, {y})";
        var off = Vector2.Distance(new(block.X, block.Y), new Vector2(block.Column, block.Row) + block.CentreOffset);
        return !block.IsAlive || block.Parent != grid ? $"{Describe(block)} has left the board"
            : off > 0.25f ? $"{Describe(block)} is shown at {block.Position}"
            : block.Health < 1 || block.Health > block.MaxHealth ? $"{Describe(block)} has health {block.Health} of {block.MaxHealth}"
            : grid.IsBlind && !block.IsCovered ? $"{Describe(block)} is seen in blind mode"
            : block.Top >= Grid.OverflowRow ? $"{Describe(block)} stands above the play field"
            : block.Row > 0 && Enumerable.Range(block.Column, block.Right - block.Column + 1).All(x => grid.Cells[x, block.Row - 1] == null) ? $"{Describe(block)} hangs in the air"
            : null;
    }
}
