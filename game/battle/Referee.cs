namespace VellowMere;

/// <summary>Opens the battle, decides when it is over, and plays its end. One stands in each battle.</summary>
public partial class Referee : Node
{
    /// <summary>The battle is decided, or a revive is on offer.</summary>
    public bool GameIsEnd { get; private set; }

    /// <summary>Won if the portrait has no health left. Asked after each chain of destructions.</summary>
    public Steps CheckPortraitDeath() => throw new NotImplementedException();
    /// <summary>Lost, or a revive on offer, if the hero has no health left. Asked after each shot that hits him.</summary>
    public Steps CheckHeroDeath() => throw new NotImplementedException();
    /// <summary>Lost because something has come to rest above the play field.</summary>
    public void BoardFull() => throw new NotImplementedException();
}
