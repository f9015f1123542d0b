namespace VellowMere;

/// <summary>Plays one battle by keys and taps alone, and watches that everything on the board agrees whenever the turn is his.
/// Some of him drop anywhere, some where there is most room, and some hammer on all keys all the time.</summary>
public class RandomPlayer
{
    /// <summary>The longest way from one move to the next: a special attack after a long chain.</summary>
    const double LongestTurn = 90;
    /// <summary>The scripted stages wait until he happens to do what they ask for.</summary>
    const int MostMoves = 10000;
    /// <summary>So long that a portrait may lose patience.</summary>
    const double Dream = 40;

    enum Temper { Blind, Careful, Hasty }

    readonly World world;
    readonly Random dice;
    readonly Grid grid;
    readonly Temper temper;
    readonly double frame;
    readonly Hands hands;
    readonly Fighter fighter;
    bool attackIsDue;

    public RandomPlayer(int seed, IAudio? audio = null)
    {
        dice = new Random(seed);
        world = new World(seed);
        if (audio != null) world.Audio = audio;
        temper = (Temper)dice.Next(3);
        frame = dice.Next(4) == 0 ? 1 / 60.0 : 0.1;
        DrawRecords();
        BattleScene.Load();
        grid = world.Find<Grid>()!;
        hands = new(dice);
        fighter = new(grid, hands, dice, careful: temper == Temper.Careful);
        Portrait = Game.ProSv.SelectedPort;
    }

    public double PlayedSeconds => world.Time;
    public int Moves { get; private set; }
    public PortraitId Portrait { get; }
    /// <summary>The special attacks that he has met.</summary>
    public List<PortraitSkill> Attacks { get; } = [];
    public bool HasWon => grid.PortHealth == 0;

    /// <summary>Any portrait at any stage, with any upgrades; the scripted first stages more often than others.</summary>
    void DrawRecords()
    {
        Game.ProSv.SelectedPort = (PortraitId)dice.Next(3);
        Game.ProSv.PortNameLvl = [.. Enum.GetValues<PortraitId>().Select(p => dice.Next(StageBlockLayouts.Levels(p)))];
        if (dice.Next(8) == 0) (Game.ProSv.SelectedPort, Game.ProSv.PortNameLvl) = (PortraitId.Chris, [dice.Next(3), 0, 0]);
        Game.StoSv.JewelLvl = dice.Next(9);
        Game.MedSv.MediLvl = [.. Enumerable.Range(0, Meditation.KindCount).Select(kind => dice.Next(Meditation.GetMaxLevel(kind) + 1))];
        Game.DifSv.WLHistory = dice.Next(-10, 11);
        if (dice.Next(2) == 0) Game.RelicForNxtPuz = Relics.InitializeSingleRelicData(dice.Next(Relics.KindCount), 0, 0);
        if (dice.Next(4) == 0) Game.TimeAwakenPortrait = Game.ProSv.SelectedPort;
    }

    /// <summary>What went wrong, or null when the battle was played to its end.</summary>
    public string? PlayBattle()
    {
        var wounded = dice.Next(4) == 0;
        for (var waited = 0.0; Moves < MostMoves;)
        {
            var wasOpen = grid.DroppingBlock.UpdateEnable;
            world.Advance(frame, hands.Next());
            if (world.Errors.Count > 0) return world.Errors[0];
            if (!grid.IsAlive) return null;
            NoteAttack();
            if (!grid.DroppingBlock.UpdateEnable)
            {
                waited += frame;
                if (waited > LongestTurn) return $"the turn did not come back after move {Moves}";
                if (hands.AreBusy) continue;
                if (temper == Temper.Hasty && dice.Next(4) > 0) hands.Hammer();
                else if (world.Find<MsgBox>() is { } box) Answer(box);
                else if (world.Find<TutorialOverlay>() != null) hands.Press(Key.Enter);
                continue;
            }
            waited = 0;
            if (wounded && Moves == 5) grid.HeroLifeGauge.GetDamage(grid.HeroHealth - 30);
            if (wasOpen && hands.AreBusy) continue;
            if (FindDisagreement() is { } wrong) return $"after move {Moves}: {wrong}";
            if (hands.AreBusy) continue;
            if (temper == Temper.Hasty && dice.Next(2) == 0) hands.Hammer();
            else
            {
                if (dice.Next(40) == 0) hands.Rest((int)(Dream / frame));
                fighter.Move();
            }
            Moves++;
            ChooseAttack();
        }
        return $"no end after {Moves} moves";
    }

    // ---- the portrait's special attacks

    static readonly PortraitSkill[] allAttacks = [.. Enum.GetValues<PortraitSkill>().Where(skill => Balance.AttackOf(skill) is not TalkOnlySkill)];

    /// <summary>Whatever the stage has in store, each comes up as often as the others.</summary>
    void ChooseAttack()
    {
        grid.PortSAtkCandi.Clear();
        grid.PortSAtkCandi.AddRange([new(dice.GetItems(allAttacks, 1)[0], 1), new(PortraitSkill.Skip, 0)]);
    }

    void NoteAttack()
    {
        var wasDue = attackIsDue;
        attackIsDue = Christina.HasSpecialAttacks && grid.NextAttackNum == 0;
        if (attackIsDue && !wasDue && grid.Christina.BuildAttackCandidates()[0].Atk is not PortraitSkill.Skip and var attack) Attacks.Add(attack);
    }

    void Answer(MsgBox box)
    {
        if (box.Find<MsgBoxBtn>() is { IsHidden: false } first && dice.Next(2) == 0) hands.Tap(first.WorldPosition.X, first.WorldPosition.Y);
        else hands.Press(Key.Escape);
    }

    // ---- what must always be true when nothing moves

    string? FindDisagreement()
    {
        for (var x = 0; x < Grid.W; x++)
            for (var y = 0; y < Grid.H; y++)
                if (grid.Cells[x, y] is { } b && (x < b.Column || x > b.Right || y < b.Row || y > b.Top)) return $"cell ({x}, {y}) holds {Name(b)}";
        if (grid.DroppingBlock.Find<BlockGroup>() is not { } piece) return "it is the player's turn, and he has no piece";
        if (grid.TurnLight.X > 0 || grid.TurnLight.Scale.X == 0) return "it is the player's turn, and he stands in the dark";
        if (piece.Blocks.Any(b => MathF.Abs(b.WorldPosition.X - grid.DroppingBlock.X) > 1 || b.WorldPosition.Y < Grid.OverflowRow - 0.5f)) return $"the piece hangs at {piece.WorldPosition}";
        return grid.Blocks.Select(FindFault).FirstOrDefault(fault => fault != null);
    }

    static string Name(Block b) => $"{b.Color} {b.Shape} at ({b.Column}, {b.Row})";

    string? FindFault(Block b)
    {
        for (var x = b.Column; x <= b.Right; x++)
            for (var y = b.Row; y <= b.Top; y++)
                if (grid.Cells[x, y] != b) return $"{Name(b)} does not have cell ({x}, {y})";
        var off = Vector2.Distance(new(b.X, b.Y), new Vector2(b.Column, b.Row) + b.Middle);
        return !b.IsAlive || b.Parent != grid ? $"{Name(b)} has left the board"
            : off > 0.25f ? $"{Name(b)} is shown at {b.Position}"
            : b.Health < 1 || b.Health > b.MaxHealth ? $"{Name(b)} has health {b.Health} of {b.MaxHealth}"
            : grid.IsBlind && !b.IsCovered ? $"{Name(b)} is seen in blind mode"
            : b.Top >= Grid.OverflowRow ? $"{Name(b)} stands above the play field"
            : b.Row > 0 && Enumerable.Range(b.Column, b.Right - b.Column + 1).All(x => grid.Cells[x, b.Row - 1] == null) ? $"{Name(b)} hangs in the air"
            : null;
    }
}
