namespace VellowMere;

/// <summary>The battle: all its objects, with picture, place and size.</summary>
public static class BattleScene
{
    /// <summary>Starts a battle from the records as they are.</summary>
    public static Node Load(PortraitId portrait, int savedLevel) => World.Current.Load(Build(portrait));

    static Node Build(PortraitId portrait) => new()
    {
        Name = "battle",
        Children =
        {
        },
    };
}
