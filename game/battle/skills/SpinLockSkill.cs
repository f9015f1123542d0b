namespace VellowMere;

/// <summary>Special attack: an iron chain keeps the player from turning the piece.</summary>
public class SpinLockSkill : SpecialAttack
{
    public override Steps Perform()
    {
        yield return Start(Portrait.PortraitTalk(Texts.YouThinkYouCan));
        TurnsLeft = Balance.PortSpecialAtkStayManager(PortraitSkill.SpinLock);
        if (Grid.DroppingBlock.Find<BlockGroup>() != null) yield return Start(ChainPiece());
    }

    /// <summary>Throws an iron chain at the player's piece. Called again for each new piece while the attack lasts.</summary>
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
    /// <summary>Number of turns until pieces can be turned again.</summary>
    public int SpinLockStay => Require<SpinLockSkill>().TurnsLeft;
}

/// <summary>This part binds the player's new pieces with an iron chain.</summary>
public partial class Christina
{
    /// <summary>Throws an iron chain at the player's new piece, which then can't be turned.</summary>
    public Steps ChainSpawnDroppingBlk() => Grid.Require<SpinLockSkill>().ChainPiece();
}
