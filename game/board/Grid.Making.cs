namespace VellowMere;

public partial class Grid
{
    /// The blocks of a group where they belong, one big or several single ones; not yet on the board.
    public List<Block> CreateBlocks(BlockGroupData data) => throw new NotImplementedException();
    /// The same as one piece round the middle of its box, to be moved and turned together.
    public BlockGroup CreateGroup(BlockGroupData data) => throw new NotImplementedException();

    /// Puts a block on the board, into the cells it hangs over, with full health. A loose piece's blocks are registered one by one.
    public void Register(Block block) => throw new NotImplementedException();
    /// Takes a block out of its cells; the picture is left to the caller.
    public void Unregister(Block block) => throw new NotImplementedException();
    /// Another colour for a block, in the same cells.
    public Block Recolor(Block block, BlockColor color) => throw new NotImplementedException();

    /// The stage's own blocks, after the opening.
    public void PlaceStageBlocks() => throw new NotImplementedException();

    /// Marks a block that has just come, in the dark of the blind mode too.
    public void FlashDiverseBlock(Block block) => throw new NotImplementedException();
    /// White when whole, ever redder towards its end.
    public void ColorDamagedBlock(Block block) => throw new NotImplementedException();
}
