namespace VellowMere;

public partial class Grid
{
    /// Lets the blocks fall until none can; locks the player's input and does not give it back.
    public Steps DropBlocks(IEnumerable<Block> blocks) => throw new NotImplementedException();
    /// True when one of the landed blocks stands too high; the battle is then lost and nothing may follow.
    public bool CheckFullGameOver(IEnumerable<Block> landed) => throw new NotImplementedException();
    /// After each landing: measures the board and merges.
    public void SettleAndMerge() => throw new NotImplementedException();
    /// One ordered pass that turns rectangles of one colour into big blocks.
    public void MergeBlocks() => throw new NotImplementedException();
}
