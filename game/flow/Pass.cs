namespace VellowMere;

/// Why a pass through story, corridor and battle begins.
public enum SceneEntryMode { StartWithOpening, Start, Retry, Next, Surrender }

/// One way through the game: story, corridor, battle. It is left only by beginning the next one.
public class Pass(SceneEntryMode mode) : Node
{
    /// Once nobody is in the middle of a step: leaves all that is being played, books what has come of it, and sets out again. The first to ask counts.
    public static void To(SceneEntryMode mode, Action? book = null)
    {
        var world = World.Current;
        world.Change(() =>
        {
            world.Find<Pass>()?.Destroy();
            foreach (var scene in world.Scenes.Where(s => s != world.Always).ToArray()) scene.Destroy();
            (world.TimeScale, world.Camera.Place) = (1, default);
            book?.Invoke();
            world.Always.Add(new Pass(mode));
        });
    }

    protected override void Begin() => Start(Play());

    Steps Play()
    {
        var game = GameManager.Current;
        // There is no corridor yet, with its wallet and its choice: fragments are banked here, and the first portrait with a stage left is next.
        // When none is left, the last stage is played again.
        game.MonSv.RedFrag += game.StageRedFrag;
        game.SaveLocalGameData(SaveSection.MONEY);                                 // first, so that a power cut never takes what was earned
        if (mode == SceneEntryMode.Next) game.SaveLocalGameData(SaveSection.PROG);
        var next = Enum.GetValues<PortraitId>().FirstOrDefault(p => game.SavedLevel(p) < game.Stages(p), PortraitId.Knight);
        game.ProSv.SelectedPort = next;
        BattleScene.Load();
        yield break;
    }
}
