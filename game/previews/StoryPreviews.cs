namespace VellowMere;

/// <summary>Previews of single story scenes: `./look scene waking --language KOR`.</summary>
static class StoryPreviews
{
    /// <summary>The previews: name, scene, and the seconds at which `./look` draws it.</summary>
    public static readonly (string Name, Action<PreviewOptions> Show, string Moments)[] All =
    [
        ("notices", _ => Play(() => new NoticesScene()), SpreadMoments(10)),
        ("opening", _ => Play(() => new SceneOpening()), "1.5,3,4,6.56,6.66,6.76,8,10.06,10.4,10.5,10.8,11.6,12.5,12.64,12.8,14,15.24,16,18,21,24,26,28,29.5,32.2"),
        ("short opening", _ => Play(() => new SceneOpeningShort()), "0.5,1.04,1.1,1.2,1.5,2.4,3.24,3.34"),
        ("waking", _ => Play(() => new WakingScene()), SpreadMoments(55)),
        ("first letter", _ => Play(() => new FirstLetterScene(), victoryCount: 1), SpreadMoments(21)),
        ("three portraits", _ => Play(() => new ThreePortraitsScene(), victoryCount: 2), SpreadMoments(20)),
        ("seven days", _ => Play(() => new SevenDaysScene(), victoryCount: 3), SpreadMoments(35)),
        ("fall lady", o => PlayDemise(PortraitId.Chris, o.Level == 2 ? 2 : 1), DemiseMoments),  // at level 2, as the second portrait to fall
        ("fall old", o => PlayDemise(PortraitId.Old, o.Level == 2 ? 2 : 1), DemiseMoments),
        ("fall knight", o => PlayDemise(PortraitId.Knight, o.Level == 2 ? 2 : 1), DemiseMoments),
        ("fall last", o => PlayDemise(o.PortraitId, 3), "11,14,17,18.5,19.3,21,22.6,25,27,30,38,40,41.5,42,44.2,46.5,48,50.3,52,53.3,54,56.3,58,59.5,61"),
        ("ending", o => PlayEnding(o.PortraitId), "3,9,12.3,13.3,15,19,24.5,29,33,35,44,46.5,50,58,60.7,61.4,63,67,69,74,79,86,91,96.5,100"),
        ("talk", VictoryPreviews.LoadTalk, SpreadMoments(12)),
        ("time is up", PlayTimeIsUp, "0.3,1.2,3.5,5,7,10,12,14,16,18,20,22,24,26,28,30,31,32,32.5,33,34,36,38,40,42"),
    ];

    const string DemiseMoments = "13.4,14,17,17.4,19,21,23,25,27,30,32.44,32.52,32.6,33,35,37.3,37.38,37.46,37.6,38.6,39,40,45,48,53";

    /// <summary>Returns 25 moments, evenly spread over `seconds`, separated by commas.</summary>
    static string SpreadMoments(int seconds) =>
        string.Join(",", Enumerable.Range(1, 25).Select(i => FormattableString.Invariant($"{i * seconds / 25.0:f2}")));

    /// <summary>Plays a scene after the given number of victories over the lady.</summary>
    static void Play(Func<StoryScene> createScene, int victoryCount = 0)
    {
        (Game.ProSv.PortNameLvl, Game.PortPrevCrack) = ([victoryCount, 0, 0], victoryCount > 0);
        Play(createScene());
    }

    public static void Play(StoryScene scene)
    {
        var manor = World.Current.LoadScene(new ManorScene());
        manor.Add(scene);
        manor.Start(Play(scene, scene.Play()));
    }

    static Steps Play(StoryScene scene, Steps script)
    {
        yield return scene.Start(script);
        scene.Destroy();
    }

    /// <summary>Plays how a portrait is beaten for good, as number `demiseNumber` of the three.</summary>
    static void PlayDemise(PortraitId portraitId, int demiseNumber)
    {
        Game.ProSv.PortNameLvl = [31, 28, 28];
        foreach (var fallen in Enum.GetValues<PortraitId>().Where(other => other != portraitId).Take(demiseNumber - 1))
        {
            Game.ProSv.PortNameLvl[(int)fallen] = fallen == PortraitId.Chris ? 33 : 30;
            StageOutcomes.RecordFall(fallen);
        }
        Game.ProSv.EndTime = Game.Tm.GetTimeAfter(new(2, 12, 40, 31));
        Game.ProSv.PortNameLvl[(int)portraitId] = portraitId == PortraitId.Chris ? 33 : 30;
        (Game.ProSv.PrevPort, Game.PortPrevCrack) = (portraitId, true);
        // asked already: otherwise the hall would first offer more fragments
        Game.PendingStory = new() { PrevPort = portraitId, Level = Game.GetLevel(portraitId), Asked = true };
        Play(new Demise());
    }

    static void PlayEnding(PortraitId portraitId)
    {
        Game.ProSv.EndTime = Game.Tm.GetTimeAfter(new(2, 12, 40, 31));
        Game.ProSv.PortNameLvl = [33, 30, 30];
        Game.ProSv.PortNameLvl[(int)portraitId] = Game.GetStageCount(portraitId);
        Previews.DefeatAllPortraits(portraitId);
        (Game.ProSv.PrevPort, Game.PortPrevCrack) = (portraitId, true);
        Play(new SceneEnding());
    }

    /// <summary>Plays the end of a run that has no time left. `Level`: number of portraits beaten for good.</summary>
    static void PlayTimeIsUp(PreviewOptions options)
    {
        (Game.ProSv.PrevPort, Game.ProSv.PortNameLvl) = (options.PortraitId, [12, 30, 30]);
        if (options.Level == 3) Previews.DefeatAllPortraits(options.PortraitId);
        else foreach (var fallen in Enum.GetValues<PortraitId>().Skip(1).Take(options.Level)) StageOutcomes.RecordFall(fallen);
        (Game.MonSv.RedFrag, Game.MonSv.BlueFrag) = (1280, 1000);
        Play(new TimeIsUpScene());
    }
}
