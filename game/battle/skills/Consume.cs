/*
 * Flashes a share of the reachable purple jewels, destroys them as a PortraitHeals chain and waits
 * for the fall.
 */
namespace VellowMere;

/// <summary>Amethysts heal whoever they belong to; here the portrait takes them.</summary>
public class Consume : Attack
{
    public override bool IsWorthwhile => Grid.Reachable(BlockColor.Purple).Count > 2;

    public override Steps Strike()
    {
        yield return Start(Portrait.PortraitTalk(Texts.IFeelMuchBetter));
        Sound.Play(SfxId.Laugh);
        var consumed = Share(Grid.Reachable(BlockColor.Purple), 0.6f);
        foreach (var block in consumed) block.Start(Effects.Flash(block, 0.05f));
        // The flashes run side by side, and this pause, not their end, decides when the jewels go.
        yield return Seconds(0.7);
        yield return Start(Grid.DestroyBlocks(consumed, ChainKind.PortraitHeals));
        yield return Grid.Falling;
    }
}
