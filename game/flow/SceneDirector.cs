namespace VellowMere;

/// <summary>Why a pass through story, corridor and battle begins.</summary>
public enum SceneEntryMode { StartWithOpening, Start, Retry, Next, Surrender }

/// <summary>One way through the game: story, corridor, battle. It is left only by beginning the next one.</summary>
public class SceneDirector(SceneEntryMode mode, Func<StoryScene>? first = null) : Node
{
    /// <summary>Once nobody is in the middle of a step: leaves all that is being played, books what has come of it, and sets out again, with this scene first if there is one. The first to ask counts.</summary>
    public static void Run(SceneEntryMode mode, Action? book = null, Func<StoryScene>? first = null)
    {
        var world = World.Current;
        world.ChangeScene(() =>
        {
            world.Find<SceneDirector>()?.Destroy();
            foreach (var scene in world.Scenes.Where(s => s != world.PersistentScene).ToArray()) scene.Destroy();
            (world.TimeScale, world.Camera.Position) = (1, default);
            book?.Invoke();
            world.PersistentScene.Add(new SceneDirector(mode, first));
        });
    }

    protected override void OnReady() => Start(Play());

    Steps Play()
    {
        var manor = World.LoadScene(new Manor());
        if (first != null) yield return Start(Show(manor, first));
        if (mode == SceneEntryMode.Start) TakeUpStory();
        if (mode is SceneEntryMode.StartWithOpening or SceneEntryMode.Start && Consent.IsDue) yield return Start(manor.Add(new SceneEula()).StartUpEULA());
        if (mode == SceneEntryMode.StartWithOpening)
        {
            yield return Start(Show(manor, () => new Notices()));
            yield return Start(Show(manor, () => new SceneOpening()));
        }
        if (mode == SceneEntryMode.Start) yield return Start(Show(manor, () => new SceneOpeningShort()));
        if (mode is SceneEntryMode.StartWithOpening or SceneEntryMode.Next || mode == SceneEntryMode.Start && Game.DueStory != null) yield return Start(Story(manor));
        yield return Start(Show(manor, () => new Corridor(mode)));
        BattleScene.Load();
        manor.Destroy();
    }

    /// <summary>Closed before its end, the story that follows a victory plays again, as if the battle had just been won.</summary>
    static void TakeUpStory()
    {
        if (Game.DueStory is not { } due) return;
        Game.ProSv = due.Won ?? Game.ProSv;
        (Game.StageRedFrag, Game.CorRedfragMulti, Game.PortPrevCrack) = (due.StageRedFrag, due.CorRedfragMulti, true);
        Relics.UseInNextBattle(due.RelicSlot);
    }

    /// <summary>When it has been told, it is saved with all that has come of it. What a victory has brought is given in the hall, if not in the scene itself then after it.</summary>
    Steps Story(Manor manor)
    {
        yield return Seconds(1);
        yield return Start(Show(manor, () => StorySceneTable.SceneFor(Game.ProSv.PrevPort, Game.SavedLevel(Game.ProSv.PrevPort))));
        if (Game.TotalLevel > Thresholds.StartlvlTimer && Game.DueStory is { Given: false }) yield return Start(Show(manor, () => new Afterwards()));
        Game.DueStory = null;
    }

    /// <summary>It is made here, so that whatever goes wrong with it, the pass goes on.</summary>
    static Steps Show(Manor manor, Func<StoryScene> make)
    {
        var scene = manor.Add(make());
        yield return scene.Start(scene.Play());
        scene.Destroy();
    }
}
