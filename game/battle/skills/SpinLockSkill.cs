namespace VellowMere;

/// <summary>A chain on the player's piece: it cannot be turned.</summary>
public class SpinLockSkill : SpecialAttack
{
    public override Steps Strike()
    {
        yield return Start(Portrait.PortraitTalk(Texts.YouThinkYouCan));
        TurnsLeft = Balance.PortSpecialAtkStayManager(PortraitSkill.SpinLock);
        if (Grid.DroppingBlock.Find<BlockGroup>() != null) yield return Start(ChainPiece());
    }

    /// <summary>Throws the chain at the piece in play; as long as the lock lasts, at each new one.</summary>
    public Steps ChainPiece()
    {
        SoundManager.PlaySound(SfxId.Chain);
        VisualEffect.CreateFlashbang(WorldPosition);
        Start(ShootBlood(WorldPosition, Grid.DroppingBlock.WorldPosition, 15));
        yield return StraightChain.Throw(WorldPosition, Grid.DroppingBlock.WorldPosition, 15);
        Grid.DroppingBlock.GetChained(this);
        yield return Seconds(1);
    }
}

public partial class Grid
{
    public int SpinLockStay => Require<SpinLockSkill>().TurnsLeft;
}

public partial class Christina
{
    public Steps ChainSpawnDroppingBlk() => Grid.Require<SpinLockSkill>().ChainPiece();
}
