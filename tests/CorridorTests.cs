/*
 * Plays a simulated game from the corridor, where the next portrait is chosen, and checks what can
 * be pressed, what is shown and where the focus goes. A test first sets the saved data in `game`,
 * then mostly calls `EnterCorridor`, lets world time pass with `Play`, `Press` or `Advance`, and
 * reads the outcome from `SelectablePortraits`, `VisibleTexts` or the saved data. xUnit makes a
 * new instance for each case, so no case inherits the world of another. The last tests cover the
 * daily bonus, its screen and the wallets, without entering the corridor.
 */
using System.Numerics;

namespace VellowMere;

public class CorridorTests
{
    /// <summary>
    /// The system clock stands still here while the world plays, so the time left depends on
    /// `EndTime` alone. It is the first day of a month, so that "yesterday" in the login cases lies
    /// in another month.
    /// </summary>
    static readonly DateTime now = new(2026, 3, 1, 20, 0, 0);

    readonly World world = new(1);
    readonly GameManager game;

    public CorridorTests()
    {
        game = world.PersistentScene.Add(new GameManager(new() { GetSystemTime = () => now }));
        // With more than four days left, the last hour and its red water stay out of every test
        // that does not set `EndTime` itself.
        game.ProSv.EndTime = now.AddDays(4).AddHours(3);
    }

    /// <summary>
    /// `levels` are the victories over Chris, Old and Knight, in this order; without them the saved
    /// ones stay. They are stored before the director is added, so that it starts from them, and
    /// one step is played to get it going.
    /// </summary>
    void EnterCorridor(SceneEntryMode mode, params int[] levels)
    {
        if (levels.Length > 0) game.ProSv.PortNameLvl = [.. levels];
        world.PersistentScene.Add(new SceneDirector(mode));
        world.Play(World.StepTime);
    }

    /// <summary>
    /// Searches the world anew at each use, so the same name gives different answers before and
    /// after a press. There must be a `Corridor` in the world, or this throws.
    /// </summary>
    IEnumerable<PortraitId> SelectablePortraits => world.Find<Corridor>()!.Portraits.Where(p => p.CanBePressed).Select(p => p.PortraitId);

    /// <summary>
    /// Looks through all loaded scenes, not just the active one. Each item is the whole text of a
    /// label, so a test for a part of it has to pass a predicate to `Assert.Contains`.
    /// </summary>
    IEnumerable<string> VisibleTexts =>
        world.Scenes.SelectMany(scene => scene.FindAll<Label>()).Where(l => l.Alpha > 0 && l.Text != "").Select(l => l.Text);

    /// <summary>
    /// One victory over Chris leaves only her to choose, a second one opens all three. Old,
    /// defeated for good, drops out at 20 30 9, but when all three have fallen he, the last of
    /// them, is the only choice.
    /// </summary>
    [Theory]
    [InlineData("1 0 0", "", "Chris")]
    [InlineData("2 0 0", "", "Chris Old Knight")]
    [InlineData("20 30 9", "Old", "Chris Knight")]
    [InlineData("36 30 30", "Chris Knight Old", "Old")]
    public void Progress_decides_which_portraits_can_be_chosen(string levels, string portraitsDefeatedForGood, string selectablePortraits)
    {
        game.ProSv.PrevPort = PortraitId.Old;
        foreach (var who in portraitsDefeatedForGood.Split(' ', StringSplitOptions.RemoveEmptyEntries)) StageOutcomes.RecordFall(Enum.Parse<PortraitId>(who));
        EnterCorridor(SceneEntryMode.Surrender, [.. levels.Split(' ').Select(int.Parse)]);
        // One step after entering nothing may respond yet; the portraits must become selectable
        // within the next four seconds.
        Assert.Empty(SelectablePortraits);
        world.Play(4);
        Assert.Equal(selectablePortraits, string.Join(' ', SelectablePortraits));
    }

    [Theory]
    [InlineData(2, "")]
    [InlineData(12, "Inventory Stones Shop Meditation")]
    public void Progress_decides_which_windows_can_be_opened(int level, string buttons)
    {
        // The cases become 2 0 0 without an inventory and 12 10 10 with one.
        game.RelSv.StartInven = level > 2;
        EnterCorridor(SceneEntryMode.Surrender, level, level - 2, level - 2);
        world.Play(4);
        // Buttons that exist but cannot be pressed do not count, and the labels are compared in
        // the order in which the scene yields the buttons.
        var shown = world.ActiveScene.FindAll<FeatureButton>().Where(button => button.CanBePressed);
        Assert.Equal(buttons, string.Join(' ', shown.Select(button => button.Find<Label>()!.Text)));
    }

    [Fact]
    public void At_first_only_the_lady_portrait_responds()
    {
        EnterCorridor(SceneEntryMode.Surrender, 2, 0, 0);
        world.Play(3);
        // The first press only makes the focus appear on Chris and the second moves it to Old, so
        // Space tries a portrait that will not answer.
        world.Press(Key.Right);
        world.Press(Key.Right);
        world.Press(Key.Space);
        world.Play(3);
        Assert.Contains("...", VisibleTexts);
        Assert.True(world.Find<CorridorCaption>()!.IsHidden);
        Assert.Empty(SelectablePortraits);
        // While the caption is hidden, Space turns the pages of the hero's lines instead of
        // choosing a portrait.
        world.Press(Key.Space);
        world.Play(2);
        Assert.Contains(Texts.NoResponseHmmI, VisibleTexts);
        world.Press(Key.Space);
        world.Play(2);
        Assert.False(world.Find<CorridorCaption>()!.IsHidden);
        // The refusal must leave the corridor usable: Chris can still be chosen and leads to a
        // battle.
        world.PlayToBattle(PortraitId.Chris);
        Assert.Equal(PortraitId.Chris, game.ProSv.SelectedPort);
    }

    /// <summary>At a high frame rate, both presses come within one fixed step.</summary>
    [Theory]
    [InlineData(0.001, false)]
    [InlineData(0.001, true)]
    [InlineData(World.StepTime, true)]
    public void A_window_opened_just_after_choosing_a_portrait_leads_back_to_the_corridor(double secondsLater, bool opensMenu)
    {
        game.RelSv.StartInven = opensMenu;
        EnterCorridor(SceneEntryMode.Surrender, 4, 4, 2);
        world.Play(4);
        // Enter chooses the portrait. After 0.001 seconds the next press still falls into the same
        // fixed step, after `StepTime` into a later one.
        world.Advance(secondsLater, new(PressedKeys: [Key.Enter]));
        if (opensMenu) world.Press(Key.Menu);
        else world.ActiveScene.FindAll<FeatureButton>().First(button => button.CanBePressed).Press();
        world.Play(5);
        Assert.NotNull(Window.Top);
        // The choice must have been dropped; otherwise the hero would start his lines behind the
        // window.
        Assert.Null(world.Find<SpeakingHero>());
        // Escape is sent only while a window is open, so that it never reaches the corridor
        // itself.
        for (var i = 0; i < 3; i++) world.Play(1, new(PressedKeys: Window.Top == null ? [] : [Key.Escape]));
        Assert.NotEmpty(SelectablePortraits);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Players_who_skip_through_the_story_do_not_choose_a_portrait_by_accident(bool usesMouse)
    {
        EnterCorridor(SceneEntryMode.Surrender, 4, 4, 2);
        var press = usesMouse ? new FrameInput(new(Viewport.CentreX, 9), WasPressed: true, WasReleased: true) : new(PressedKeys: [Key.Space]);
        // Presses every 0.3 seconds, as an impatient player does, and gives up after 20 presses,
        // or 6 seconds.
        for (var i = 0; i < 20 && !SelectablePortraits.Any(); i++) world.Play(0.3, press);
        // This press comes just after the portraits have become selectable and must be ignored.
        // The four that follow must choose one, so the protection has to end soon.
        world.Play(0.6, press);
        Assert.NotEmpty(SelectablePortraits);
        for (var i = 0; i < 4; i++) world.Play(0.3, press);
        Assert.Empty(SelectablePortraits);
    }

    /// <summary>The player may still be pressing keys to skip the story.</summary>
    [Theory]
    [InlineData(Key.Enter, false)]
    [InlineData(Key.Right, false)]
    [InlineData(Key.Right, true)]                               // the shop's button can be chosen before any portrait can
    public void The_first_key_press_shows_the_focus_and_does_not_start_a_battle(Key key, bool pressesWhileWaiting)
    {
        EnterCorridor(SceneEntryMode.Surrender, 4, 4, 2);
        while (!SelectablePortraits.Any()) world.Play(0.2, new(PressedKeys: pressesWhileWaiting ? [key] : []));
        // Waits until presses meant for the story are no longer ignored, so that the next one
        // really tests the focus.
        world.Play(1);
        // Three seconds would be enough for a choice to take effect, so portraits that are still
        // selectable show that none was made.
        world.Play(3, new(PressedKeys: [key]));
        Assert.NotEmpty(SelectablePortraits);
        world.Press(Key.Enter);
        world.Play(0.1);
        Assert.Empty(SelectablePortraits);
    }

    [Fact]
    public void The_focus_stops_at_the_last_portrait()
    {
        EnterCorridor(SceneEntryMode.Surrender, 12, 9, 9);
        world.Play(4);
        // The first press shows the focus on Chris, two more reach Knight and the last two must
        // change nothing. If the focus went round in a circle, it would end on Old.
        for (var i = 0; i < 5; i++) world.Press(Key.Right);
        world.Play(3, new(PressedKeys: [Key.Enter]));
        Assert.Empty(SelectablePortraits);
        Assert.Equal(PortraitId.Knight, game.ProSv.SelectedPort);
    }

    /// <summary>The mouse must not move the focus behind the window.</summary>
    [Theory]
    [InlineData("Right Right", true)]
    [InlineData("Right Right Down", false)]
    public void Closing_a_window_returns_the_focus_to_where_it_was(string keys, bool startsBattle)
    {
        game.RelSv.StartInven = true;
        EnterCorridor(SceneEntryMode.Surrender, 12, 9, 9);
        world.Play(4);
        // Right Right leads to Old, whose choice asks for a relic first; Down goes on to a button,
        // which opens a different window.
        foreach (var key in keys.Split(' ')) world.Press(Enum.Parse<Key>(key));
        (Layer, int)[] Depths() => [.. world.ActiveScene.FindAll<FeatureButton>().Select(button => (button.WorldLayer, button.WorldDrawOrder))];
        var depths = Depths();
        // The second round starts from what closing the first window left behind, so a focus or
        // depth that is not restored shows up here.
        for (var i = 0; i < 2; i++)
        {
            world.Press(Key.Enter);
            world.Play(2);
            Assert.Equal(startsBattle, VisibleTexts.Contains(Texts.SelectTheRelicYou2));
            // Moves the mouse over every portrait while the window is open.
            foreach (var portrait in world.Find<Corridor>()!.Portraits) world.Play(0.1, new(portrait.WorldPosition));
            world.Press(Key.Escape);
            world.Play(3);
            Assert.Null(Window.Top);
            Assert.Equal(depths, Depths());                     // otherwise the red water could cover a button
        }
        for (var i = 0; i < 3; i++) world.Play(2, new(PressedKeys: [Key.Enter]));
        if (startsBattle) world.Play(3);
        // If the focus was on a button, no portrait has been chosen and `SelectedPort` still has
        // its initial value, Chris.
        Assert.Equal(startsBattle ? PortraitId.Old : PortraitId.Chris, game.ProSv.SelectedPort);
    }

    [Fact]
    public void The_figures_do_not_jump_when_the_battle_begins()
    {
        EnterCorridor(SceneEntryMode.Surrender, 12, 9, 9);
        game.RelSv.StartInven = false;
        (string, Vector2, Vector2, Colour, bool)[] before = [], now = [];
        world.Play(4);
        // The first Space shows the focus, the second chooses the portrait.
        for (var i = 0; i < 2; i++) world.Play(0.6, new(PressedKeys: [Key.Space]));
        for (var left = 20.0; left > 0 && world.ActiveScene.Name != "battle"; left -= World.StepTime)
        {
            // Goes one step at a time, so that at the end `before` holds the last picture of the
            // corridor and `now` the first one of the battle.
            before = now;
            world.Advance(World.StepTime);
            var figures = world.Scenes.SelectMany(scene => scene.FindAll<Sprite>()).Where(s => s is PortraitFigure or HeroFigure);
            now = [.. figures.Select(s => (s.Picture, Corner(s, -1), Corner(s, 1), s.Tint, Cracked(s)))];
        }
        // The portrait and the hero. Without this check two empty lists would count as equal.
        Assert.Equal(2, now.Length);
        // Sorted by picture, since the two scenes may list their figures in a different order.
        Assert.Equal(now.OrderBy(s => s.Item1), before.OrderBy(s => s.Item1));

        // Gives one of two opposite corners in the world, so that a change of place, size or scale
        // shows. A sprite of 2 by 4 starts from (-1, -2) and (1, 2); rounding hides tiny
        // differences in the arithmetic.
        static Vector2 Corner(Sprite s, int side)
        {
            var at = Vector2.Transform(new Vector2(s.Width, s.Height) * side / 2, s.GetWorldMatrix());
            return new(MathF.Round(at.X, 2), MathF.Round(at.Y, 2));
        }
        static bool Cracked(Sprite s) => s.Children.OfType<Sprite>().Any(part => part.Picture.StartsWith("crack") && !part.IsHidden);
    }

    /// <summary>An awakened portrait is stronger for an hour.</summary>
    [Theory]
    [InlineData("3.00:59:00", 13, false, null)]
    [InlineData("2.07:40:00", 13, false, PortraitId.Old)]
    [InlineData("0.02:01:00", 13, false, PortraitId.Knight)]
    [InlineData("0.02:01:00", 12, false, null)]
    [InlineData("0.02:01:00", 13, true, null)]
    [InlineData("-0.04:10:00", 13, false, PortraitId.Chris)]
    [InlineData("-0.05:00:00", 13, false, null)]
    public void The_time_left_decides_which_portrait_is_awakened(string remainingTime, int ladyLevel, bool areAllDefeatedForGood, PortraitId? awakenedPortrait)
    {
        // A negative time means that the limit has passed: Chris is awake 4:10 hours after it,
        // nobody at 5:00. With 2:01 hours left Knight wakes at lady level 13, but not at 12.
        game.ProSv.EndTime = now + TimeSpan.Parse(remainingTime);
        game.ProSv.PortNameLvl[0] = ladyLevel;
        if (areAllDefeatedForGood) Previews.DefeatAllPortraits(PortraitId.Old);
        Assert.Equal(awakenedPortrait, AwakeningDial.TimeAwakenedPortrait());
    }

    [Theory]
    [InlineData("0 0 0", 0, "Touch the Portrait Below")]
    [InlineData("3 2 1", 0, "Check Out New Menu")]
    [InlineData("3 2 1", 0.4f, "Choose Your Next Enemy")]
    [InlineData("3 2 2", 0, "Choose Your Next Enemy")]
    public void In_the_first_run_the_caption_announces_new_menus(string levels, float bestRunProgress, string caption)
    {
        game.RecSv.RecordsStageComplete[0] = bestRunProgress;
        EnterCorridor(SceneEntryMode.Surrender, [.. levels.Split(' ').Select(int.Parse)]);
        world.Play(4);
        Assert.Contains(VisibleTexts, text => text.Contains(caption));
        // An announcement gives way to the usual caption within five seconds.
        world.Play(5);
        Assert.Contains(Texts.ChooseYourNextEnemy, VisibleTexts);
    }

    /// <summary>The computer's clock may have been wrong when the game was first started.</summary>
    [Fact]
    public void The_time_limit_does_not_apply_before_the_third_victory()
    {
        // Twenty minutes would be within the last hour, but with a single victory the water must
        // stay empty and the portraits selectable.
        game.ProSv.EndTime = now.AddMinutes(20);
        EnterCorridor(SceneEntryMode.Start, 1, 0, 0);
        for (var left = 60; left > 0 && world.Find<Corridor>() == null; left--) world.Play(1, new(PressedKeys: [Key.Space]));
        world.Play(4);
        Assert.NotEmpty(SelectablePortraits);
        Assert.Empty(world.Find<LastHourWater>()!.Children);
    }

    /// <summary>The water shows that the time is nearly up, so it must not drain away after each victory.</summary>
    [Fact]
    public void In_the_last_hour_the_red_water_stays_until_a_portrait_is_chosen()
    {
        game.ProSv.EndTime = now.AddMinutes(30);
        game.ProSv.PrevPort = PortraitId.Old;
        game.PortPrevCrack = true;
        EnterCorridor(SceneEntryMode.Next, 14, 14, 14);
        world.Play(1.5);
        Assert.NotNull(world.Find<Hall>());
        // Checks the water every tenth of a second on the way from the hall to the corridor, for
        // at most a minute. A corridor that does not exist yet counts as not ready.
        for (var left = 600; left > 0 && world.Find<Corridor>()?.Portraits.Any(p => p.CanBePressed) != true; left--)
        {
            Assert.InRange(world.Find<RedWater>()!.SurfaceY, -5.6f, -4.3f);
            // Enter once a second turns the pages of the story.
            world.Play(0.1, left % 10 == 0 ? new(PressedKeys: [Key.Enter]) : default);
        }
        Assert.NotEmpty(SelectablePortraits);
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
    public void Playing_on_consecutive_days_earns_fragments(string lastLogin, int streak, int newStreak, int reward)
    {
        // At 23:00 yesterday's login is only 21 hours old and still counts as the day before:
        // calendar days matter, not hours.
        game.DaiSv = new() { LastLoginTime = DateTime.Parse(lastLogin).AddHours(23), ConsecutiveDays = streak };
        Assert.Equal(reward, LoginBonus.DailyCheck());
        // The second call on the same day must pay nothing and leave the streak alone.
        Assert.Equal(0, LoginBonus.DailyCheck());
        Assert.Equal((newStreak, reward), (game.DaiSv.ConsecutiveDays, game.MonSv.RedFrag));
    }

    [Theory]
    [InlineData(0, "Day 3 Corridor")]
    [InlineData(6, "+1000")]
    public void The_day_screen_stays_until_it_can_be_read(int streak, string expectedText)
    {
        game.ProSv.PortNameLvl[0] = 3;
        game.DaiSv = new() { LastLoginTime = now.AddDays(-1), ConsecutiveDays = streak };
        // Someone who was already here today gets no bonus, so the screen shows just the day.
        if (streak == 0) game.DaiSv.LastLoginTime = now;
        Texts.Language = Texts.English;
        var screen = world.LoadScene(new ManorScene()).Add(new Node()).Add(new DayScreen());
        screen.Start(screen.Play());
        // Eight hasty presses must not close the screen before it can be read.
        for (var i = 0; i < 8; i++)
        {
            world.Press(Key.Space);
            world.Play(0.2);
        }
        world.Play(8);
        Assert.Contains(VisibleTexts, text => text.Contains(expectedText));
        world.Press(Key.Space);
        world.Play(4);
        Assert.False(screen.IsAlive);
        // The whole label must be "1000", which is the wallet after the bonus and not the "+1000"
        // of the screen.
        Assert.Equal(streak > 0, VisibleTexts.Contains("1000"));
    }

    // ---- wallets

    [Fact]
    public void Spent_fragments_are_gone_at_once_and_the_shown_number_follows()
    {
        game.MonSv.RedFrag = 1234;
        var red = world.LoadScene(new ManorScene()).RedWallet;
        red.StartUp();
        Wallet.ChangeRedFragNum(-1000);
        Assert.Equal(234, game.MonSv.RedFrag);
        world.Play(0.1);
        // The balance is already 234, but the wallet is still counting down from 1234.
        Assert.DoesNotContain("234", VisibleTexts);
        // Spends again in the middle of the count, which must then end at 234 - 35 = 199.
        Wallet.ChangeRedFragNum(-35);
        world.Play(1);
        Assert.Contains("199", VisibleTexts);
    }

    [Theory]
    [InlineData(-30000)]
    [InlineData(30000)]
    public void The_sounds_of_counting_many_fragments_rise_or_fall_by_at_most_two_octaves(int change)
    {
        var audio = new FakeAudio();
        world.Audio = audio;
        game.MonSv.RedFrag = 40000;
        world.LoadScene(new ManorScene()).RedWallet.StartUp();
        Wallet.ChangeRedFragNum(change);
        world.Play(10);
        // Two octaves down is a quarter of the pitch, two up is four times the pitch.
        Assert.All(audio.PlayedSounds, sound => Assert.InRange(sound.Pitch, 0.25, 4));
        Assert.Contains($"{40000 + change}", VisibleTexts);
    }
}
