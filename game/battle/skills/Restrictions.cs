namespace VellowMere;

public partial class Christina
{
    /// <summary>What the portrait has laid on the player wears off by one turn.</summary>
    Steps TickRestrictions()
    {
        yield return Start(TickGates());
        yield return Start(TickBlind());
        TickSpinLock();
        TickChains();
    }
}
