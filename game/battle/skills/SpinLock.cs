namespace VellowMere;

/// A chain on the player's piece: it cannot be turned.
public partial class Christina
{
    Steps SpinLockSkill(TurnAfter after)
    {
        yield return Start(PortraitTalk(Texts.YouThinkYouCan));
        Grid.SpinLockStay = Balance.PortSpecialAtkStayManager(PortraitSkill.SpinLock);
        if (after == TurnAfter.Destruction) yield return Start(ChainSpawnDroppingBlk());
        FinishTurn(after);
    }

    /// Throws the chain at the piece in play.
    public Steps ChainSpawnDroppingBlk()
    {
        Sound.Play(SfxId.Chain);
        Effects.CreateFlashbang(WorldPlace);
        Start(ShootBlood(WorldPlace, Grid.Piece.WorldPlace, 15));
        yield return ThrowChain(Grid.Piece.WorldPlace, 15);
        Grid.Piece.GetChained();
        yield return Seconds(1);
    }
}
