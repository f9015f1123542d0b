namespace VellowMere;

/// Where the player chooses whom to fight next.
public class Corridor(SceneEntryMode mode) : StoryScene
{
    static GameManager Game => GameManager.Current;

    /// Nobody chooses yet: fragments are banked here, and the first portrait with a stage left is next.
    public override Steps Play()
    {
        if (mode is SceneEntryMode.Next or SceneEntryMode.Retry) Game.MonSv.RedFrag += Game.StageRedFrag;
        Game.SaveLocalGameData(SaveSection.MONEY);
        Game.ProSv.SelectedPort = Enum.GetValues<PortraitId>().FirstOrDefault(p => Game.SavedLevel(p) < Game.Stages(p), PortraitId.Knight);
        yield break;
    }
}
