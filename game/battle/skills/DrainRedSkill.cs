/*
 * Picks about 40 % of the red jewels, lets blood fly from each to the portrait, destroys them and
 * then heals by the number picked.
 */
namespace VellowMere;

/// <summary>Special attack: destroys red jewels and heals the portrait with them.</summary>
public class DrainRedSkill : SpecialAttack
{
    public override bool IsWorthwhile => Grid.CollectColourBlocks(BlockColor.Red).Count > 2;

    public override Steps Perform()
    {
        yield return Start(Portrait.PortraitTalk(Texts.GiveMeMoreBlood));
        SoundManager.PlaySound(SfxId.Mystic);
        // The share is rounded to whole jewels: 3 red ones give 1.2, so 1 is drained. IsWorthwhile
        // asks for at least 3.
        var drained = PickRandom(Grid.CollectColourBlocks(BlockColor.Red), 0.4f);
        yield return Start(PlayOneByOne(drained, Drain));
        yield return Start(Grid.DestroyBlocks(drained, ChainKind.PortraitDrains));
        Grid.EnemyLifeGauge.GetHeal(Grid.PortSmallHeal * drained.Count);
        yield return Grid.FallAfterChain;
    }

    Steps Drain(Block block)
    {
        if (!Grid.IsBlind) block.Start(VisualEffect.ChangeColorElastic(block, Colour.White, new(0.35f, 0.35f, 0.35f), 0.1f));
        return ShootBlood(block.WorldPosition, WorldPosition, 3);
    }
}
