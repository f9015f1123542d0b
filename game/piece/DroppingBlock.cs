namespace VellowMere;

/// Why the player's input is closed. A battle that is over keeps it closed until a revive.
public enum InputLockMode { Normal, GameOver }

/// The player's piece above the board, and the lock that says whose turn it is.
public class DroppingBlock : Node
{
    /// The player's turn is open.
    public bool UpdateEnable { get; private set; }
    /// The portrait's spin lock: a spin only shakes the piece, and new pieces arrive chained.
    public bool SpinLock { get; set; }

    public void DisableUserKeyInputMode(InputLockMode mode) => throw new NotImplementedException();
    /// Opens the input if it was closed for this reason, and gives the piece its whole time again.
    public void EnableUserKeyInputMode(InputLockMode mode) => throw new NotImplementedException();
    public void StopTimeLimiter() => throw new NotImplementedException();
    /// A tutorial text holds the keys; independent of the lock.
    public void SetTutorialKeyBlock(bool on) => throw new NotImplementedException();
    /// The portrait's chain has reached the piece.
    public void GetChained() => throw new NotImplementedException();

    public void LeftArrowKeyDown() => throw new NotImplementedException();
    public void RightArrowKeyDown() => throw new NotImplementedException();
    public Steps UpArrowKeyDown() => throw new NotImplementedException();
    public Steps DownArrowKeyDown() => throw new NotImplementedException();
}
