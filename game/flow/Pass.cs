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

    static GameManager Game => GameManager.Current;

    protected override void Begin() => Start(Play());

    Steps Play()
    {
        var manor = World.Load(new Manor());
        if (mode is SceneEntryMode.StartWithOpening or SceneEntryMode.Next) yield return Start(Story(manor));
        yield return Start(Show(manor, new Corridor(mode)));
        BattleScene.Load();
        manor.Destroy();
    }

    /// What follows from the last victory. Closed in the middle of it, the game plays it again at its next start.
    Steps Story(Manor manor)
    {
        var (portrait, level) = (Game.ProSv.PrevPort, Game.SavedLevel(Game.ProSv.PrevPort));
        Game.DueStory = new() { PrevPort = portrait, Level = level, StageRedFrag = Game.StageRedFrag, CorRedfragMulti = Game.CorRedfragMulti };
        Game.SaveLocalGameData(SaveSection.PROG);
        if (StoryTable.SceneFor(portrait, level) is { } scene)
        {
            yield return Seconds(1);
            yield return Start(Show(manor, scene));
        }
        Game.SaveLocalGameData(SaveSection.PROG);
        Game.DueStory = null;
    }

    Steps Show(Manor manor, StoryScene scene)
    {
        manor.Add(scene);
        yield return scene.Start(scene.Play());
        scene.Destroy();
    }
}
