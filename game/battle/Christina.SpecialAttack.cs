namespace VellowMere;

/// <summary>The attack when the countdown is over: which one. Each has its own file in skills/.</summary>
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
        yield return Start(InTurn(ChosenSkill(), after));

        Grid.NextAttackNum = Grid.NextAttackNumMax;
        Grid.NextAttackNumView.UpdateNumber(Grid.NextAttackNum);
        yield return Start(ShowCounterRelic());
        if (!Grid.Referee.GameIsEnd) Grid.Referee.Room.Burn(1);
        CalmDown();
    }

    Steps ChosenSkill()
    {
        if (Grid.Referee.GameIsEnd || Grid.PortHealth < 1) yield break;
        var candidates = BuildAttackCandidates();
        var skill = PickSpecialAttack(candidates, World.Random.NextSingle());
        if (skill == PortraitSkill.Skip && Relic.Is(RelicKind.LUCKY_COIN) && candidates.Count > 1)
        {
            yield return Seconds(1);
            ShowHesitation(WorldPosition, 2);
        }
        yield return Start(attacks[(int)skill].Strike());
    }

    /// <summary>Before each, raw stones turn out to be garnets or gravestones.</summary>
    Steps ResolveMixBlocks()
    {
        var stones = Grid.CollectColourBlocks(BlockColor.Mix);
        if (stones.Count == 0 || !(Balance.HasOre || Game.AllHaveFallen)) yield break;
        var pulse = Start(VisualEffect.FlashList(stones, 0.8f, 0.5f));
        yield return Seconds(1);
        yield return Start(PortraitTalk(Texts.SomeOfThoseStones));
        yield return Seconds(1);
        pulse.Stop();
        VisualEffect.SetFlashList(stones, 0);
        foreach (var stone in stones)
        {
            var isRed = World.Random.NextSingle() <= 0.5f + Meditation.GetValue(MediKind.MIX_STONE) * 0.01f;
            VisualEffect.CreateFlashbang(stone.Position);
            // The half that it is not bursts off.
            VisualEffect.PlayParticleAnimation(stone.Position, isRed ? Bursts.GrayStone : Bursts.RedStone);
            SoundManager.PlaySound(SfxId.Bump, isRed ? "burst" : "grave");
            Grid.Recolor(stone, isRed ? BlockColor.Red : BlockColor.Gray);
            yield return Seconds(0.5);
        }
        yield return Seconds(1);
        Grid.MergeBlocks();
    }

    // ---- the choice

    readonly Attack[] attacks = [.. Enum.GetValues<PortraitSkill>().Select(Balance.AttackOf)];

    public Steps Skill(PortraitSkill skill, TurnAfter after) => InTurn(attacks[(int)skill].Strike(), after);

    /// <summary>The stage's attacks without those that would find too little on the board.</summary>
    public List<PortAtkCandi> BuildAttackCandidates() => [.. Grid.PortSAtkCandi.Where(c => attacks[(int)c.Atk].IsWorthwhile)];

    /// <summary>By weight; `draw` is from 0 to 1.</summary>
    public static PortraitSkill PickSpecialAttack(List<PortAtkCandi> candidates, float draw)
    {
        var left = candidates.Sum(c => c.Weight) * draw;
        foreach (var c in candidates)
            if ((left -= c.Weight) <= 0) return c.Atk;
        return candidates[0].Atk;
    }
}
