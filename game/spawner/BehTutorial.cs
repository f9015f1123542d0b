namespace VellowMere;

/// The scripted first battles: which piece comes, where it has to go, and the hints on the board.
public class BehTutorial : Node
{
    /// The first run explains itself in this stage.
    public bool IsStage => throw new NotImplementedException();
    /// The column of the portrait's next scripted block, or null when it may choose.
    public int? PortraitColumn => throw new NotImplementedException();

    /// The portrait's attack block has landed.
    public void PortraitBlockLanded() => throw new NotImplementedException();
    /// A gray shot has reached the portrait.
    public void PortraitHit() => throw new NotImplementedException();
    /// A destruction chain that the player began is over; comes before the portrait's turn.
    public void BlocksDestroyed() => throw new NotImplementedException();
}
