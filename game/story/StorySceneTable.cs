namespace VellowMere;

/// <summary>Decides which scene follows a victory. After one that gives no rewards, <see cref="PostBattleScene"/> does.</summary>
public static class StorySceneTable
{
    /// <summary>Creates the scene after a victory over a portrait. `level` counts the victories over that portrait so far. 0: the first scene of a new game.</summary>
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
