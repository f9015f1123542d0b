/*
 * Throws a chain at each chosen jewel and binds it on arrival. Block.Chained marks a bound jewel:
 * Enchain sets it and Unchain clears it. All chains share the count Grid.ChainBigBlksStay, and
 * TickChains frees whatever is still bound when it runs out.
 */
namespace VellowMere;

/// Chains round jewels: they cannot merge or be set off, and a blast breaks only the chain.
public partial class Christina
{
    Steps ChainSkill(TurnAfter after)
    {
        yield return Start(PortraitTalk(Texts.Gotcha));
        Sound.Play(SfxId.Chain);
        Grid.ChainBigBlksStay = Balance.PortSpecialAtkStayManager(PortraitSkill.Chain);
        Effects.CreateFlashbang(WorldPlace, 1.5f);
        // All big jewels are taken, but of the small ones just a share of 0.5.
        var (big, small) = (Chainable().Where(b => b.IsBig), Chainable().Where(b => !b.IsBig));
        yield return Start(OneByOne([.. big, .. Share(small, 0.5f)], CatchJewel));
        FinishTurn(after);
    }

    Steps CatchJewel(Block block)
    {
        yield return ThrowChain(block.WorldPlace, 6);
        // Started without waiting, so the throw counts as done while the shackles are still
        // closing.
        block.Start(Enchain(block));
    }

    /// Over when it has arrived.
    Routine ThrowChain(Vector3 to, float speed)
    {
        var chain = World.Add(new ThrownChain { Layer = Engine.Layer.Blocks, Order = Effects.OverBlocks });
        return chain.Start(chain.Fly(WorldPlace, to, speed));
    }

    Steps Enchain(Block block)
    {
        var shackles = block.Add(new Shackles(block.Shape.Width(), () => Grid.ChainBigBlksStay));
        // Set before the closing animation, so the jewel counts as chained from the hit on.
        block.Chained = shackles;
        yield return shackles.Start(shackles.Close());
        if (!IsBlind) block.Start(Effects.Flash(block, 0.2f));
        if (block.IsBig) block.Shake(0.4f);
    }

    /// A blast or the end of the attack takes the chain off.
    public void UnchainBlock(Block block) => block.Start(Unchain(block));

    Steps Unchain(Block block)
    {
        // The block must be chained when this begins.
        var chain = block.Chained!;
        // Cleared before the shake, so that TickChains doesn't pick the same block again while it
        // shakes.
        block.Chained = null;
        if (block.IsBig) yield return block.Shake(0.2f);
        Effects.PlayParticles(block.Place, Bursts.ChainExplosion);
        if (!IsBlind) block.Start(Effects.Flash(block, 0.2f));
        chain.Destroy();
    }

    void TickChains()
    {
        // With a stay of 2, the first call leaves 1 and the second frees the jewels.
        if (--Grid.ChainBigBlksStay > 0) return;
        foreach (var block in Grid.Blocks.Where(b => b.Chained != null)) UnchainBlock(block);
    }
}
