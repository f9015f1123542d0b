namespace VellowMere;

/// <summary>A player from his first start to his name, and on into the next run: reads, fights, buys, chooses, gives up, and closes the game when it suits him.
/// Most portraits are weak for him, so that he sees everything in less than a minute.</summary>
public sealed class RandomRun : IDisposable
{
    const double FrameTime = 0.1, MaxPlayedSeconds = 300_000;
    static readonly string[] languages = ["en", "de", "ko"];

    readonly string folder = Directory.CreateTempSubdirectory("vellow-run").FullName;
    readonly Random random;
    readonly GameSimulator simulator;
    readonly InputSimulator input;
    /// <summary>Who stays away for days runs out of time.</summary>
    readonly double maxHoursAway;
    Grid? grid;
    MoveMaker? moveMaker;
    bool hasReachedEnding, hasQuit;

    public RandomRun(int seed)
    {
        random = new(seed);
        input = new(random);
        maxHoursAway = seed % 4 == 3 ? 60 : 3;
        simulator = new(folder, languages[seed % 3]) { Quit = () => hasQuit = true };
    }

    public void Dispose() => Directory.Delete(folder, recursive: true);

    public SeenContent Seen { get; } = new();
    public List<string> Errors { get; } = [];
    /// <summary>What a restart has taken.</summary>
    public List<string> LostProgress { get; } = [];
    public int BattleCount { get; private set; }
    public int StartCount { get; private set; }
    public double PlayedSeconds { get; private set; }

    public string PurchaseSummary => $"red stone {Game.StoSv.JewelLvl}, {Game.MedSv.MediLvl.Sum()} meditations, {Game.RelSv.Inven.Sum(relic => relic.Level)} levels of relics";

    /// <summary>True if it has come to its end.</summary>
    public bool Play()
    {
        StartGame();
        for (var pause = 0; PlayedSeconds < MaxPlayedSeconds; PlayedSeconds += FrameTime)
        {
            if (!input.HasInput) ChooseInput();
            simulator.Advance(FrameTime, input.TakeInput());
            if (Window.Top is LoadingBox || Window.Top is Menu && !Game.IsSignedIn) WaitForCloud();
            if (--pause < 0) (pause, hasReachedEnding) = (4, Seen.AddVisible(simulator.World) || hasReachedEnding);
            if (simulator.World.Errors.Count > 0) return AddError(simulator.World.Errors[0]);
            if (hasReachedEnding && grid is { IsAlive: true }) return true;
            if (hasQuit || random.Next(15_000) == 0) RestartLater();
        }
        return AddError($"no end after {BattleCount} battles");
    }

    /// <summary>It works beside the game. For a run to be the same each time, it must not seem slower because the game is faster.</summary>
    static void WaitForCloud() => Thread.Sleep(Window.Top is LoadingBox ? 20 : 2);

    bool AddError(string error)
    {
        Errors.Add(error);
        return false;
    }

    // ---- closing and coming back

    void StartGame()
    {
        (grid, hasQuit) = (null, false);
        StartCount++;
        simulator.StartGame(random.Next());
        for (var patience = 50; patience > 0 && simulator.World.Find<SceneDirector>() == null; patience--) simulator.Advance(FrameTime);

        Game.PortraitHealthOne = true;
    }

    void RestartLater()
    {
        var (before, where) = (GetProgress(), SeenContent.GetPlaceName(simulator.World));
        simulator.SkipTime(TimeSpan.FromHours(random.Next(4) == 0 ? random.NextDouble() * maxHoursAway : 0.01));
        StartGame();
        foreach (var ((what, had), (_, has)) in before.Zip(GetProgress()))
            if (has < had) LostProgress.Add($"{what}: {had} before, {has} after closing in {where}");
    }

    /// <summary>All that he would miss.</summary>
    static (string What, long Much)[] GetProgress() =>
    [
        .. Enum.GetValues<PortraitId>().Select(who => ($"victories over {who}", (long)Game.GetLevel(who))),
        ("red fragments", Game.MonSv.RedFrag + (Game.PendingStory?.StageRedFrag ?? 0)), ("blue fragments", Game.MonSv.BlueFrag), ("weeks", Game.RecSv.Round),
        ("red stones", Game.StoSv.JewelLvl), ("relics", Game.RelSv.Inven.Count(relic => relic.Kind >= 0)), ("levels of relics", Game.RelSv.Inven.Sum(relic => relic.Level)),
        ("meditation", Game.MedSv.MediLvl.Sum() + Game.MedSv.MediUpTimeNum.Count(kind => kind >= 0)), ("kinds of meditation", Game.MedSv.MediSlotIndex),
        ("the time that is left", Game.ProSv.EndTime.Ticks / TimeSpan.TicksPerSecond),
    ];

    // ---- what he does next

    void ChooseInput()
    {
        if (Window.Top is { } window) Answer(window);
        else if (simulator.World.Find<Grid>() is { } board) Fight(board);
        else if (simulator.IsInCorridor) ExploreCorridor();
        else input.Press(random.Next(3) == 0 ? Key.Enter : Key.Space);
        input.Pause(2);
    }

    static IEnumerable<Node> FindButtons(Node node) => node.IsHidden ? [] : node.Children.SelectMany(FindButtons).Concat(node is IButton { CanBePressed: true } ? [node] : []);

    void Answer(Window window)
    {
        if (window is CouponBox) input.Type(Coupons.All[random.Next(Coupons.All.Length)].Code);
        var offers = FindButtons(window).ToArray();
        if (window is MsgBox { Text: var asked } && asked.Contains(Texts.YourCurrentProgressWill) && random.Next(10) > 0) input.Press(Key.Escape);      // it would be an older one
        else if (offers.Length == 0 || random.Next(6) == 0) input.Press(random.Next(2) == 0 ? Key.Escape : Key.Enter);
        else TapButton(offers[random.Next(offers.Length)]);
        input.Pause(5);
    }

    void TapButton(Node button)
    {
        var at = Vector2.Transform(new(button.HitArea?.CentreX ?? 0, button.HitArea?.CentreY ?? 0), button.GetWorldMatrix());
        input.Tap(at.X, at.Y);
    }

    void Fight(Grid currentGrid)
    {
        if (currentGrid != grid)
        {
            (grid, moveMaker) = (currentGrid, new(currentGrid, input, random, careful: random.Next(5) > 0));
            BattleCount++;
            Game.PortraitHealthOne = random.Next(20) > 0;         // of the next one
        }
        if (random.Next(800) == 0) input.Press(Key.Menu);
        else if (currentGrid.DroppingBlock.UpdateEnable) moveMaker!.Move();
        else input.Press(Key.Space);
    }

    /// <summary>He looks at everything that there is in the corridor; in the end he chooses a portrait.</summary>
    void ExploreCorridor()
    {
        if (Game.PendingStory is { } due) LostProgress.Add($"the story after victory {due.Level} over {due.PrevPort}");
        if (random.Next(25) == 0) input.Press(Key.Menu);
        else if (FindButtons(simulator.World.Find<Corridor>()!).ToArray() is { Length: > 0 } offers) TapButton(offers[random.Next(offers.Length)]);
        input.Pause(10);
    }
}
