namespace VellowMere;

public sealed class MenuTests : FolderTests
{
    readonly World world = new();
    readonly GameManager game;
    int quits;

    public MenuTests()
    {
        WriteSettings($$"""{"timeServer": "", "cloudFolder": "{{folder}}/cloud"}""");
        game = world.PersistentScene.Add(new GameManager(new() { Folder = folder, Quit = () => quits++ }));
        game.LoadLocalGameData();
    }

    public override void Dispose()
    {
        SignIn();                                               // the menu tries the cloud's folder in the background
        base.Dispose();
    }

    void SignIn() => Task.WaitAny(game.SignIn());

    void Corridor()
    {
        SceneDirector.Run(SceneEntryMode.Surrender);
        world.Play(4);
    }

    void Battle()
    {
        (game.ProSv.PortNameLvl, game.ProSv.EndTime) = ([5, 5, 5], TimeLimit.InSevenDays);
        BattleScene.Load();
        world.Play(4);
    }

    /// <summary>Rings the bell with this sign, with keys alone.</summary>
    void Ring(string words)
    {
        if (world.Find<Menu>() == null) world.Press(Key.Menu);
        world.Play(0.4);
        for (var i = 0; (world.Find<Menu>()!.FocusedButton as MenuRow)?.Find<Label>()!.Text != words; i++)
        {
            Assert.True(i < 11, $"{words} cannot be reached");
            world.Press(Key.Down);
        }
        world.Press(Key.Enter);
    }

    /// <summary>Until a letter says this; files are read as fast as the machine can.</summary>
    MsgBox Read(string words)
    {
        for (var i = 0; i < 5000; i++)
        {
            world.Advance(World.StepTime);
            if (Window.Top is MsgBox box && box.Text.Contains(words)) return box;
            Thread.Sleep(1);
        }
        throw new($"Nobody says \"{words}\", but \"{(Window.Top as MsgBox)?.Text}\"");
    }

    /// <summary>Enter counts after a moment only.</summary>
    void Agree(string asked)
    {
        Read(asked);
        world.Play(1);
        world.Press(Key.Enter);
    }

    [Fact]
    public void The_world_stands_still_as_long_as_the_menu_is_open()
    {
        Battle();
        world.Press(Key.Menu);
        var (time, x) = (world.Time, world.Find<DroppingBlock>()!.X);
        world.Play(1, new(PressedKeys: [Key.Left]));
        Assert.Equal((time, x), (world.Time, world.Find<DroppingBlock>()!.X));
        world.Play(1, new(PressedKeys: [Key.Escape]));
        Assert.Null(Window.Top);
        Assert.True(world.Time > time);

        world.Press(Key.Menu);
        world.Play(1);
        time = world.Time;
        world.Play(1, new(PressedKeys: [Key.Escape, Key.Menu]));       // the next one opens as this one closes
        Assert.Equal(time, world.Time);
        StageOutcomes.GameOver();                               // the seven days do not wait
        world.Play(1);
        Assert.Equal((null, false), (world.Find<Menu>(), world.IsPaused));
    }

    [Fact]
    public void A_switch_counts_at_once_and_stays_as_it_was_left()
    {
        var ear = new Ear();
        world.Audio = ear;
        Corridor();
        Ring("Music On");
        Assert.Equal(0, ear.MusicVolume);
        var again = new World().PersistentScene.Add(new GameManager(new() { Folder = folder }));
        again.LoadLocalGameData();
        Assert.False(again.MenSv.Music);
    }

    [Fact]
    public void Who_never_saves_in_the_cloud_gets_no_folder_for_it()
    {
        world.Add(new Menu());
        SignIn();
        Assert.False(Directory.Exists(Path.Combine(folder, "cloud")));
    }

    [Fact]
    public void In_another_language_the_corridor_opens_anew()
    {
        game.RelSv.StartInven = true;
        Corridor();
        Ring("Language : English");
        Ring("Sprache: Deutsch");
        Ring("언어 : 한국어");
        Ring("Language : English");
        world.Press(Key.Escape);
        world.Play(4);
        Assert.Contains(world.ActiveScene.FindAll<Label>(), label => label.Text == "Inventar");
        Assert.Empty(world.Errors);
    }

    [Fact]
    public void Who_surrenders_has_lost_once_whatever_happens_meanwhile()
    {
        Battle();
        var levels = game.ProSv.PortNameLvl.ToArray();
        game.StageRedFrag = 10;
        Ring("Surrender");
        world.Find<Grid>()!.PortHealth = 0;
        world.Find<Referee>()!.Start(world.Find<Referee>()!.CheckPortraitDeath());
        world.Find<Referee>()!.BoardFull();
        world.Find<Referee>()!.Surrender();
        world.Play(5);
        Assert.NotNull(world.Find<Corridor>());
        Assert.Equal(levels, game.ProSv.PortNameLvl);
        Assert.Equal((0, 0), (game.MonSv.RedFrag, game.DifSv.WLHistory));
        Assert.Single(File.ReadLines(Path.Combine(folder, "events.jsonl")));
    }

    [Fact]
    public void Progress_goes_to_the_cloud_and_comes_back()
    {
        Corridor();
        SignIn();
        game.MonSv.RedFrag = 77;
        Ring("Cloud Save");
        Agree("No Saved Data");
        Read("Loading");
        SpinWait.SpinUntil(() =>
        {
            world.Advance(0.1);
            return Window.Top is not LoadingBox;
        }, 60_000);
        game.MonSv.RedFrag = 1;
        Ring("Cloud Load");
        Agree("Saved Time");
        world.Play(0.5);
        Assert.Equal((77, 1), (game.MonSv.RedFrag, quits));
    }

    static void Upload(GameManager game)
    {
        game.SaveCloudGameData().Wait();
        World.Current.Advance(0);
    }

    int FragmentsInCloud() => game.AskCloud().Result!.Variables!["redFrag"]!.GetValue<int>();

    /// <summary>The window is closed while it still says "Loading...", and he saves again.</summary>
    [Fact]
    public void What_has_reached_the_cloud_is_not_added_to_it_again()
    {
        Corridor();
        SignIn();
        game.MonSv.RedFrag = 50;
        Upload(game);
        game.MonSv.RedFrag = 77;
        Ring("Cloud Save");
        Agree("Saved Time");
        Read("Loading");
        Assert.True(SpinWait.SpinUntil(() => FragmentsInCloud() == 77, 60_000));
        world.Advance(0.1);
        Assert.IsType<LoadingBox>(Window.Top);

        var again = new World().PersistentScene.Add(new GameManager(new() { Folder = folder }));
        again.LoadLocalGameData();
        Upload(again);
        Assert.Equal(77, FragmentsInCloud());
    }

    /// <summary>The disk is full.</summary>
    [Fact]
    public void What_cannot_be_saved_is_told_and_closes_no_game()
    {
        Corridor();
        SignIn();
        game.MonSv.RedFrag = 77;
        Upload(game);
        game.MonSv.RedFrag = 1;
        Directory.CreateDirectory(Path.Combine(folder, "monsv.json.new"));      // where it is written first
        Ring("Cloud Load");
        Agree("Saved Time");
        Read("cannot be saved");
        world.Play(1);
        world.Play(1, new(PressedKeys: [Key.Enter]));
        world.Press(Key.Escape);
        Read("is lost.\nYou want to quit?");
        Assert.Equal((77, 0), (game.MonSv.RedFrag, quits));
    }

    [Theory]
    [InlineData("damaged", "{\"saveTime\": \"2026-01-05T20:0")]
    [InlineData("damaged", "{\"saveTime\": \"2026-01-05T20:00:00\"}")]
    [InlineData("does not exist", null)]
    public void What_the_cloud_cannot_give_is_told_and_changes_nothing(string told, string? file)
    {
        Corridor();
        SignIn();
        if (file != null) SaveStore.WriteWhole(Path.Combine(folder, "cloud", "vellow-mere.json"), file);
        else game.Settings.CloudFolder = Path.Combine(folder, "no", "cloud");
        game.MonSv.RedFrag = 77;
        Ring("Cloud Load");
        Read(told);
        world.Play(0.5);
        foreach (var key in (Key[])[Key.Left, Key.Enter]) world.Play(1, new(PressedKeys: [key]));
        Assert.Equal((77, 0), (game.MonSv.RedFrag, quits));
        Assert.IsType<Menu>(Window.Top);
    }
}
