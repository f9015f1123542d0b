/*
 * Tests the menu together with what it controls: pause, settings, language, surrender and cloud
 * saves. One GameManager works on a temporary save folder that also holds the cloud folder, and
 * its Quit action only counts calls. Tests first open the corridor or a battle, then choose menu
 * rows by keyboard and answer message boxes. Cloud work runs in the background, so helpers either
 * block on its task or keep advancing the world until a message appears. A second GameManager on
 * the same folder stands for a restarted game.
 */
namespace VellowMere;

public sealed class MenuTests : TestWithSaveFolder
{
    readonly World world = new();
    readonly GameManager game;
    int quitCount;

    public MenuTests()
    {
        WriteSettings($$"""{"timeServer": "", "cloudFolder": "{{SaveFolder}}/cloud"}""");
        game = world.PersistentScene.Add(new GameManager(new() { SaveFolder = SaveFolder, Quit = () => quitCount++ }));
        game.LoadLocalGameData();
    }

    public override void Dispose()
    {
        SignInToCloud();                                        // the menu may still be using the cloud folder
        base.Dispose();
    }

    /// <summary>
    /// WaitAny returns when the task ends but does not throw if it failed, so Dispose can use it
    /// whatever the outcome of the test.
    /// </summary>
    void SignInToCloud() => Task.WaitAny(game.SignIn());

    void OpenCorridor()
    {
        SceneDirector.Run(SceneEntryMode.Surrender);
        world.Play(4);
    }

    void OpenBattle()
    {
        // The levels and the end time belong to the saved run, so they are set before the battle
        // is loaded.
        game.ProSv.PortNameLvl = [5, 5, 5];
        game.ProSv.EndTime = RunClock.NewEndTime;
        BattleScene.Load();
        world.Play(4);
    }

    /// <summary>Opens the menu and chooses the row with this text by keyboard.</summary>
    void ChooseMenuRow(string text)
    {
        if (world.Find<Menu>() == null) world.Press(Key.Menu);
        world.Play(0.4);
        // Moves down from the row that has the focus now, so repeated choices in an open menu
        // continue where the last one ended. A focused button that is not a MenuRow gives null and
        // is passed over. After 11 presses the assertion stops the search.
        for (var i = 0; (world.Find<Menu>()!.FocusedButton as MenuRow)?.Find<Label>()!.Text != text; i++)
        {
            Assert.True(i < 11, $"{text} cannot be reached");
            world.Press(Key.Down);
        }
        world.Press(Key.Enter);
    }

    /// <summary>Waits for a message that contains this text. Sleeps between frames, because files are read in the background.</summary>
    MsgBox WaitForMessage(string text)
    {
        // 5000 rounds with at least a millisecond of sleep give background work five seconds or
        // more before the test fails.
        for (var i = 0; i < 5000; i++)
        {
            world.Advance(World.StepTime);
            if (Window.Top is MsgBox box && box.Text.Contains(text)) return box;
            Thread.Sleep(1);
        }
        throw new($"No message contains \"{text}\". The last one says \"{(Window.Top as MsgBox)?.Text}\".");
    }

    void Confirm(string question)
    {
        WaitForMessage(question);
        // A box ignores keys until it has been open for a moment. After that, Enter presses the
        // focused first button, which agrees.
        world.Play(1);
        world.Press(Key.Enter);
    }

    [Fact]
    public void The_game_is_paused_while_the_menu_is_open()
    {
        OpenBattle();
        world.Press(Key.Menu);
        var (time, x) = (world.Time, world.Find<DroppingBlock>()!.X);
        world.Play(1, new(PressedKeys: [Key.Left]));
        // Both the clock and the falling block must stand still: the Left key belongs to the menu,
        // not to the battle.
        Assert.Equal((time, x), (world.Time, world.Find<DroppingBlock>()!.X));
        world.Play(1, new(PressedKeys: [Key.Escape]));
        Assert.Null(Window.Top);
        Assert.True(world.Time > time);

        world.Press(Key.Menu);
        world.Play(1);
        time = world.Time;
        world.Play(1, new(PressedKeys: [Key.Escape, Key.Menu]));  // the menu opens again while it is closing
        // The closing menu must not end the pause that the newly opened one needs.
        Assert.Equal(time, world.Time);
        SceneDirector.GameOver();                               // the time of a run also passes in the menu
        world.Play(1);
        // The end of the run closes the menu from outside, and the pause has to go with it, or the
        // next scene would stand still.
        Assert.Equal((null, false), (world.Find<Menu>(), world.IsPaused));
    }

    [Fact]
    public void A_switch_in_the_menu_works_at_once_and_is_saved()
    {
        var audio = new FakeAudio();
        world.Audio = audio;
        OpenCorridor();
        ChooseMenuRow("Music On");
        Assert.Equal(0, audio.MusicVolume);
        // A second manager reads the same folder, so the switch is found there only if the first
        // one has written it.
        var again = new World().PersistentScene.Add(new GameManager(new() { SaveFolder = SaveFolder }));
        again.LoadLocalGameData();
        Assert.False(again.MenSv.Music);
    }

    [Fact]
    public void The_cloud_folder_is_only_created_by_the_first_cloud_save()
    {
        world.Add(new Menu());
        // Waits until signing in has ended, so that a folder created by it would be found.
        SignInToCloud();
        Assert.False(Directory.Exists(Path.Combine(SaveFolder, "cloud")));
    }

    [Fact]
    public void Changing_the_language_reloads_the_corridor()
    {
        game.RelSv.StartInven = true;
        OpenCorridor();
        // Each choice goes on to the next language, and the row is then labelled in it: English,
        // German, Korean, English. The fourth choice ends at German, which is why the corridor
        // must say "Inventar".
        ChooseMenuRow("Language : English");
        ChooseMenuRow("Sprache: Deutsch");
        ChooseMenuRow("언어 : 한국어");
        ChooseMenuRow("Language : English");
        world.Press(Key.Escape);
        world.Play(4);
        Assert.Contains(world.ActiveScene.FindAll<Label>(), label => label.Text == "Inventar");
        Assert.Empty(world.Errors);
    }

    [Fact]
    public void After_a_surrender_the_battle_has_no_other_outcome()
    {
        OpenBattle();
        var levels = game.ProSv.PortNameLvl.ToArray();
        game.StageRedFrag = 10;
        ChooseMenuRow("Surrender");
        // The surrender has been chosen but the scene has not changed yet. A defeated portrait, a
        // full board and a second surrender now all try to end the same battle.
        world.Find<Grid>()!.PortHealth = 0;
        world.Find<Referee>()!.Start(world.Find<Referee>()!.CheckPortraitDeath());
        world.Find<Referee>()!.BoardFull();
        world.Find<Referee>()!.Surrender();
        world.Play(5);
        Assert.NotNull(world.Find<Corridor>());
        Assert.Equal(levels, game.ProSv.PortNameLvl);
        // The 10 fragments collected in the battle are not paid out, no win or loss is noted, and
        // a single event is written.
        Assert.Equal((0, 0), (game.MonSv.RedFrag, game.DifSv.WLHistory));
        Assert.Single(File.ReadLines(Path.Combine(SaveFolder, "events.jsonl")));
    }

    [Fact]
    public void Progress_can_be_saved_to_the_cloud_and_loaded_again()
    {
        OpenCorridor();
        SignInToCloud();
        game.MonSv.RedFrag = 77;
        ChooseMenuRow("Cloud Save");
        Confirm("No Saved Data");
        WaitForMessage("Loading");
        // The condition itself runs the frames, so the box can notice the finished background
        // work. It stops when another window, or none, is on top.
        SpinWait.SpinUntil(() =>
        {
            world.Advance(0.1);
            return Window.Top is not LoadingBox;
        }, 60_000);
        // A different number, so that 77 can only come back from the cloud. Loading then quits the
        // game, hence the quit count of 1.
        game.MonSv.RedFrag = 1;
        ChooseMenuRow("Cloud Load");
        Confirm("Saved Time");
        world.Play(0.5);
        Assert.Equal((77, 1), (game.MonSv.RedFrag, quitCount));
    }

    static void SaveToCloud(GameManager game)
    {
        game.SaveCloudGameData().Wait();
        World.Current.Advance(0);
    }

    /// <summary>
    /// Reads what is really stored in the cloud, not the game's memory. It throws if there is no
    /// save.
    /// </summary>
    int ReadFragmentsInCloud() => game.FetchCloudSave().Result!.Variables!["redFrag"]!.GetValue<int>();

    /// <summary>The game is closed while it still says "Loading...". After a restart, the player saves again.</summary>
    [Fact]
    public void Fragments_are_not_added_to_the_cloud_twice_if_the_game_is_closed()
    {
        OpenCorridor();
        SignInToCloud();
        game.MonSv.RedFrag = 50;
        SaveToCloud(game);
        game.MonSv.RedFrag = 77;
        ChooseMenuRow("Cloud Save");
        Confirm("Saved Time");
        WaitForMessage("Loading");
        // The cloud already holds the new number, but the game has hardly advanced since and still
        // shows the loading box. This is the moment at which it is closed.
        Assert.True(SpinWait.SpinUntil(() => ReadFragmentsInCloud() == 77, 60_000));
        world.Advance(0.1);
        Assert.IsType<LoadingBox>(Window.Top);

        var again = new World().PersistentScene.Add(new GameManager(new() { SaveFolder = SaveFolder }));
        again.LoadLocalGameData();
        SaveToCloud(again);
        // 27 fragments were gained since the first save. Adding them a second time would give 104.
        Assert.Equal(77, ReadFragmentsInCloud());
    }

    [Fact]
    public void The_player_is_told_if_progress_from_the_cloud_cannot_be_saved()
    {
        OpenCorridor();
        SignInToCloud();
        game.MonSv.RedFrag = 77;
        SaveToCloud(game);
        game.MonSv.RedFrag = 1;
        // A folder with that name makes writing the file fail.
        Directory.CreateDirectory(Path.Combine(SaveFolder, "monsv.json.new"));  // new content is written here first
        ChooseMenuRow("Cloud Load");
        Confirm("Saved Time");
        WaitForMessage("cannot be saved");
        world.Play(1);
        world.Play(1, new(PressedKeys: [Key.Enter]));
        world.Press(Key.Escape);
        WaitForMessage("is lost.\nYou want to quit?");
        // The loaded progress stays in memory, and the game does not quit without the player's
        // consent, since quitting would lose it.
        Assert.Equal((77, 0), (game.MonSv.RedFrag, quitCount));
    }

    /// <summary>
    /// The first text breaks off in the middle of the JSON, the second is valid JSON with nothing
    /// but a time, and for null the cloud folder is set to a path that does not exist.
    /// </summary>
    [Theory]
    [InlineData("damaged", "{\"saveTime\": \"2026-01-05T20:0")]
    [InlineData("damaged", "{\"saveTime\": \"2026-01-05T20:00:00\"}")]
    [InlineData("does not exist", null)]
    public void A_missing_or_damaged_cloud_save_is_reported_and_changes_nothing(string message, string? cloudFile)
    {
        OpenCorridor();
        SignInToCloud();
        if (cloudFile != null) SaveStore.WriteAtomically(Path.Combine(SaveFolder, "cloud", "vellow-mere.json"), cloudFile);
        else game.Settings.CloudFolder = Path.Combine(SaveFolder, "no", "cloud");
        game.MonSv.RedFrag = 77;
        ChooseMenuRow("Cloud Load");
        WaitForMessage(message);
        world.Play(0.5);
        // Dismisses the message by keyboard. The menu must then be on top again, with the
        // fragments untouched.
        foreach (var key in (Key[])[Key.Left, Key.Enter]) world.Play(1, new(PressedKeys: [key]));
        Assert.Equal((77, 0), (game.MonSv.RedFrag, quitCount));
        Assert.IsType<Menu>(Window.Top);
    }
}
