namespace VellowMere;

/// <summary>What came before. StartWithOpening: a new game. Start: a loaded one. Retry: a lost battle. Next: a won one. Surrender: all else, such as a battle given up.</summary>
public enum SceneEntryMode { StartWithOpening, Start, Retry, Next, Surrender }

/// <summary>Plays one round of the game: story and corridor, up to the start of the battle.</summary>
public class SceneDirector(SceneEntryMode mode, Func<StoryScene>? createFirstScene = null) : Node
{
    /// <summary>Ends the current round and begins a new one, at the latest in the next frame. Further calls before that are ignored.</summary>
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
        if (createFirstScene != null) yield return Start(PlayScene(manor, createFirstScene));
        if (mode == SceneEntryMode.Start) RestoreStoryState();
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

    /// <summary>Restores the state in which a pending story scene begins: fragments, relic and progress.</summary>
    static void RestoreStoryState()
    {
        if (Game.PendingStory is not { } story) return;
        Game.ProSv = story.Won ?? Game.ProSv;
        (Game.StageRedFrag, Game.CorRedfragMulti, Game.PortPrevCrack) = (story.StageRedFrag, story.CorRedfragMulti, true);
        Relics.UseInNextBattle(story.RelicSlot);
    }

    /// <summary>Plays the pending story scene, then the hall if that was not part of it.</summary>
    Steps PlayStory(ManorScene manor)
    {
        yield return Seconds(1);
        yield return Start(PlayScene(manor, () => StorySceneTable.CreateScene(Game.ProSv.PrevPort, Game.GetLevel(Game.ProSv.PrevPort))));
        if (Game.TotalLevel > Thresholds.StartlvlTimer && Game.PendingStory is { Given: false }) yield return Start(PlayScene(manor, () => new PostBattleScene()));
        Game.PendingStory = null;
    }

    /// <summary>Creates the scene inside the coroutine, where an error does not end the round.</summary>
    static Steps PlayScene(ManorScene manor, Func<StoryScene> createScene)
    {
        var scene = manor.Add(createScene());
        yield return scene.Start(scene.Play());
        scene.Destroy();
    }
}
