/*
 * Picks some purple jewels, lets them flash, then destroys them with the chain kind that heals the
 * portrait.
 */
namespace VellowMere;

/// <summary>Special attack: takes purple jewels and heals the portrait with them.</summary>
public class ConsumeSkill : SpecialAttack
{
    public override bool IsWorthwhile => Grid.CollectColourBlocks(BlockColor.Purple).Count > 2;

    public override Steps Perform()
    {
        yield return Start(Portrait.PortraitTalk(Texts.IFeelMuchBetter));
        SoundManager.PlaySound(SfxId.Laugh);
        // Picked once and kept, as a second random pick could destroy other jewels than those that
        // flashed.
        var consumed = PickRandom(Grid.CollectColourBlocks(BlockColor.Purple), 0.6f);
        foreach (var block in consumed) block.Start(VisualEffect.Flash(block, 0.05f));
        yield return Seconds(0.7);
        yield return Start(Grid.DestroyBlocks(consumed, ChainKind.PortraitHeals));
        yield return Grid.FallAfterChain;
    }
}
