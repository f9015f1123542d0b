namespace VellowMere;

/// <summary>The player's last move. It decides how his next turn begins.</summary>
public enum PlayerMove
{
    /// <summary>A piece has landed. The player gets the next one.</summary>
    Drop,
    /// <summary>A jewel has been set off. The player keeps the current piece.</summary>
    Detonation,
}

/// <summary>This part runs the portrait's turn, and then begins the player's.</summary>
public partial class Christina
{
    /// <summary>Whether portraits attack yet. In the first stage, the lady only watches.</summary>
    public static bool HasAttacks => Game.GetLevel(PortraitId.Chris) >= Thresholds.StartLvlPortNormalAtk;
    /// <summary>Whether portraits use special attacks yet.</summary>
    public static bool HasSpecialAttacks => Game.TotalLevel >= Thresholds.StartAllLvlPortSpAtk;

    /// <summary>Starts the portrait's turn, after each move of the player.</summary>
    public void PortraitAttack(PlayerMove lastMove) => Start(PortraitTurn(lastMove));

    Steps PortraitTurn(PlayerMove lastMove)
    {
        TickStun();
        if (BStun || !HasAttacks)
        {
            yield return Start(ActAndFinishTurn(TickLastingEffects(), lastMove));
            Grid.TurnLight.TurnOnLight(playerSide: true);
            yield break;
        }
        if (HasSpecialAttacks)
        {
            Grid.NextAttackNumView.UpdateNumber(--Grid.NextAttackNum);
            yield return Start(TickLastingEffects());
            if (Grid.NextAttackNum <= 0)
            {
                yield return Start(SpecialAttack(lastMove));
                yield break;
            }
        }
        yield return Start(ActAndFinishTurn(RelicCancelsAttack() ? Hesitate() : NormalAttack(), lastMove));
    }

    Steps Hesitate()
    {
        yield return Seconds(1);
        ShowHesitation(waitingPosition, 1.5f);
    }

    // ---- back to the player

    PlayerMove? pendingMove;

    Steps ActAndFinishTurn(Steps action, PlayerMove lastMove)
    {
        yield return Start(action);
        if (Grid.Referee.GameIsEnd) pendingMove = lastMove;
        else FinishTurn(lastMove);
    }

    /// <summary>Begins the player's next turn, with a new piece if he has dropped the last one.</summary>
    public void FinishTurn(PlayerMove lastMove)
    {
        if (lastMove == PlayerMove.Drop)
        {
            Start(Grid.Spawner.ThrowNextHeroBlk());
            return;
        }
        Grid.DroppingBlock.EnableUserKeyInputMode(InputLockMode.Normal);
        Grid.TurnLight.TurnOnLight(playerSide: true);
        Grid.Lightning.StartLightningProphecy();
    }

    /// <summary>Begins the player's turn that was held back while he was offered a revive.</summary>
    public void FinishPendingTurn()
    {
        if (pendingMove is not { } after) return;
        pendingMove = null;
        FinishTurn(after);
    }

    /// <summary>Called when blocks have come to rest after an attack. Merges blocks, or ends the battle if they reach too high.</summary>
    public void LandAttackBlock(IReadOnlyList<Block> landedBlocks)
    {
        if (Grid.SettleAndMerge(landedBlocks)) Grid.Spawner.Tutorial.OnPortraitBlockLanded();
    }

    // ---- lasting attacks

    Steps TickLastingEffects()
    {
        foreach (var attack in attacks)
            if (attack.CountDown() is { } show) yield return Start(show);
    }

    // ---- relics that slow the portrait down

    bool RelicCancelsAttack() =>
        Relic.IsEquipped(RelicKind.GLASS_BALL)
        && Game.ProSv.SelectedPort != PortraitId.Chris
        && World.Random.Next(100) < Math.Min(Relic.EffectValue, 99);

    void ShowHesitation(Vector2 position, float size)
    {
        Relic.SparkleAt(position, size);
        FloatingTexts.Show($"+{Texts.Percent(Relic.EffectValue)}\n{Texts.Hesitation}", WorldPosition, 12, 0.07f);
    }

    /// <summary>Shows for how many turns the player's relic delays the special attack.</summary>
    public Steps ShowCountdownRelic()
    {
        if (!Relic.IsEquipped(RelicKind.DEVIL_STATUE)) yield break;
        yield return Seconds(1);
        Relic.SparkleAt(new(17.5f, 0.8f), 1.5f);
        FloatingTexts.Show($"+{Relic.EffectValue}", new(18.4f, 1.5f), 20, 0.15f);
    }
}
