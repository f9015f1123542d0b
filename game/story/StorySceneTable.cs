namespace VellowMere;

/// <summary>Which scene follows a victory: by the portrait that was beaten, and how often it has been. Any scene may stand here:
/// after it comes the hall with all that the victory has brought, unless it has one of its own.</summary>
public static class StorySceneTable
{
    public static StoryScene SceneFor(PortraitId portrait, int level) => (portrait, level) switch
    {
        (PortraitId.Chris, 0) => new Waking(),
        (PortraitId.Chris, 1) => new FirstLetter(),
        (PortraitId.Chris, 2) => new ThreePortraits(),
        (PortraitId.Chris, 3) => new SevenDays(),
        (PortraitId.Chris, 33) or (not PortraitId.Chris, 30) => new Demise(),
        (PortraitId.Chris, 43) or (not PortraitId.Chris, 40) => new SceneEnding(),
        _ => new Afterwards(),
    };
}
