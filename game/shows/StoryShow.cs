namespace VellowMere;

/// Plays a story scene as the pass does, and nothing after it: `./look scene waking --language KOR`.
static class StoryShow
{
    public const string OpeningMoments = "1.5,3,4,6.56,6.66,6.76,8,10.06,10.4,10.5,10.8,11.6,12.5,12.64,12.8,14,15.24,16,18,21,24,26,28,29.5,32.2";

    /// From beginning to end.
    public static string Moments(string scene)
    {
        var seconds = Scenes.First(s => s.Name == scene).Seconds;
        return string.Join(",", Enumerable.Range(1, 25).Select(i => FormattableString.Invariant($"{i * seconds / 25.0:f2}")));
    }

    /// Each after so many victories over the lady, and how long it takes to read.
    public static readonly (string Name, Func<StoryScene> Build, int Victories, int Seconds)[] Scenes =
    [
        ("notices", () => new Notices(), 0, 10),
        ("opening", () => new Opening(), 0, 33),
        ("short opening", () => new ShortOpening(), 0, 3),
        ("waking", () => new Waking(), 0, 55),
        ("first letter", () => new FirstLetter(), 1, 22),
        ("three portraits", () => new ThreePortraits(), 2, 24),
        ("seven days", () => new SevenDays(), 3, 46),
    ];

    public static void Play(Func<StoryScene> build, int victories)
    {
        (Game.ProSv.PortNameLvl, Game.PortPrevCrack) = ([victories, 0, 0], victories > 0);
        Game.RevealPortraitNames();
        Play(build());
    }

    /// With the records as they are.
    public static void Play(StoryScene scene)
    {
        var manor = World.Current.Load(new Manor());
        manor.Add(scene);
        manor.Start(Play(scene, scene.Play()));
    }

    static Steps Play(StoryScene scene, Steps script)
    {
        yield return scene.Start(script);
        scene.Destroy();
    }
}
