namespace VellowMere;

/// What the portrait has laid on the player: gates, blindness, chains. Each carries a padlock that tells how long it stays.
public partial class Christina
{
    /// All of it wears off by one turn.
    Steps TickRestrictions()
    {
        yield return Start(TickGates());
        yield return Start(TickBlind());
        Grid.SpinLockStay--;
        TickChains();
    }
}
