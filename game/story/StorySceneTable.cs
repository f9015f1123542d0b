namespace VellowMere;

/// <summary>Which scene follows a victory: by the portrait that was beaten, and how often it has been. Any scene may stand here:
/// after it comes the hall with all that the victory has brought, unless it has one of its own.</summary>
public static class StorySceneTable
{
    public static StoryScene CreateScene(PortraitId portraitId, int level) => (portraitId, level) switch
    {
        (PortraitId.Chris, 0) => new WakingScene(),
        (PortraitId.Chris, 1) => new FirstLetterScene(),
        (PortraitId.Chris, 2) => new ThreePortraitsScene(),
        (PortraitId.Chris, 3) => new SevenDaysScene(),
        (PortraitId.Chris, 33) or (not PortraitId.Chris, 30) => new Demise(),
        (PortraitId.Chris, 43) or (not PortraitId.Chris, 40) => new SceneEnding(),
        _ => new PostBattleScene(),
    };
}
