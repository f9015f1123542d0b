namespace VellowMere;

/// <summary>A chain on the player's piece: it cannot be turned.</summary>
public class SpinLock : Attack
{
    public override Steps Strike()
    {
        yield return Start(Portrait.PortraitTalk(Texts.YouThinkYouCan));
        TurnsLeft = Balance.PortSpecialAtkStayManager(PortraitSkill.SpinLock);
        if (Grid.Piece.Find<BlockGroup>() != null) yield return Start(ChainPiece());
    }

    /// <summary>Throws the chain at the piece in play; as long as the lock lasts, at each new one.</summary>
    public Steps ChainPiece()
    {
        Sound.Play(SfxId.Chain);
        Effects.CreateFlashbang(WorldPosition);
        Start(ShootBlood(WorldPosition, Grid.Piece.WorldPosition, 15));
        yield return ThrownChain.Throw(WorldPosition, Grid.Piece.WorldPosition, 15);
        Grid.Piece.GetChained(this);
        yield return Seconds(1);
    }
}

public partial class Grid
{
    public int SpinLockStay => The<SpinLock>().TurnsLeft;
}

public partial class Christina
{
    public Steps ChainSpawnDroppingBlk() => Grid.The<SpinLock>().ChainPiece();
}
