namespace VellowMere;

/// <summary>What the player's move was. It decides how he gets his turn back.</summary>
public enum TurnAfter
{
    /// <summary>His piece has landed: he gets the next one.</summary>
    Landing,
    /// <summary>He has set off blocks: the piece he holds answers his keys again.</summary>
    Destruction,
}

public partial class Christina
{
    /// <summary>In the very first battles it only looks on, and special attacks come still later; the lady's first steps count, whoever is fought.</summary>
    public static bool HasAttacks => Game.SavedLevel(PortraitId.Chris) >= Thresholds.StartLvlPortNormalAtk;
    public static bool HasSpecialAttacks => Game.TotalLevel >= Thresholds.StartAllLvlPortSpAtk;

    /// <summary>The portrait's turn after each move of the player.</summary>
    public void PortraitAttack(TurnAfter after) => Start(PortraitTurn(after));

    Steps PortraitTurn(TurnAfter after)
    {
        TickStun();
        if (BStun || !HasAttacks)
        {
            yield return Start(InTurn(TickRestrictions(), after));
            Grid.TurnLight.TurnOnLight(playerSide: true);
            yield break;
        }
        if (HasSpecialAttacks)
        {
            Grid.NextAttackNumView.UpdateNumber(--Grid.NextAttackNum);
            yield return Start(TickRestrictions());
            if (Grid.NextAttackNum <= 0)
            {
                yield return Start(SpecialAttack(after));
                yield break;
            }
        }
        yield return Start(InTurn(RelicCancelsAttack() ? Hesitate() : NormalAttack(), after));
    }

    Steps Hesitate()
    {
        yield return Seconds(1);
        ShowHesitation(waitingPlace, 1.5f);
    }

    // ---- handing back

    TurnAfter? owed;

    /// <summary>Whatever the portrait does in its turn: when it is over, the turn goes back, here and nowhere else. If the battle is over or seems to be, it waits for a revive.</summary>
    Steps InTurn(Steps deed, TurnAfter after)
    {
        yield return Start(deed);
        if (Grid.Referee.GameIsEnd) owed = after;
        else FinishTurn(after);
    }

    /// <summary>The player's next piece, or the keys for the one he has.</summary>
    public void FinishTurn(TurnAfter after)
    {
        if (after == TurnAfter.Landing)
        {
            Start(Grid.Spawner.ThrowNextHeroBlk());
            return;
        }
        Grid.DroppingBlock.EnableUserKeyInputMode(InputLockMode.Normal);
        Grid.TurnLight.TurnOnLight(playerSide: true);
        Grid.Lightning.StartLightningProphecy();
    }

    /// <summary>A turn that stopped because the battle seemed over, when a revive lets it go on.</summary>
    public void HandBackOwedTurn()
    {
        if (owed is not { } after) return;
        owed = null;
        FinishTurn(after);
    }

    /// <summary>The portrait's blocks have come to rest.</summary>
    public void LandAttackBlock(IReadOnlyList<Block> landed)
    {
        if (Grid.SettleAndMerge(landed)) Grid.Spawner.Tutorial.PortraitBlockLanded();
    }

    // ---- what wears off

    /// <summary>All that the portrait has laid on the player wears off by one turn. A padlock on each tells how long it stays.</summary>
    Steps TickRestrictions()
    {
        foreach (var attack in attacks)
            if (attack.CountDown() is { } show) yield return Start(show);
    }

    // ---- relics that hold it up

    bool RelicCancelsAttack() =>
        Relic.Is(RelicKind.GLASS_BALL) && Game.ProSv.SelectedPort != PortraitId.Chris && World.Random.Next(100) < Math.Min(Relic.Value, 99);

    void ShowHesitation(Vector3 at, float size)
    {
        Relic.HelpAt(at, size);
        FloatingTexts.Show($"+{Relic.Value}%\n{Texts.Hesitation}", WorldPosition, 12, 0.07f);
    }

    /// <summary>The relic that makes the countdown longer shows by how much, each time it starts anew.</summary>
    public Steps ShowCounterRelic()
    {
        if (!Relic.Is(RelicKind.DEVIL_STATUE)) yield break;
        yield return Seconds(1);
        Relic.HelpAt(new(17.5f, 0.8f, 0), 1.5f);
        FloatingTexts.Show($"+{Relic.Value}", new(18.4f, 1.5f, 0), 20, 0.15f);
    }
}
