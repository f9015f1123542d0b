namespace VellowMere;

/// <summary>Plays the real game from what is on the disk, by keys and presses alone, and closes it whenever he likes.</summary>
public sealed class GameSimulator(string folder, string language = "en")
{
    /// <summary>He has read whatever there is by then.</summary>
    const double MaxReadingSeconds = 600;
    static readonly FrameInput enterPress = new(PressedKeys: [Key.Enter]);

    public Action Quit { get; init; } = () => { };

    /// <summary>When coupons still counted.</summary>
    DateTime now = new(2019, 4, 1, 18, 0, 0, DateTimeKind.Utc);

    public World World { get; private set; } = null!;
    public GameManager Game { get; private set; } = null!;

    /// <summary>The same seed throws the same dice.</summary>
    public void StartGame(int seed = 0)
    {
        File.WriteAllText(Path.Combine(folder, "settings.json"), """{"timeServer": ""}""");
        World = new(seed);
        Game = World.PersistentScene.Add(new GameManager(new() { SaveFolder = folder, LanguageCode = language, Clock = () => now.ToLocalTime(), Quit = Quit }));
        Game.Boot();
    }

    public void Advance(double seconds, FrameInput input = default)
    {
        now = now.AddSeconds(seconds);
        World.Advance(seconds, input);
    }

    /// <summary>Between two starts.</summary>
    public void SkipTime(TimeSpan duration) => now += duration;

    /// <summary>He waits for a choice in the corridor.</summary>
    public bool IsInCorridor => World.Find<Corridor>()?.Portraits.Any(p => p.CanBePressed) == true;

    /// <summary>Reads on and says yes to everything, until he has to choose a portrait or the time is over. Tells how long it took.</summary>
    public double ReadStory(double maxSeconds = MaxReadingSeconds)
    {
        const double frame = 0.1;
        var time = 0.0;
        for (var i = 0; time < maxSeconds && !IsInCorridor; i++, time += frame) Advance(frame, i % 6 == 5 ? enterPress : default);
        return time;
    }
}
