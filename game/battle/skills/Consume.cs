namespace VellowMere;

/// Amethysts heal whoever they belong to; here the portrait takes them.
public partial class Christina
{
    Steps ConsumeSkill(TurnAfter after)
    {
        yield return Start(PortraitTalk(Texts.IFeelMuchBetter));
        Sound.Play(SfxId.Laugh);
        var consumed = Share(Reachable(BlockColor.Purple), 0.6f);
        foreach (var block in consumed) block.Start(Effects.Flash(block, 0.05f));
        yield return Seconds(0.7);
        yield return Start(Grid.DestroyBlocks(consumed, ChainKind.PortraitHeals, after));
    }
}
