namespace VellowMere;

/// Chooses the pieces of both sides and throws the player's from the man's hand to where this object stands.
public class Spawner : Node
{
    public BehTutorial Tutorial { get; } = new();

    /// The first piece of the battle.
    public Steps StartUp() => throw new NotImplementedException();
    /// The next piece flies in and the turn is the player's.
    public Steps ThrowNextHeroBlk() => throw new NotImplementedException();
}
