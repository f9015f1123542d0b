namespace VellowMere;

/// Who set off a chain of destruction, and after what: it decides what the blocks do and who moves next.
public enum ChainKind { PlayerTap, HealAfterDrop, HealAfterDestroy, DrainAfterDrop, DrainAfterDestroy }

public partial class Grid
{
    public int Combo { get; private set; }
    public float ComboMulti { get; private set; }
    public int PortraitDamage { get; private set; }

    /// Destroys block by block and wave by wave. Over when the blocks above begin to fall; the next turn follows by itself.
    public Steps DestroyBlocks(IReadOnlyList<Block> blocks, ChainKind kind) => throw new NotImplementedException();

    /// The cells that a red block's blast reaches, nearest first.
    public IEnumerable<(int X, int Y)> BlastRange(Block block) => throw new NotImplementedException();

    public Node CreateFlashbang(float x, float y, float scale) => throw new NotImplementedException();
    /// The end of a figure: one large burst, a short strong shake, ten small flashes.
    public void GameOverAnimateExplosion(Node figure) => throw new NotImplementedException();
}
