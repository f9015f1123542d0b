/*
 * Perform throws chains at big red and purple jewels and at some small red ones; ChainUp then
 * binds each jewel and marks it through Block.Chained. Chains come off through
 * Christina.UnchainBlock, which starts Unchain on the block. WearOff uses that same way for those
 * still bound.
 */
namespace VellowMere;

/// <summary>Special attack: binds jewels with iron chains. They can't merge or be set off, and a blast only breaks the chain.</summary>
public class ChainSkill : SpecialAttack
{
    /// <summary>
    /// Sorting after the Concat mixes both colours: a purple jewel at row 1, column 5 comes before
    /// a red one at row 2, column 0.
    /// </summary>
    IEnumerable<Block> BigTargets => Grid.CollectColourBlocks(BlockColor.Red)
        .Concat(Grid.CollectColourBlocks(BlockColor.Purple))
        .Where(b => b.Shape == BlockShape.B2x2)
        .OrderBy(b => (b.Row, b.Column));
    IEnumerable<Block> SmallTargets => Grid.CollectColourBlocks(BlockColor.Red).Where(b => !b.IsBig);

    /// <summary>
    /// One big jewel is enough, but a single small one isn't.
    /// </summary>
    public override bool IsWorthwhile => BigTargets.Any() || SmallTargets.Count() > 1;

    public override Steps Perform()
    {
        yield return Start(Portrait.PortraitTalk(Texts.Gotcha));
        SoundManager.PlaySound(SfxId.Chain);
        TurnsLeft = Balance.PortSpecialAtkStayManager(PortraitSkill.Chain);
        VisualEffect.CreateFlashbang(WorldPosition, 1.5f);
        yield return Start(PlayOneByOne([.. BigTargets, .. PickRandom(SmallTargets, 0.5f)], ThrowChainAt));
    }

    Steps ThrowChainAt(Block block)
    {
        yield return StraightChain.Throw(WorldPosition, block.WorldPosition, 6);
        // Not awaited, so the next throw needn't wait for these shackles to close.
        block.Start(ChainUp(block));
    }

    Steps ChainUp(Block block)
    {
        var shackles = block.Add(new Shackles(block.Shape.Width(), this));
        block.Chained = shackles;
        yield return shackles.Start(shackles.Close());
        if (!Grid.IsBlind) block.Start(VisualEffect.Flash(block, 0.2f));
        if (block.IsBig) block.StartShake(0.4f);
    }

    public Steps Unchain(Block block)
    {
        var chain = block.Chained!;
        // Cleared before the shake, since WearOff would otherwise find the block again and unchain
        // it twice.
        block.Chained = null;
        // Small jewels don't shake and lose the chain at once.
        if (block.IsBig) yield return block.StartShake(0.2f);
        VisualEffect.PlayParticleAnimation(block.Position, Particles.ChainExplosion);
        if (!Grid.IsBlind) block.Start(VisualEffect.Flash(block, 0.2f));
        chain.Destroy();
    }

    protected override Steps? WearOff()
    {
        // Each block runs its own routine, so the chains come off side by side; null is returned
        // as there are no steps to wait for.
        foreach (var block in Grid.Blocks.Where(b => b.Chained != null)) Portrait.UnchainBlock(block);
        return null;
    }
}

public partial class Grid
{
    /// <summary>Number of turns until the chained jewels are free.</summary>
    public int ChainBigBlksStay => Require<ChainSkill>().TurnsLeft;
}

/// <summary>This part frees chained jewels.</summary>
public partial class Christina
{
    public void UnchainBlock(Block block) => block.Start(Grid.Require<ChainSkill>().Unchain(block));
}
