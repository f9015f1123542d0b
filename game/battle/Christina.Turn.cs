namespace VellowMere;

/// <summary>What the player's move was. It decides how he gets his turn back.</summary>
public enum PlayerMove
{
    /// <summary>His piece has landed: he gets the next one.</summary>
    Drop,
    /// <summary>He has set off blocks: the piece he holds answers his keys again.</summary>
    Detonation,
}

public partial class Christina
{
    /// <summary>In the very first battles it only looks on, and special attacks come still later; the lady's first steps count, whoever is fought.</summary>
    public static bool HasAttacks => Game.GetLevel(PortraitId.Chris) >= Thresholds.StartLvlPortNormalAtk;
    public static bool HasSpecialAttacks => Game.TotalLevel >= Thresholds.StartAllLvlPortSpAtk;

    /// <summary>The portrait's turn after each move of the player.</summary>
    public void PortraitAttack(PlayerMove playerMove) => Start(PortraitTurn(playerMove));

    Steps PortraitTurn(PlayerMove playerMove)
    {
        TickStun();
        if (BStun || !HasAttacks)
        {
            yield return Start(ActAndFinishTurn(TickLastingEffects(), playerMove));
            Grid.TurnLight.TurnOnLight(playerSide: true);
            yield break;
        }
        if (HasSpecialAttacks)
        {
            Grid.NextAttackNumView.UpdateNumber(--Grid.NextAttackNum);
            yield return Start(TickLastingEffects());
            if (Grid.NextAttackNum <= 0)
            {
                yield return Start(SpecialAttack(playerMove));
                yield break;
            }
        }
        yield return Start(ActAndFinishTurn(RelicCancelsAttack() ? Hesitate() : NormalAttack(), playerMove));
    }

    Steps Hesitate()
    {
        yield return Seconds(1);
        ShowHesitation(waitingPosition, 1.5f);
    }

    // ---- handing back

    PlayerMove? pendingMove;

    /// <summary>Whatever the portrait does in its turn: when it is over, the turn goes back, here and nowhere else. If the battle is over or seems to be, it waits for a revive.</summary>
    Steps ActAndFinishTurn(Steps action, PlayerMove playerMove)
    {
        yield return Start(action);
        if (Grid.Referee.GameIsEnd) pendingMove = playerMove;
        else FinishTurn(playerMove);
    }

    /// <summary>The player's next piece, or the keys for the one he has.</summary>
    public void FinishTurn(PlayerMove playerMove)
    {
        if (playerMove == PlayerMove.Drop)
        {
            Start(Grid.Spawner.ThrowNextHeroBlk());
            return;
        }
        Grid.DroppingBlock.EnableUserKeyInputMode(InputLockMode.Normal);
        Grid.TurnLight.TurnOnLight(playerSide: true);
        Grid.Lightning.StartLightningProphecy();
    }

    /// <summary>A turn that stopped because the battle seemed over, when a revive lets it go on.</summary>
    public void FinishPendingTurn()
    {
        if (pendingMove is not { } after) return;
        pendingMove = null;
        FinishTurn(after);
    }

    /// <summary>The portrait's blocks have come to rest.</summary>
    public void LandAttackBlock(IReadOnlyList<Block> landed)
    {
        if (Grid.SettleAndMerge(landed)) Grid.Spawner.Tutorial.OnPortraitBlockLanded();
    }

    // ---- what wears off

    /// <summary>All that the portrait has laid on the player wears off by one turn. A padlock on each tells how long it stays.</summary>
    Steps TickLastingEffects()
    {
        foreach (var attack in attacks)
            if (attack.CountDown() is { } show) yield return Start(show);
    }

    // ---- relics that hold it up

    bool RelicCancelsAttack() =>
        Relic.IsEquipped(RelicKind.GLASS_BALL) && Game.ProSv.SelectedPort != PortraitId.Chris && World.Random.Next(100) < Math.Min(Relic.EffectValue, 99);

    void ShowHesitation(Vector3 position, float size)
    {
        Relic.ShowHelpAt(position, size);
        FloatingTexts.Show($"+{Relic.EffectValue}%\n{Texts.Hesitation}", WorldPosition, 12, 0.07f);
    }

    /// <summary>The relic that makes the countdown longer shows by how much, each time it starts anew.</summary>
    public Steps ShowCountdownRelic()
    {
        if (!Relic.IsEquipped(RelicKind.DEVIL_STATUE)) yield break;
        yield return Seconds(1);
        Relic.ShowHelpAt(new(17.5f, 0.8f, 0), 1.5f);
        FloatingTexts.Show($"+{Relic.EffectValue}", new(18.4f, 1.5f, 0), 20, 0.15f);
    }
}
