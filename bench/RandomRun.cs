namespace VellowMere;

/// <summary>Plays a whole run at random, from the first start to the ending and into the next run.
/// Sometimes restarts the game and checks that no progress is lost. Most portraits have one point of health, to save time.</summary>
public sealed class RandomRun : IDisposable
{
    const double FrameTime = 0.1, MaxPlayedSeconds = 300_000;
    static readonly string[] languages = ["en", "de", "ko"];

    readonly string folder = Directory.CreateTempSubdirectory("vellow-run").FullName;
    readonly Random random;
    readonly GameSimulator simulator;
    readonly InputSimulator input;
    /// <summary>Longest break between two starts. Some players are away so long that their seven days run out.</summary>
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
    /// <summary>Errors: progress that a restart has lost, and stories that the game has skipped.</summary>
    public List<string> LostProgress { get; } = [];
    public int BattleCount { get; private set; }
    public int GameStartCount { get; private set; }
    public double PlayedSeconds { get; private set; }

    public string PurchaseSummary => $"bought {Game.StoSv.JewelLvl} jewel sizes, {Game.MedSv.MediLvl.Sum()} meditation levels, {Game.RelSv.Inven.Sum(relic => relic.Level)} relic levels";

    /// <summary>Plays until the first battle after the ending, or until an error.</summary>
    public void Play()
    {
        StartGame();
        for (var pause = 0; PlayedSeconds < MaxPlayedSeconds; PlayedSeconds += FrameTime)
        {
            if (!input.HasInput) ChooseInput();
            simulator.Advance(FrameTime, input.TakeInput());
            if (Window.Top is LoadingBox || Window.Top is Menu && !Game.IsSignedIn) WaitForCloud();
            if (--pause < 0) (pause, hasReachedEnding) = (4, Seen.AddVisible(simulator.World) || hasReachedEnding);
            Errors.AddRange(simulator.World.Errors.Take(1));
            if (Errors.Count > 0 || hasReachedEnding && grid is { IsAlive: true }) return;
            if (hasQuit || random.Next(15_000) == 0) RestartLater();
        }
        Errors.Add($"no end after {BattleCount} battles");
    }

    /// <summary>Waits a moment for the cloud save, which has its own thread. Otherwise, the same seed could give another run.</summary>
    static void WaitForCloud() => Thread.Sleep(Window.Top is LoadingBox ? 20 : 2);

    // ---- restarts

    void StartGame()
    {
        grid = null;
        hasQuit = false;
        GameStartCount++;
        simulator.StartGame(random.Next());
        for (var framesLeft = 50; framesLeft > 0 && simulator.World.Find<SceneDirector>() == null; framesLeft--) simulator.Advance(FrameTime);

        Game.PortraitHealthOne = true;
    }

    void RestartLater()
    {
        var before = GetProgress();
        var where = SeenContent.GetScreenName(simulator.World);
        simulator.SkipTime(TimeSpan.FromHours(random.Next(4) == 0 ? random.NextDouble() * maxHoursAway : 0.01));
        StartGame();
        foreach (var ((name, amountBefore), (_, amount)) in before.Zip(GetProgress()))
            if (amount < amountBefore) LostProgress.Add($"{name}: {amountBefore} before, {amount} after a restart in {where}");
    }

    /// <summary>Returns everything that must not decrease with a restart.</summary>
    static (string Name, long Amount)[] GetProgress() =>
    [
        .. Enum.GetValues<PortraitId>().Select(who => ($"victories over {who}", (long)Game.GetLevel(who))),
        ("red fragments", Game.MonSv.RedFrag + (Game.PendingStory?.StageRedFrag ?? 0)),
        ("blue fragments", Game.MonSv.BlueFrag),
        ("runs", Game.RecSv.Round),
        ("jewel sizes", Game.StoSv.JewelLvl),
        ("relics", Game.RelSv.Inven.Count(relic => relic.Kind >= 0)),
        ("relic levels", Game.RelSv.Inven.Sum(relic => relic.Level)),
        ("meditation levels", Game.MedSv.MediLvl.Sum() + Game.MedSv.MediUpTimeNum.Count(kind => kind >= 0)),
        ("meditation abilities", Game.MedSv.MediSlotIndex),
        ("time left", Game.ProSv.EndTime.Ticks / TimeSpan.TicksPerSecond),
    ];

    // ---- input

    void ChooseInput()
    {
        if (Window.Top is { } window) Answer(window);
        else if (simulator.World.Find<Grid>() is { } board) Fight(board);
        else if (simulator.CanChoosePortrait) ExploreCorridor();
        else input.Press(random.Next(3) == 0 ? Key.Enter : Key.Space);
        input.Pause(2);
    }

    static IEnumerable<Node> FindButtons(Node node)
    {
        if (node.IsHidden) return [];
        return node.Children.SelectMany(FindButtons).Concat(node is IButton { CanBePressed: true } ? [node] : []);
    }

    void Answer(Window window)
    {
        if (window is CouponBox) input.Type(Coupons.All[random.Next(Coupons.All.Length)].Code);
        var buttons = FindButtons(window).ToArray();
        var asksToLoad = window is MsgBox { Text: var question } && question.Contains(Texts.YourCurrentProgressWill);
        if (asksToLoad && random.Next(10) > 0) input.Press(Key.Escape);  // mostly no: the cloud save is older
        else if (buttons.Length == 0 || random.Next(6) == 0) input.Press(random.Next(2) == 0 ? Key.Escape : Key.Enter);
        else TapButton(buttons[random.Next(buttons.Length)]);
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
            grid = currentGrid;
            moveMaker = new(currentGrid, input, random, isCareful: random.Next(5) > 0);
            BattleCount++;
            Game.PortraitHealthOne = random.Next(20) > 0;       // applies to the next battle
        }
        if (random.Next(800) == 0) input.Press(Key.Menu);
        else if (currentGrid.DroppingBlock.UpdateEnable) moveMaker!.Move();
        else input.Press(Key.Space);
    }

    /// <summary>Presses one random button or portrait in the corridor.</summary>
    void ExploreCorridor()
    {
        if (Game.PendingStory is { } due) LostProgress.Add($"the story after victory {due.Level} over {due.PrevPort} was skipped");
        if (random.Next(25) == 0) input.Press(Key.Menu);
        else if (FindButtons(simulator.World.Find<Corridor>()!).ToArray() is { Length: > 0 } buttons) TapButton(buttons[random.Next(buttons.Length)]);
        input.Pause(10);
    }
}
