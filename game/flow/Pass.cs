namespace VellowMere;

/// Why a pass through story, corridor and battle begins.
public enum SceneEntryMode { StartWithOpening, Start, Retry, Next, Surrender }

/// One way through the game: story, corridor, battle. It is left only by beginning the next one.
public class Pass(SceneEntryMode mode, StoryScene? first = null) : Node
{
    /// Once nobody is in the middle of a step: leaves all that is being played, books what has come of it, and sets out again, with this scene first if there is one. The first to ask counts.
    public static void To(SceneEntryMode mode, Action? book = null, Func<StoryScene>? first = null)
    {
        var world = World.Current;
        world.Change(() =>
        {
            world.Find<Pass>()?.Destroy();
            foreach (var scene in world.Scenes.Where(s => s != world.Always).ToArray()) scene.Destroy();
            (world.TimeScale, world.Camera.Place) = (1, default);
            book?.Invoke();
            world.Always.Add(new Pass(mode, first?.Invoke()));
        });
    }

    protected override void Begin() => Start(Play());

    Steps Play()
    {
        var manor = World.Load(new Manor());
        if (first != null) yield return Start(Show(manor, first));
        if (mode is SceneEntryMode.StartWithOpening or SceneEntryMode.Start && Consent.IsDue) yield return Start(manor.Add(new ConsentPage()).Ask());
        var tells = IsStoryDue();
        if (mode == SceneEntryMode.StartWithOpening)
        {
            yield return Start(Show(manor, new Notices()));
            yield return Start(Show(manor, new Opening()));
        }
        if (mode == SceneEntryMode.Start) yield return Start(Show(manor, new ShortOpening()));
        if (tells) yield return Start(Story(manor));
        yield return Start(Show(manor, new Corridor(mode)));
        BattleScene.Load();
        manor.Destroy();
    }

    /// What follows from the last victory. Closed before its end, the game plays it again at its next start.
    bool IsStoryDue()
    {
        if (mode == SceneEntryMode.Start && Game.DueStory is { } due)
        {
            Game.ProSv = due.Won ?? Game.ProSv;
            (Game.StageRedFrag, Game.CorRedfragMulti, Game.PortPrevCrack) = (due.StageRedFrag, due.CorRedfragMulti, true);
            if (due.RelicSlot >= 0) Game.RelicForNxtPuz = Relics.InvenRelicData[due.RelicSlot];
            return true;
        }
        if (mode is not (SceneEntryMode.StartWithOpening or SceneEntryMode.Next)) return false;
        var (relicCracks, relicFound) = RelicOutcome.Draw(won: true);
        Game.DueStory = new()
        {
            PrevPort = Game.ProSv.PrevPort, Level = Game.SavedLevel(Game.ProSv.PrevPort),
            StageRedFrag = Game.StageRedFrag, CorRedfragMulti = Game.CorRedfragMulti,
            RelicSlot = Game.RelicForNxtPuz.Slot, RelicCracks = relicCracks, RelicFound = relicFound,
        };
        return true;
    }

    Steps Story(Manor manor)
    {
        Game.SaveLocalGameData(SaveSection.PROG);
        yield return Seconds(1);
        yield return Start(Show(manor, StoryTable.SceneFor(Game.ProSv.PrevPort, Game.SavedLevel(Game.ProSv.PrevPort))));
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
