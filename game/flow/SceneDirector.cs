namespace VellowMere;

/// <summary>Why a pass through story, corridor and battle begins.</summary>
public enum SceneEntryMode { StartWithOpening, Start, Retry, Next, Surrender }

/// <summary>One way through the game: story, corridor, battle. It is left only by beginning the next one.</summary>
public class SceneDirector(SceneEntryMode mode, Func<StoryScene>? first = null) : Node
{
    /// <summary>Once nobody is in the middle of a step: leaves all that is being played, books what has come of it, and sets out again, with this scene first if there is one. The first to ask counts.</summary>
    public static void Run(SceneEntryMode mode, Action? applyOutcome = null, Func<StoryScene>? createFirstScene = null)
    {
        var world = World.Current;
        world.ChangeScene(() =>
        {
            world.Find<SceneDirector>()?.Destroy();
            foreach (var scene in world.Scenes.Where(s => s != world.PersistentScene).ToArray()) scene.Destroy();
            (world.TimeScale, world.Camera.Position) = (1, default);
            applyOutcome?.Invoke();
            world.PersistentScene.Add(new SceneDirector(mode, createFirstScene));
        });
    }

    protected override void OnReady() => Start(Play());

    Steps Play()
    {
        var manor = World.LoadScene(new ManorScene());
        if (first != null) yield return Start(PlayScene(manor, first));
        if (mode == SceneEntryMode.Start) ResumeStory();
        if (mode is SceneEntryMode.StartWithOpening or SceneEntryMode.Start && Consent.IsRequired) yield return Start(manor.Add(new SceneEula()).StartUpEULA());
        if (mode == SceneEntryMode.StartWithOpening)
        {
            yield return Start(PlayScene(manor, () => new NoticesScene()));
            yield return Start(PlayScene(manor, () => new SceneOpening()));
        }
        if (mode == SceneEntryMode.Start) yield return Start(PlayScene(manor, () => new SceneOpeningShort()));
        if (mode is SceneEntryMode.StartWithOpening or SceneEntryMode.Next || mode == SceneEntryMode.Start && Game.PendingStory != null) yield return Start(PlayStory(manor));
        yield return Start(PlayScene(manor, () => new Corridor(mode)));
        BattleScene.Load();
        manor.Destroy();
    }

    /// <summary>Closed before its end, the story that follows a victory plays again, as if the battle had just been won.</summary>
    static void ResumeStory()
    {
        if (Game.PendingStory is not { } due) return;
        Game.ProSv = due.Won ?? Game.ProSv;
        (Game.StageRedFrag, Game.CorRedfragMulti, Game.PortPrevCrack) = (due.StageRedFrag, due.CorRedfragMulti, true);
        Relics.UseInNextBattle(due.RelicSlot);
    }

    /// <summary>When it has been told, it is saved with all that has come of it. What a victory has brought is given in the hall, if not in the scene itself then after it.</summary>
    Steps PlayStory(ManorScene manor)
    {
        yield return Seconds(1);
        yield return Start(PlayScene(manor, () => StorySceneTable.CreateScene(Game.ProSv.PrevPort, Game.GetLevel(Game.ProSv.PrevPort))));
        if (Game.TotalLevel > Thresholds.StartlvlTimer && Game.PendingStory is { Given: false }) yield return Start(PlayScene(manor, () => new PostBattleScene()));
        Game.PendingStory = null;
    }

    /// <summary>It is made here, so that whatever goes wrong with it, the pass goes on.</summary>
    static Steps PlayScene(ManorScene manor, Func<StoryScene> createScene)
    {
        var scene = manor.Add(createScene());
        yield return scene.Start(scene.Play());
        scene.Destroy();
    }
}
