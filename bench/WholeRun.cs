namespace VellowMere;

/// <summary>A player from his first start to his name, and on into the next run: reads, fights, buys, chooses, gives up, and closes the game when it suits him.
/// Most portraits are weak for him, so that he sees everything in less than a minute.</summary>
public sealed class WholeRun : IDisposable
{
    const double Frame = 0.1, LongestRun = 300_000;
    static readonly string[] languages = ["en", "de", "ko"];

    readonly string folder = Directory.CreateTempSubdirectory("vellow-run").FullName;
    readonly Random dice;
    readonly RunPlayer player;
    readonly Hands hands;
    /// <summary>Who stays away for days runs out of time.</summary>
    readonly double longestAbsence;
    Grid? grid;
    Fighter? fighter;
    bool ended, leaves;

    public WholeRun(int seed)
    {
        dice = new(seed);
        hands = new(dice);
        longestAbsence = seed % 4 == 3 ? 60 : 3;
        player = new(folder, languages[seed % 3]) { Quit = () => leaves = true };
    }

    public void Dispose() => Directory.Delete(folder, recursive: true);

    public Seen Seen { get; } = new();
    public List<string> Errors { get; } = [];
    /// <summary>What a restart has taken.</summary>
    public List<string> Lost { get; } = [];
    public int Battles { get; private set; }
    public int Starts { get; private set; }
    public double PlayedSeconds { get; private set; }

    public string Bought => $"red stone {Game.StoSv.JewelLvl}, {Game.MedSv.MediLvl.Sum()} meditations, {Game.RelSv.Inven.Sum(relic => relic.Level)} levels of relics";

    /// <summary>True if it has come to its end.</summary>
    public bool Play()
    {
        Open();
        for (var pause = 0; PlayedSeconds < LongestRun; PlayedSeconds += Frame)
        {
            if (!hands.AreBusy) Decide();
            player.Advance(Frame, hands.Next());
            if (Window.Top is LoadingBox || Window.Top is Menu && !Game.SignedIn) WaitForCloud();
            if (--pause < 0) (pause, ended) = (4, Seen.Look(player.World) || ended);
            if (player.World.Errors.Count > 0) return Fail(player.World.Errors[0]);
            if (ended && grid is { IsAlive: true }) return true;
            if (leaves || dice.Next(15_000) == 0) ComeBackLater();
        }
        return Fail($"no end after {Battles} battles");
    }

    /// <summary>It works beside the game. For a run to be the same each time, it must not seem slower because the game is faster.</summary>
    static void WaitForCloud() => Thread.Sleep(Window.Top is LoadingBox ? 20 : 2);

    bool Fail(string why)
    {
        Errors.Add(why);
        return false;
    }

    // ---- closing and coming back

    void Open()
    {
        (grid, leaves) = (null, false);
        Starts++;
        player.Open(dice.Next());
        for (var patience = 50; patience > 0 && player.World.Find<SceneDirector>() == null; patience--) player.Advance(Frame);

        Game.PortraitHealthOne = true;
    }

    void ComeBackLater()
    {
        var (before, where) = (Worth(), Seen.Here(player.World));
        player.Sleep(TimeSpan.FromHours(dice.Next(4) == 0 ? dice.NextDouble() * longestAbsence : 0.01));
        Open();
        foreach (var ((what, had), (_, has)) in before.Zip(Worth()))
            if (has < had) Lost.Add($"{what}: {had} before, {has} after closing in {where}");
    }

    /// <summary>All that he would miss.</summary>
    static (string What, long Much)[] Worth() =>
    [
        .. Enum.GetValues<PortraitId>().Select(who => ($"victories over {who}", (long)Game.SavedLevel(who))),
        ("red fragments", Game.MonSv.RedFrag + (Game.DueStory?.StageRedFrag ?? 0)), ("blue fragments", Game.MonSv.BlueFrag), ("weeks", Game.RecSv.Round),
        ("red stones", Game.StoSv.JewelLvl), ("relics", Game.RelSv.Inven.Count(relic => relic.Kind >= 0)), ("levels of relics", Game.RelSv.Inven.Sum(relic => relic.Level)),
        ("meditation", Game.MedSv.MediLvl.Sum() + Game.MedSv.MediUpTimeNum.Count(kind => kind >= 0)), ("kinds of meditation", Game.MedSv.MediSlotIndex),
        ("the time that is left", Game.ProSv.EndTime.Ticks / TimeSpan.TicksPerSecond),
    ];

    // ---- what he does next

    void Decide()
    {
        if (Window.Top is { } window) Answer(window);
        else if (player.World.Find<Grid>() is { } board) Fight(board);
        else if (player.IsInCorridor) Stroll();
        else hands.Press(dice.Next(3) == 0 ? Key.Enter : Key.Space);
        hands.Rest(2);
    }

    static IEnumerable<Node> Offers(Node n) => n.IsHidden ? [] : n.Children.SelectMany(Offers).Concat(n is IButton { CanBePressed: true } ? [n] : []);

    void Answer(Window window)
    {
        if (window is CouponBox) hands.Type(Coupons.All[dice.Next(Coupons.All.Length)].Code);
        var offers = Offers(window).ToArray();
        if (window is MsgBox { Text: var asked } && asked.Contains(Texts.YourCurrentProgressWill) && dice.Next(10) > 0) hands.Press(Key.Escape);      // it would be an older one
        else if (offers.Length == 0 || dice.Next(6) == 0) hands.Press(dice.Next(2) == 0 ? Key.Escape : Key.Enter);
        else Touch(offers[dice.Next(offers.Length)]);
        hands.Rest(5);
    }

    void Touch(Node choice)
    {
        var at = Vector2.Transform(new(choice.HitArea?.CentreX ?? 0, choice.HitArea?.CentreY ?? 0), choice.GetWorldMatrix());
        hands.Tap(at.X, at.Y);
    }

    void Fight(Grid board)
    {
        if (board != grid)
        {
            (grid, fighter) = (board, new(board, hands, dice, careful: dice.Next(5) > 0));
            Battles++;
            Game.PortraitHealthOne = dice.Next(20) > 0;         // of the next one
        }
        if (dice.Next(800) == 0) hands.Press(Key.Menu);
        else if (board.DroppingBlock.UpdateEnable) fighter!.Move();
        else hands.Press(Key.Space);
    }

    /// <summary>He looks at everything that there is in the corridor; in the end he chooses a portrait.</summary>
    void Stroll()
    {
        if (Game.DueStory is { } due) Lost.Add($"the story after victory {due.Level} over {due.PrevPort}");
        if (dice.Next(25) == 0) hands.Press(Key.Menu);
        else if (Offers(player.World.Find<Corridor>()!).ToArray() is { Length: > 0 } offers) Touch(offers[dice.Next(offers.Length)]);
        hands.Rest(10);
    }
}
