namespace VellowMere;

/// <summary>Why the player's input is locked. Normal: it is not the player's turn. GameOver: the battle has ended, unless the hero is revived.</summary>
public enum InputLockMode { Normal, GameOver }

/// <summary>This part decides when the piece accepts commands, and for how long.</summary>
public partial class DroppingBlock
{
    bool isPlayersTurn, gameIsEnd, areKeysBlocked;
    Coroutine? timeLimitRoutine;

    /// <summary>Whether it is the player's turn and the battle goes on.</summary>
    public bool UpdateEnable => isPlayersTurn && !gameIsEnd;

    /// <summary>Locks the player's input for this reason.</summary>
    public void DisableUserKeyInputMode(InputLockMode mode)
    {
        if (mode == InputLockMode.GameOver) gameIsEnd = true; else isPlayersTurn = false;
        StopTimeLimiter();
        UpdateEnterKeyHint();
    }

    /// <summary>Removes this reason for a lock of the player's input. If none is left, the time limit starts anew.</summary>
    public void EnableUserKeyInputMode(InputLockMode mode)
    {
        if (mode == InputLockMode.GameOver) gameIsEnd = false; else isPlayersTurn = true;
        StopTimeLimiter();
        if (UpdateEnable && Grid.TimeLimitSec > 0) timeLimitRoutine = Start(TimeLimit());
        UpdateEnterKeyHint();
    }

    public void StopTimeLimiter() => timeLimitRoutine?.Stop();

    /// <summary>Locks or unlocks the piece for a tutorial. Jewels can always be tapped.</summary>
    public void SetTutorialKeyBlock(bool isBlocked) => areKeysBlocked = isBlocked;

    Steps TimeLimit()
    {
        yield return Seconds(Grid.TimeLimitSec + World.Random.Next(2));
        Start(ForceDrop());
    }

    /// <summary>Called when the time limit is over: the portrait complains, then the piece drops.</summary>
    internal Steps ForceDrop()
    {
        DisableUserKeyInputMode(InputLockMode.Normal);
        Preview?.Close();
        yield return Start(Grid.Christina.ForceDropUserBlock());
        while (gameIsEnd || commandRoutine is { IsRunning: true }) yield return Step;
        yield return Start(Land());
    }
}
