namespace VellowMere;

/// Chains round jewels: they cannot merge or be set off, and a blast breaks only the chain.
public partial class Christina
{
    /// <summary>What this chain attack holds, or is about to hold.</summary>
    readonly HashSet<Block> chained = [];

    Steps ChainSkill(TurnAfter after)
    {
        yield return Start(PortraitTalk(Texts.Gotcha));
        Sound.Play(SfxId.Chain);
        chained.Clear();
        Grid.CreateFlashbang(WorldPlace.X, WorldPlace.Y, 1.5f);
        var (big, small) = (Chainable().Where(b => b.IsBig), Chainable().Where(b => !b.IsBig).ToList());
        Routine? last = null;
        foreach (var block in (Block[])[.. big, .. Share(small, 0.5f)])
        {
            chained.Add(block);
            last = Start(ThrowChain(block, 6, () => Start(Enchain(block))));
            yield return Seconds(0.2);
        }
        if (last != null) yield return last;
        FinishTurn(after);
    }

    /// <summary>A part of the blocks, drawn at random.</summary>
    static IEnumerable<Block> Share(List<Block> blocks, float part) =>
        GameManager.GenerateRandomNumbersInRange(blocks.Count, (int)MathF.Round(blocks.Count * part)).Select(i => blocks[i]);

    Steps ThrowChain(Node target, float speed, Action arrived, bool bleeds = false)
    {
        var to = target.WorldPlace;
        var chain = Effects.PlayParticles(this, Bursts.FlyingChain);
        if (bleeds) chain.Add(new Particles(Bursts.BloodShot) { Order = -1 });
        yield return Start(Effects.DirectionalBulletMove(chain, to.X, to.Y, speed));
        chain.Stop();
        arrived();
    }

    /// <summary>The chain closes, if the block is still there to be held.</summary>
    Steps Enchain(Block block)
    {
        yield return Seconds(Effects.PlayParticles(block, Bursts.Chaining).Duration - 0.7);
        if (!block.Alive || !chained.Contains(block)) yield break;
        var size = block.Shape.Width();
        block.Chained = block.Add(new Sprite($"chain-{size}x{size}", size, size) { Order = 2 });
        Effects.PlayParticles(block, Bursts.ChainExplosion);
        if (!IsBlind) Start(Effects.Flash(block, 0.2f));
        if (block.IsBig) block.Shake(0.4f);
    }

    /// <summary>A blast or the end of the attack takes the chain off.</summary>
    public void UnchainBlock(Block block)
    {
        chained.Remove(block);
        Start(Unchain(block));
    }

    Steps Unchain(Block block)
    {
        var chain = block.Chained;
        block.Chained = null;
        if (chain == null) yield break;
        if (block.IsBig) yield return block.Shake(0.2f);
        Effects.PlayParticles(block, Bursts.ChainExplosion);
        if (!IsBlind) Start(Effects.Flash(block, 0.2f));
        chain.Destroy();
    }

    void TickChains()
    {
        chained.RemoveWhere(b => !b.Alive);
        if (chained.Count > 0 && --Grid.ChainBigBlksStay > 0) return;
        Grid.ChainBigBlksStay = Grid.ChainBigBlksStayMax;
        foreach (var block in chained.ToArray()) UnchainBlock(block);
    }
}
