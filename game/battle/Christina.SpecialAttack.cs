namespace VellowMere;

/// The attack when the countdown is over: which one, on which blocks. Each has its own file in skills/.
public partial class Christina
{
    Steps SpecialAttack(TurnAfter after)
    {
        while (State != FigureState.Hover) yield return Seconds(0.5);
        State = FigureState.SkillAtk;
        Threaten(false);
        if (!Grid.Referee.GameIsEnd)
        {
            Grid.Referee.Room.Burn(0.25f);
            BattleSounds.Attacks(Face.Who);
            Grid.TurnLight.TurnOnLight(playerSide: false);
            yield return Start(ResolveMixBlocks());
        }
        if (Grid.Referee.GameIsEnd || Grid.PortHealth < 1) owed = after;
        else yield return Start(ChosenSkill(after));

        Grid.NextAttackNum = Grid.NextAttackNumMax;
        Grid.NextAttackNumView.UpdateNumber(Grid.NextAttackNum);
        yield return Start(ShowCounterRelic());
        if (!Grid.Referee.GameIsEnd) Grid.Referee.Room.Burn(1);
        CalmDown();
    }

    Steps ChosenSkill(TurnAfter after)
    {
        var candidates = AttackCandidates();
        var skill = PickSpecialAttack(candidates, World.Random.NextSingle());
        if (skill == PortraitSkill.Skip && Relic.Is(RelicKind.LUCKY_COIN) && candidates.Count > 1)
        {
            yield return Seconds(1);
            ShowHesitation(WorldPlace, 2);
        }
        yield return Start(Skill(skill, after));
    }

    /// Each hands the turn back before it ends, with FinishTurn or through the blocks that it lets fall.
    public Steps Skill(PortraitSkill skill, TurnAfter after) => skill switch
    {
        PortraitSkill.Critical => CriticalSkill(after),
        PortraitSkill.Consume => ConsumeSkill(after),
        PortraitSkill.ChangeColorR => ChangeColorSkill(after, BlockColor.Red),
        PortraitSkill.ChangeColorP => ChangeColorSkill(after, BlockColor.Purple),
        PortraitSkill.Gate => GateSkill(after),
        PortraitSkill.Blind => BlindSkill(after),
        PortraitSkill.DrainRed => DrainRedSkill(after),
        PortraitSkill.SpinLock => SpinLockSkill(after),
        PortraitSkill.HighGround => HighGroundSkill(after),
        PortraitSkill.Chain => ChainSkill(after),
        PortraitSkill.ForceDrop or PortraitSkill.RedOrGray or PortraitSkill.Skip => TalkOnlySkill(after),
        _ => throw new NotImplementedException($"{skill} has no routine."),
    };

    Steps TalkOnlySkill(TurnAfter after)
    {
        yield return Start(PortraitTalk(Texts.WellINeedSome));
        FinishTurn(after);
    }

    // ---- the choice

    /// The blocks between the gates that an attack can reach.
    List<Block> Reachable(BlockColor color) =>
        [.. Grid.Blocks.Where(b => b.Color == color && b.Right >= Grid.ActiveMinX && b.Column <= Grid.ActiveMaxX)];

    /// What a chain can hold: small red jewels, and red and purple ones of two by two.
    List<Block> Chainable() =>
    [
        .. Reachable(BlockColor.Red).Where(b => b.Shape is BlockShape.B1x1 or BlockShape.B2x2),
        .. Reachable(BlockColor.Purple).Where(b => b.Shape == BlockShape.B2x2),
    ];

    /// The stage's attacks without those that would find too little on the board.
    public List<PortAtkCandi> AttackCandidates()
    {
        var (red, purple, chainable) = (Reachable(BlockColor.Red).Count, Reachable(BlockColor.Purple).Count, Chainable());
        var pieceX = Grid.Piece.WorldPlace.X;
        return [.. Grid.PortSAtkCandi.Where(c => c.Atk switch
        {
            PortraitSkill.Consume or PortraitSkill.ChangeColorP => purple > 2,
            PortraitSkill.DrainRed or PortraitSkill.ChangeColorR => red > 2,
            PortraitSkill.Chain => chainable.Count > 1 || chainable.Any(b => b.IsBig),
            PortraitSkill.Gate => pieceX >= 2.5f && pieceX <= Grid.W - 3.5f,
            _ => true,
        })];
    }

    /// By weight; `draw` is from 0 to 1.
    public static PortraitSkill PickSpecialAttack(List<PortAtkCandi> candidates, float draw)
    {
        var left = candidates.Sum(c => c.Weight) * draw;
        foreach (var c in candidates)
            if ((left -= c.Weight) <= 0) return c.Atk;
        return candidates[0].Atk;
    }

    // ---- the victims

    /// A part of them, drawn at random.
    public static List<T> Share<T>(IEnumerable<T> all, float part)
    {
        var left = all.ToList();
        var drawn = new List<T>();
        for (var count = (int)MathF.Round(left.Count * part); drawn.Count < count;)
        {
            var i = World.Current.Random.Next(left.Count);
            drawn.Add(left[i]);
            left[i] = left[^1];
            left.RemoveAt(left.Count - 1);
        }
        return drawn;
    }

    /// Something flies for each block, close behind the one before. Over soon after the last has arrived.
    Steps OneByOne(List<Block> blocks, Func<Block, Steps> flight)
    {
        Routine? last = null;
        foreach (var block in blocks)
        {
            last = Start(flight(block));
            yield return Seconds(0.2);
        }
        if (last != null) yield return last;
        yield return Seconds(0.2);
    }
}
