namespace VellowMere;

/// <summary>Why the player's input is closed: for a turn of the others, or while Referee.GameIsEnd.</summary>
public enum InputLockMode { Normal, GameOver }

/// <summary>Whose turn it is: the piece answers only in the player's, and not for ever.</summary>
public partial class DroppingBlock
{
    bool isPlayersTurn, gameIsEnd, keysBlocked;
    Coroutine? timeLimit;

    /// <summary>The player's turn is open.</summary>
    public bool UpdateEnable => isPlayersTurn && !gameIsEnd;

    public void DisableUserKeyInputMode(InputLockMode mode)
    {
        if (mode == InputLockMode.GameOver) gameIsEnd = true; else isPlayersTurn = false;
        StopTimeLimiter();
        UpdateEnterKeyHint();
    }

    /// <summary>Takes back what was closed for this reason. The turn is open when neither reason is left, and the piece then has its whole time again.</summary>
    public void EnableUserKeyInputMode(InputLockMode mode)
    {
        if (mode == InputLockMode.GameOver) gameIsEnd = false; else isPlayersTurn = true;
        StopTimeLimiter();
        if (UpdateEnable && Grid.TimeLimitSec > 0) timeLimit = Start(TimeLimit());
        UpdateEnterKeyHint();
    }

    public void StopTimeLimiter() => timeLimit?.Stop();

    /// <summary>A tutorial holds the piece still; jewels can be tapped all the same.</summary>
    public void SetTutorialKeyBlock(bool isBlocked) => keysBlocked = isBlocked;

    Steps TimeLimit()
    {
        yield return Seconds(Grid.TimeLimitSec + World.Random.Next(2));
        Start(ForceDrop());
    }

    /// <summary>Nothing can take it back. The piece only waits until it has turned, or while a revive is on offer.</summary>
    internal Steps ForceDrop()
    {
        DisableUserKeyInputMode(InputLockMode.Normal);
        Preview?.Close();
        yield return Start(Grid.Christina.ForceDropUserBlock());
        while (gameIsEnd || commandRoutine is { IsRunning: true }) yield return Step;
        yield return Start(Land());
    }
}
