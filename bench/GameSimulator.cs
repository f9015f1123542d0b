namespace VellowMere;

/// <summary>Plays the real game without a window, with simulated input. Can be restarted with the same saves.</summary>
public sealed class GameSimulator(string folder, string language = "en")
{
    const double MaxReadingSeconds = 600;
    static readonly FrameInput enterPress = new(PressedKeys: [Key.Enter]);

    /// <summary>Callback for when the player quits the game.</summary>
    public Action Quit { get; init; } = () => { };

    /// <summary>Simulated time. Starts when coupons were still valid.</summary>
    DateTime now = new(2019, 4, 1, 18, 0, 0, DateTimeKind.Utc);

    public World World { get; private set; } = null!;
    public GameManager Game { get; private set; } = null!;

    /// <summary>Starts the game with the saves in the folder. The same seed gives the same random numbers.</summary>
    public void StartGame(int seed = 0)
    {
        File.WriteAllText(Path.Combine(folder, "settings.json"), """{"timeServer": ""}""");
        World = new(seed);
        var device = new Device
        {
            SaveFolder = folder,
            LanguageCode = language,
            GetSystemTime = () => now.ToLocalTime(),
            Quit = Quit,
        };
        Game = World.PersistentScene.Add(new GameManager(device));
        Game.Boot();
    }

    public void Advance(double seconds, FrameInput input = default)
    {
        now = now.AddSeconds(seconds);
        World.Advance(seconds, input);
    }

    /// <summary>Lets time pass while the game is closed.</summary>
    public void SkipTime(TimeSpan duration) => now += duration;

    public bool CanChoosePortrait => World.Find<Corridor>()?.Portraits.Any(p => p.CanBePressed) == true;

    /// <summary>Turns the pages of the story and answers every question with yes, until the player can choose a portrait. Returns the seconds it took.</summary>
    public double ReadStory(double maxSeconds = MaxReadingSeconds)
    {
        const double frame = 0.1;
        var time = 0.0;
        for (var i = 0; time < maxSeconds && !CanChoosePortrait; i++, time += frame) Advance(frame, i % 6 == 5 ? enterPress : default);
        return time;
    }
}
