/*
 * Plays the portrait's special attack, which `PortraitTurn` starts once `Grid.NextAttackNum` has
 * run down to 0. `SpecialAttack` lets `TransformOre` recolour mixed stones, then has
 * `UseRandomSkill` draw one of the worthwhile attacks by weight. `ActAndFinishTurn` gives the turn
 * back to the player, or holds it back if the battle has ended. Only then are the counter and the
 * hovering reset.
 */
namespace VellowMere;

/// <summary>This part chooses the portrait's special attacks. Each attack has its own file in `skills`.</summary>
public partial class Christina
{
    Steps SpecialAttack(PlayerMove lastMove)
    {
        while (State != FigureState.Hover) yield return Seconds(0.5);
        // `GetHit` ignores hits in this state.
        State = FigureState.SkillAtk;
        LeanOverBoard(false);
        if (!Grid.Referee.GameIsEnd)
        {
            Grid.Referee.Room.FadeCandle(0.25f);
            BattleSounds.PlaySpecialAttack(Face.PortraitId);
            Grid.TurnLight.TurnOnLight(playerSide: false);
            yield return Start(TransformOre());
        }
        // Started even if the battle is over: the skill then ends at once, but `lastMove` is still
        // kept for `FinishPendingTurn`.
        yield return Start(ActAndFinishTurn(UseRandomSkill(), lastMove));

        Grid.NextAttackNum = Grid.NextAttackNumMax;
        Grid.NextAttackNumView.UpdateNumber(Grid.NextAttackNum);
        yield return Start(ShowCountdownRelic());
        if (!Grid.Referee.GameIsEnd) Grid.Referee.Room.FadeCandle(1);
        ReturnToHover();
    }

    Steps UseRandomSkill()
    {
        if (Grid.Referee.GameIsEnd || Grid.PortHealth < 1) yield break;
        var candidates = BuildAttackCandidates();
        var skill = PickSpecialAttack(candidates, World.Random.NextSingle());
        if (skill == PortraitSkill.Skip && Relic.IsEquipped(RelicKind.LUCKY_COIN) && candidates.Count > 1)
        {
            yield return Seconds(1);
            ShowHesitation(WorldPosition, 2);
        }
        // `attacks` is indexed by enum value, so the values of `PortraitSkill` must run from 0
        // without gaps.
        yield return Start(attacks[(int)skill].Perform());
    }

    Steps TransformOre()
    {
        var stones = Grid.CollectColourBlocks(BlockColor.Mix);
        if (stones.Count == 0 || !(Balance.IsLadyWithOre || Game.AllPortraitsHaveFallen)) yield break;
        var pulse = Start(VisualEffect.FlashList(stones, 0.8f, 0.5f));
        yield return Seconds(1);
        yield return Start(PortraitTalk(Texts.SomeOfThoseStones));
        yield return Seconds(1);
        // A stopped pulse leaves the stones at whatever brightness they had, hence the reset to 0.
        pulse.Stop();
        VisualEffect.SetFlashList(stones, 0);
        foreach (var stone in stones)
        {
            // An effect value of 10 raises the chance of red from 0.5 to 0.6.
            var isRed = World.Random.NextSingle() <= 0.5f + Meditation.GetEffectValue(MediKind.MIX_STONE) * 0.01f;
            VisualEffect.CreateFlashbang(stone.Position);
            // the half of the other colour bursts off
            VisualEffect.PlayParticleAnimation(stone.Position, isRed ? Particles.GrayStoneShards : Particles.RedJewelShards);
            SoundManager.PlaySound(SfxId.Bump, isRed ? "burst" : "grave");
            Grid.Recolor(stone, isRed ? BlockColor.Red : BlockColor.Gray);
            yield return Seconds(0.5);
        }
        yield return Seconds(1);
        Grid.MergeBlocks();
    }

    // ---- the choice

    readonly SpecialAttack[] attacks = [.. Enum.GetValues<PortraitSkill>().Select(Balance.CreateAttack)];

    /// <summary>Runs a special attack at once and then ends the portrait's turn.</summary>
    public Steps UseSkill(PortraitSkill skill, PlayerMove lastMove) => ActAndFinishTurn(attacks[(int)skill].Perform(), lastMove);

    /// <summary>Returns the portrait's special attacks for which the board has enough targets or room.</summary>
    public List<PortAtkCandi> BuildAttackCandidates() => [.. Grid.PortSAtkCandi.Where(c => attacks[(int)c.Atk].IsWorthwhile)];

    /// <summary>Chooses a special attack by weight. The random value is from 0 to 1.</summary>
    public static PortraitSkill PickSpecialAttack(List<PortAtkCandi> candidates, float randomValue)
    {
        // With weights 2, 3 and 5 and a random value of 0.4, `left` goes from 4 to 2 to -1, so the
        // second candidate is chosen.
        var left = candidates.Sum(c => c.Weight) * randomValue;
        foreach (var c in candidates)
            if ((left -= c.Weight) <= 0) return c.Atk;
        // Rounding can leave a tiny rest after the last candidate; the first one then serves. The
        // list must not be empty.
        return candidates[0].Atk;
    }
}
