namespace VellowMere;

/// <summary>Plays what comes between two battles: story and corridor.</summary>
public class SceneDirector(SceneEntryMode mode, Func<StoryScene>? createFirstScene = null) : Node
{
    /// <summary>Leaves a battle won against this portrait.</summary>
    public static void NextStage(PortraitId portraitId) => FinishBattle(SceneEntryMode.Next, portraitId);
    /// <summary>Leaves a lost battle for the corridor, where the player can try again.</summary>
    public static void RetryPuzzle() => FinishBattle(SceneEntryMode.Retry, Game.ProSv.SelectedPort);
    /// <summary>Leaves a battle that was given up.</summary>
    public static void SurrenderStage() => FinishBattle(SceneEntryMode.Surrender, Game.ProSv.SelectedPort);

    static void FinishBattle(SceneEntryMode outcome, PortraitId portraitId) =>
        Run(outcome, () => StageOutcomes.ApplyOutcome(outcome, portraitId));

    /// <summary>Shows the opening again after the ending, at the start of the next run. Resets no progress.</summary>
    public static void ResetGame() => Run(SceneEntryMode.StartWithOpening, () => Game.PendingStory = LocalSaveStory.ForNewGame);

    /// <summary>Ends the run because the seven days are over.</summary>
    public static void GameOver() => Run(SceneEntryMode.Surrender, createFirstScene: () => new TimeIsUpScene());

    /// <summary>Removes all scenes, calls `applyOutcome` and starts story and corridor, at the latest in the next frame. Ignores further calls until then.</summary>
    public static void Run(SceneEntryMode mode, Action? applyOutcome = null, Func<StoryScene>? createFirstScene = null)
    {
        var world = World.Current;
        world.ChangeScene(() =>
        {
            world.Find<SceneDirector>()?.Destroy();
            foreach (var scene in world.Scenes.Where(s => s != world.PersistentScene).ToArray()) scene.Destroy();
            world.TimeScale = 1;
            world.Camera.Position = default;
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
        if (mode is SceneEntryMode.StartWithOpening or SceneEntryMode.Start && Consent.IsRequired)
            yield return Start(manor.Add(new SceneEula()).StartUpEULA());
        if (mode == SceneEntryMode.StartWithOpening)
        {
            yield return Start(PlayScene(manor, () => new NoticesScene()));
            yield return Start(PlayScene(manor, () => new SceneOpening()));
        }
        if (mode == SceneEntryMode.Start) yield return Start(PlayScene(manor, () => new SceneOpeningShort()));
        if (mode is SceneEntryMode.StartWithOpening or SceneEntryMode.Next || mode == SceneEntryMode.Start && Game.PendingStory != null)
            yield return Start(PlayStory(manor));
        yield return Start(PlayScene(manor, () => new Corridor(mode)));
        BattleScene.Load();
        manor.Destroy();
    }

    /// <summary>After a restart of the game, sets the last battle's fragments and relic as they were saved with the pending story scene.</summary>
    static void RestoreStoryState()
    {
        if (Game.StorySv is { IsDefeat: true } defeat) Relics.UseInNextBattle(defeat.RelicSlot);
        if (Game.PendingStory is not { } story) return;
        Game.ProSv = story.Won ?? Game.ProSv;
        Game.StageRedFrag = story.StageRedFrag;
        Game.CorRedfragMulti = story.CorRedfragMulti;
        Game.PortPrevCrack = true;
        Relics.UseInNextBattle(story.RelicSlot);
    }

    /// <summary>Plays the pending story scene. If that one gives no rewards, <see cref="PostBattleScene"/> follows and does.</summary>
    Steps PlayStory(ManorScene manor)
    {
        yield return Seconds(1);
        yield return Start(PlayScene(manor, () => StorySceneTable.CreateScene(Game.ProSv.PrevPort, Game.GetLevel(Game.ProSv.PrevPort))));
        if (Game.TotalLevel > Thresholds.StartlvlTimer && Game.PendingStory is { Given: false })
            yield return Start(PlayScene(manor, () => new PostBattleScene()));
        Game.PendingStory = null;
    }

    /// <summary>Creates, plays and removes a scene. Errors end only this coroutine.</summary>
    static Steps PlayScene(ManorScene manor, Func<StoryScene> createScene)
    {
        var scene = manor.Add(createScene());
        yield return scene.Start(scene.Play());
        scene.Destroy();
    }
}
