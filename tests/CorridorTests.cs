using System.Numerics;

namespace VellowMere;

/// <summary>From the end of a story to the first picture of the battle.</summary>
public class CorridorTests
{
    static readonly DateTime now = new(2026, 3, 1, 20, 0, 0);

    readonly World world = new(1);
    readonly GameManager game;

    public CorridorTests()
    {
        game = world.PersistentScene.Add(new GameManager(new() { Clock = () => now }));
        game.ProSv.EndTime = now.AddDays(4).AddHours(3);
    }

    void Enter(SceneEntryMode mode, params int[] levels)
    {
        if (levels.Length > 0) game.ProSv.PortNameLvl = [.. levels];
        world.PersistentScene.Add(new SceneDirector(mode));
        world.Play(World.StepTime);
    }

    IEnumerable<PortraitId> Offered => world.Find<Corridor>()!.Portraits.Where(p => p.CanBePressed).Select(p => p.Who);

    IEnumerable<string> Words => world.Scenes.SelectMany(scene => scene.FindAll<Label>()).Where(l => l.Alpha > 0 && l.Text != "").Select(l => l.Text);

    [Theory]
    [InlineData("1 0 0", "", "Chris")]
    [InlineData("2 0 0", "", "Chris Old Knight")]
    [InlineData("20 30 9", "Old", "Chris Knight")]
    [InlineData("36 30 30", "Chris Knight Old", "Old")]
    public void Who_can_be_fought(string levels, string fallen, string offered)
    {
        game.ProSv.PrevPort = PortraitId.Old;
        foreach (var who in fallen.Split(' ', StringSplitOptions.RemoveEmptyEntries)) Demise.Count(Enum.Parse<PortraitId>(who));
        Enter(SceneEntryMode.Surrender, [.. levels.Split(' ').Select(int.Parse)]);
        Assert.Empty(Offered);
        world.Play(4);
        Assert.Equal(offered, string.Join(' ', Offered));
    }

    [Fact]
    public void The_others_are_silent_until_the_lady_has_told_him_everything()
    {
        Enter(SceneEntryMode.Surrender, 2, 0, 0);
        world.Play(3);
        world.Press(Key.Right);
        world.Press(Key.Right);
        world.Press(Key.Space);
        world.Play(3);
        Assert.Contains("...", Words);
        Assert.True(world.Find<CorridorCaption>()!.IsHidden);
        Assert.Empty(Offered);
        world.Press(Key.Space);
        world.Play(2);
        Assert.Contains(Texts.NoResponseHmmI, Words);
        world.Press(Key.Space);
        world.Play(2);
        Assert.False(world.Find<CorridorCaption>()!.IsHidden);
        world.ChooseInCorridor(PortraitId.Chris);
        Assert.Equal(PortraitId.Chris, game.ProSv.SelectedPort);
    }

    /// <summary>On a fast screen, several presses come in one step.</summary>
    [Theory]
    [InlineData(0.001, false)]
    [InlineData(0.001, true)]
    [InlineData(World.StepTime, true)]
    public void Whatever_is_opened_with_the_press_on_a_portrait_leads_back_to_the_corridor(double later, bool menu)
    {
        game.RelSv.StartInven = menu;
        Enter(SceneEntryMode.Surrender, 4, 4, 2);
        world.Play(4);
        world.Advance(later, new(PressedKeys: [Key.Enter]));
        if (menu) world.Press(Key.Menu);
        else world.ActiveScene.FindAll<FeatureButton>().First(button => button.CanBePressed).Press();
        world.Play(5);
        Assert.NotNull(Window.Top);
        Assert.Null(world.Find<SpeakingHero>());
        for (var i = 0; i < 3; i++) world.Play(1, new(PressedKeys: Window.Top == null ? [] : [Key.Escape]));
        Assert.NotEmpty(Offered);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Who_still_hurries_through_a_story_that_is_over_chooses_nobody_until_he_has_seen_who_is_there(bool byMouse)
    {
        Enter(SceneEntryMode.Surrender, 4, 4, 2);
        var press = byMouse ? new FrameInput(new(Viewport.CentreX, 9), IsPressed: true, IsReleased: true) : new(PressedKeys: [Key.Space]);
        for (var i = 0; i < 20 && !Offered.Any(); i++) world.Play(0.3, press);
        world.Play(0.6, press);
        Assert.NotEmpty(Offered);
        for (var i = 0; i < 4; i++) world.Play(0.3, press);
        Assert.Empty(Offered);
    }

    /// <summary>He may still be reading on.</summary>
    [Theory]
    [InlineData(Key.Enter, false)]
    [InlineData(Key.Right, false)]
    [InlineData(Key.Right, true)]           // the shop and the others below are there before anybody can be fought
    public void The_first_key_only_shows_whom_he_would_fight(Key key, bool tooEarlyToo)
    {
        Enter(SceneEntryMode.Surrender, 4, 4, 2);
        while (!Offered.Any()) world.Play(0.2, new(PressedKeys: tooEarlyToo ? [key] : []));
        world.Play(1);
        world.Play(3, new(PressedKeys: [key]));
        Assert.NotEmpty(Offered);
        world.Press(Key.Enter);
        world.Play(0.1);
        Assert.Empty(Offered);
    }

    [Fact]
    public void Beside_the_last_portrait_there_is_nothing_more()
    {
        Enter(SceneEntryMode.Surrender, 12, 9, 9);
        world.Play(4);
        for (var i = 0; i < 5; i++) world.Press(Key.Right);
        world.Play(3, new(PressedKeys: [Key.Enter]));
        Assert.Empty(Offered);
        Assert.Equal(PortraitId.Knight, game.ProSv.SelectedPort);
    }

    /// <summary>Who has been in the bag or the stones goes on where he was; a mouse that moves in there moves nothing behind.</summary>
    [Theory]
    [InlineData("Right Right", true)]
    [InlineData("Right Right Down", false)]
    public void Whoever_comes_back_from_a_window_finds_the_mark_where_it_was(string way, bool intoBattle)
    {
        game.RelSv.StartInven = true;
        Enter(SceneEntryMode.Surrender, 12, 9, 9);
        world.Play(4);
        foreach (var key in way.Split(' ')) world.Press(Enum.Parse<Key>(key));
        (Layer, int)[] Depths() => [.. world.ActiveScene.FindAll<FeatureButton>().Select(button => (button.WorldLayer, button.WorldDrawOrder))];
        var depths = Depths();
        for (var i = 0; i < 2; i++)
        {
            world.Press(Key.Enter);
            world.Play(2);
            Assert.Equal(intoBattle, Words.Contains(Texts.SelectTheRelicYou2));
            foreach (var portrait in world.Find<Corridor>()!.Portraits) world.Play(0.1, new(new(portrait.WorldPosition.X, portrait.WorldPosition.Y)));
            world.Press(Key.Escape);
            world.Play(3);
            Assert.Null(Window.Top);
            Assert.Equal(depths, Depths());                     // the red water does not close over a button
        }
        for (var i = 0; i < 3; i++) world.Play(2, new(PressedKeys: [Key.Enter]));
        if (intoBattle) world.Play(3);
        Assert.Equal(intoBattle ? PortraitId.Old : PortraitId.Chris, game.ProSv.SelectedPort);
    }

    [Fact]
    public void Nothing_moves_when_the_corridor_becomes_the_battle()
    {
        Enter(SceneEntryMode.Surrender, 12, 9, 9);
        game.RelSv.StartInven = false;
        (string, Vector2, Vector2, Colour, bool)[] before = [], now = [];
        world.Play(4);
        for (var i = 0; i < 2; i++) world.Play(0.6, new(PressedKeys: [Key.Space]));
        for (var left = 20.0; left > 0 && world.ActiveScene.Name != "battle"; left -= World.StepTime)
        {
            before = now;
            world.Advance(World.StepTime);
            now = [.. world.Scenes.SelectMany(scene => scene.FindAll<Sprite>()).Where(s => s is PortraitFigure or StandingMan).Select(s => (s.Picture, Corner(s, -1), Corner(s, 1), s.Tint, Cracked(s)))];
        }
        Assert.Equal(2, now.Length);
        Assert.Equal(now.OrderBy(s => s.Item1), before.OrderBy(s => s.Item1));

        static Vector2 Corner(Sprite s, int side)
        {
            var at = Vector2.Transform(new Vector2(s.Width, s.Height) * side / 2, s.GetWorldMatrix());
            return new(MathF.Round(at.X, 2), MathF.Round(at.Y, 2));
        }
        static bool Cracked(Sprite s) => s.Children.OfType<Sprite>().Any(part => part.Picture.StartsWith("crack") && !part.IsHidden);
    }

    [Theory]
    [InlineData("3.00:59:00", 13, false, null)]
    [InlineData("2.07:40:00", 13, false, PortraitId.Old)]
    [InlineData("0.02:01:00", 13, false, PortraitId.Knight)]
    [InlineData("0.02:01:00", 12, false, null)]
    [InlineData("0.02:01:00", 13, true, null)]
    [InlineData("-0.04:10:00", 13, false, PortraitId.Chris)]
    [InlineData("-0.05:00:00", 13, false, null)]
    public void The_hour_wakes_one(string left, int levels, bool allHaveFallen, PortraitId? awake)
    {
        (game.ProSv.EndTime, game.ProSv.PortNameLvl[0]) = (now + TimeSpan.Parse(left), levels);
        if (allHaveFallen) Shows.AllFall(PortraitId.Old);
        Assert.Equal(awake, AwakeningDial.TimeAwakenedPortrait());
    }

    [Theory]
    [InlineData("0 0 0", 0, "Touch the Portrait Below")]
    [InlineData("3 2 1", 0, "Check Out New Menu")]
    [InlineData("3 2 1", 0.4f, "Choose Your Next Enemy")]
    [InlineData("3 2 2", 0, "Choose Your Next Enemy")]
    public void The_caption_says_what_is_new_in_the_first_week(string levels, float record, string words)
    {
        game.RecSv.RecordsStageComplete[0] = record;
        Enter(SceneEntryMode.Surrender, [.. levels.Split(' ').Select(int.Parse)]);
        world.Play(4);
        Assert.Contains(Words, text => text.Contains(words));
        world.Play(5);
        Assert.Contains(Texts.ChooseYourNextEnemy, Words);
    }

    /// <summary>The machine's clock was fast when the game was started for the first time.</summary>
    [Fact]
    public void Nothing_counts_days_that_have_not_begun()
    {
        game.ProSv.EndTime = now.AddMinutes(20);
        Enter(SceneEntryMode.Start, 1, 0, 0);
        for (var left = 60; left > 0 && world.Find<Corridor>() == null; left--) world.Play(1, new(PressedKeys: [Key.Space]));
        world.Play(4);
        Assert.NotEmpty(Offered);
        Assert.Empty(world.Find<LastHourWater>()!.Children);
    }

    /// <summary>It must not run off for each victory.</summary>
    [Fact]
    public void In_the_last_hour_the_water_stands_in_the_hall_and_stays_until_he_chooses()
    {
        game.ProSv.EndTime = now.AddMinutes(30);
        (game.ProSv.PrevPort, game.PortPrevCrack) = (PortraitId.Old, true);
        Enter(SceneEntryMode.Next, 14, 14, 14);
        world.Play(1.5);
        Assert.NotNull(world.Find<Hall>());
        for (var left = 600; left > 0 && world.Find<Corridor>()?.Portraits.Any(p => p.CanBePressed) != true; left--)
        {
            Assert.InRange(world.Find<RedWater>()!.Surface, -5.6f, -4.3f);
            world.Play(0.1, left % 10 == 0 ? new(PressedKeys: [Key.Enter]) : default);
        }
        Assert.NotEmpty(Offered);
    }

    // ---- the day screen

    [Theory]
    [InlineData("2026-02-28", 4, 5, 30)]
    [InlineData("2026-02-28", 13, 14, 3000)]
    [InlineData("2026-02-28", 14, 1, 0)]
    [InlineData("2026-03-01", 4, 4, 0)]
    [InlineData("2026-02-01", 4, 1, 0)]
    [InlineData("2026-01-31", 4, 1, 0)]
    [InlineData("2026-03-02", 4, 1, 0)]
    [InlineData("0001-01-01", 0, 1, 0)]
    public void Days_in_a_row_are_paid(string last, int days, int daysNow, int earned)
    {
        game.DaiSv = new() { LastLoginTime = DateTime.Parse(last).AddHours(23), ConsecutiveDays = days };
        Assert.Equal(earned, LoginBonus.DailyCheck());
        Assert.Equal(0, LoginBonus.DailyCheck());
        Assert.Equal((daysNow, earned), (game.DaiSv.ConsecutiveDays, game.MonSv.RedFrag));
    }

    [Theory]
    [InlineData(0, "Day 3 Corridor")]
    [InlineData(6, "+1000")]
    public void The_day_is_shown_until_it_has_been_read(int daysInARow, string words)
    {
        game.ProSv.PortNameLvl[0] = 3;
        game.DaiSv = new() { LastLoginTime = now.AddDays(-1), ConsecutiveDays = daysInARow };
        if (daysInARow == 0) game.DaiSv.LastLoginTime = now;
        Texts.Language = Texts.English;
        var screen = world.LoadScene(new Manor()).Add(new Node()).Add(new DayScreen());
        screen.Start(screen.Play());
        for (var i = 0; i < 8; i++)
        {
            world.Press(Key.Space);
            world.Play(0.2);
        }
        world.Play(8);
        Assert.Contains(Words, text => text.Contains(words));
        world.Press(Key.Space);
        world.Play(4);
        Assert.False(screen.IsAlive);
        Assert.Equal(daysInARow > 0, Words.Contains("1000"));
    }

    // ---- wallets

    [Fact]
    public void What_is_spent_is_gone_at_once_and_the_number_follows()
    {
        game.MonSv.RedFrag = 1234;
        var red = world.LoadScene(new Manor()).Red;
        red.StartUp();
        Wallet.ChangeRedFragNum(-1000);
        Assert.Equal(234, game.MonSv.RedFrag);
        world.Play(0.1);
        Assert.DoesNotContain("234", Words);
        Wallet.ChangeRedFragNum(-35);
        world.Play(1);
        Assert.Contains("199", Words);
    }
}
