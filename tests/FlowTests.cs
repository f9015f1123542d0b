/*
 * Drives the whole game from boot through corridor, battle and run's end, and checks which scene
 * follows and what is saved. Start boots a GameManager on the test's folder within one World. To
 * play a restart, a test destroys the game and the active scene and calls Start again, so that
 * only the folder carries anything over. StageOutcomes changes the scene at the next step of the
 * world, which is why tests advance by StepTime after calling it.
 */
namespace VellowMere;

public sealed class FlowTests : FolderTests
{
    readonly World world = new();
    GameManager game = null!;

    /// <summary>
    /// Can be called again within a test; `game` then refers to the new manager, and the old one
    /// must have been destroyed before.
    /// </summary>
    void Start(string language = "en")
    {
        game = world.PersistentScene.Add(new GameManager(new() { Folder = folder, Language = language }));
        game.Boot();
        world.Play(0.2);
    }

    [Fact]
    public void The_game_starts_in_the_manor_in_the_devices_language()
    {
        Start("de");
        Assert.Equal("manor", world.ActiveScene.Name);
        Assert.Equal((Texts.German, 2), (Texts.Language, game.MenSv.Lang));
    }

    [Fact]
    public void Who_cannot_be_read_is_asked_for_again_and_nobody_begins_from_nothing()
    {
        Start();
        world.ChooseInCorridor();
        // An amount that a fresh save would not have, so finding it at the end proves that the old
        // save was read and not replaced.
        game.MonSv.RedFrag = 7;
        game.SaveLocalGameData(SaveSection.ALL);
        game.Destroy();
        world.ActiveScene.Destroy();
        // Held open without sharing, the file cannot be read while the game boots; it is released
        // before Enter asks for another try.
        using (File.Open(Path.Combine(folder, "prosv.json"), FileMode.Open, FileAccess.ReadWrite, FileShare.None))
        {
            Start();
            world.Play(10);
            Assert.Equal(Texts.CannotBeReadNow, world.Find<MsgBox>()?.Text);
        }
        world.Press(Key.Enter);
        world.Play(3);
        Assert.Equal(("manor", 7), (world.ActiveScene.Name, game.MonSv.RedFrag));
    }

    [Fact]
    public void A_story_that_was_cut_short_is_told_again_and_only_then()
    {
        Start();
        // The first restart comes before anyone was chosen in the corridor, so the waking is told
        // again. Choosing ends it, and the second restart goes without.
        foreach (var again in (bool[])[true, false])
        {
            world.Play(20);
            game.Destroy();
            world.ActiveScene.Destroy();
            Start();
            world.Play(5);
            Assert.Equal(again, world.Find<Waking>() != null);
            world.ChooseInCorridor();
        }
    }

    [Fact]
    public void Settings_that_make_no_sense_are_told()
    {
        // The comma after the second line is missing, which the parser only notices on the third.
        WriteSettings("{\n\"timeServer\": \"\"\n\"cloudFolder\": \"\"}");
        game = world.PersistentScene.Add(new GameManager(new() { Folder = folder }));
        game.Boot();
        world.Play(5);
        Assert.Contains("settings.json, line 3", world.Find<MsgBox>()?.Text);
        world.Press(Key.Enter);
        world.Play(2);
        Assert.Equal("manor", world.ActiveScene.Name);
    }

    /// <summary>
    /// Japanese players are shown the English terms.
    /// </summary>
    [Theory]
    [InlineData("en", "Terms")]
    [InlineData("ko", "이용 약관")]
    [InlineData("ja", "Terms")]
    public void Terms_are_accepted_once_for_each_version(string language, string words)
    {
        Start(language);
        Assert.True(Consent.IsEulaChanged());
        Assert.Contains(words, Consent.ConsentText);
        game.EtcSv.EulaStr = Consent.ConsentDate;
        Assert.False(Consent.IsEulaChanged());
    }

    [Fact]
    public void Korean_players_read_the_terms_before_anything_else()
    {
        Start("ko");
        world.Play(1, new(new(7.5f, 6.5f), WheelNotches: -3));
        // Escape alone does not lead on to the notices, and Enter still accepts afterwards.
        world.Press(Key.Escape);
        world.Play(3);
        Assert.Null(world.Find<Notices>());
        world.Press(Key.Enter);
        world.Play(3);
        Assert.NotNull(world.Find<Notices>());
        Assert.Contains("cloudFolder", File.ReadAllText(Path.Combine(folder, "settings.json")));        // all that he may change stands there
        game.Destroy();
        world.ActiveScene.Destroy();
        Start("ko");
        world.Play(1);
        // The acceptance was saved, so the second start does not ask again.
        Assert.Null(world.Find<SceneEula>());
        Assert.Empty(world.Errors);
    }

    [Fact]
    public void Who_does_not_accept_the_terms_leaves_nothing_behind()
    {
        Start("ko");
        world.Play(1);
        world.Press(Key.Escape);
        world.Play(3);
        // Even an explicit save must write nothing after the refusal.
        game.SaveTheRest();
        Assert.Equal(["settings.json"], Directory.GetFiles(folder).Select(Path.GetFileName));       // it was there before
    }

    /// <summary>
    /// Gives the three levels, the portrait chosen and the level it is fought at. In the last row
    /// all three are complete, and Chris can still be chosen at 43.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 0, PortraitId.Chris, 0)]
    [InlineData(43, 0, 0, PortraitId.Old, 0)]
    [InlineData(43, 40, 39, PortraitId.Knight, 39)]
    [InlineData(43, 40, 40, PortraitId.Chris, 43)]
    public void The_chosen_portrait_is_fought(int chris, int old, int knight, PortraitId against, int level)
    {
        Start();
        (game.ProSv.PortNameLvl, game.ProSv.EndTime) = ([chris, old, knight], TimeLimit.InSevenDays);
        StageOutcomes.RetryPuzzle();
        world.Advance(World.StepTime);
        world.ChooseInCorridor(against);
        Assert.Equal((against, level), (game.ProSv.SelectedPort, game.SavedLevel(against)));
        // Choosing a portrait must leave the levels alone.
        Assert.Equal([chris, old, knight], game.ProSv.PortNameLvl);
        Assert.Equal("battle", world.ActiveScene.Name);
        Assert.Empty(world.Errors);
    }

    [Fact]
    public void A_win_leads_to_the_next_stage_once()
    {
        Start();
        world.ChooseInCorridor();
        var battle = world.ActiveScene;
        game.StageRedFrag = 10;
        StageOutcomes.NextStage(PortraitId.Chris);
        // Only the first outcome before the next step counts: a second win would give level 2, and
        // a retry would change the fragments.
        StageOutcomes.NextStage(PortraitId.Chris);
        StageOutcomes.RetryPuzzle();
        Assert.True(battle.IsAlive);
        world.Advance(World.StepTime);
        Assert.Equal((false, true), (battle.IsAlive, game.PortPrevCrack));
        world.ChooseInCorridor();
        Assert.Equal("battle", world.ActiveScene.Name);
        // The persistent scene and the new battle; an old one left behind would make three.
        Assert.Equal(2, world.Scenes.Count);
        Assert.Equal((1, 10, false), (game.ProSv.PortNameLvl[0], game.MonSv.RedFrag, game.PortPrevCrack));
    }

    /// <summary>
    /// Of the 10 fragments won in the stage, a retry keeps half and a surrender none.
    /// </summary>
    [Theory]
    [InlineData(false, 5)]
    [InlineData(true, 0)]
    public void Who_loses_tries_again_for_less(bool surrenders, int fragments)
    {
        Start();
        // Moved away so that its return to the origin can be seen.
        world.Camera.Position = new(1, 0, 0);
        game.StageRedFrag = 10;
        if (surrenders) StageOutcomes.SurrenderStage();
        else StageOutcomes.RetryPuzzle();
        world.Advance(World.StepTime);
        Assert.Equal((0, fragments, default), (game.ProSv.PortNameLvl[0], game.MonSv.RedFrag, world.Camera.Position));
    }

    [Fact]
    public void The_runs_end_is_booked_and_a_new_one_begins()
    {
        Start();
        game.ProSv.PortNameLvl = [20, 10, 11];
        game.RecSv.RecordsStageComplete[0] = 0.25f;
        world.TimeScale = 0;
        StageOutcomes.GameOver();
        world.Advance(World.StepTime);
        Assert.Equal([3, 10, 11], game.ProSv.PortNameLvl);
        // 20 + 10 + 11 levels out of 103, the sum of 33, 30 and 40 at which the portraits fall.
        // That is 39.8%, better than the 25% on record, and pays 398 blue fragments.
        Assert.Equal(41 / 103f, game.RecSv.RecordsStageComplete[0]);
        // The time scale was set to 0 above and has to be 1 again for the next run.
        Assert.Equal((398, 1), (game.MonSv.BlueFrag, world.TimeScale));
        Assert.Equal(["7 Days 00:00:00", "39.8%", "398 Blue Fragments"], RunEnd.CurrentRecord.Select(record => record.Much));
    }

    [Fact]
    public void A_scene_that_fails_holds_up_nobody()
    {
        Start();
        // The exception must end up in the world's errors once, and the corridor must still
        // follow.
        SceneDirector.Run(SceneEntryMode.Surrender, first: () => throw new("boom"));
        world.Play(1);
        Assert.NotNull(world.Find<Corridor>());
        Assert.Contains("boom", Assert.Single(world.Errors));
    }

    /// <summary>
    /// The Knight's steps end at 40 and Chris's at 43, so 38 leaves two and 42 leaves one.
    /// </summary>
    [Theory]
    [InlineData(PortraitId.Knight, 38, "<size=160>2</size> Level bis zum Ende...")]
    [InlineData(PortraitId.Chris, 42, "<size=160>1</size> ")]
    public void The_last_steps_are_counted(PortraitId port, int level, string text)
    {
        Start("de");
        game.ProSv.PrevPort = port;
        game.ProSv.PortNameLvl[(int)port] = level;
        Assert.StartsWith(text, StageOutcomes.GetStepsToTheEnd());
    }

    /// <summary>
    /// The plural is used from two days on, so zero takes the singular as well.
    /// </summary>
    [Theory]
    [InlineData("1.00:00:09", "1 Day 00:00:09")]
    [InlineData("23:59:59", "0 Day 23:59:59")]
    [InlineData("12.00:00:00", "12 Days 00:00:00")]
    public void Times_are_written_out(string time, string text)
    {
        Assert.Equal(text, RunEnd.ChangeTimeSpanFormat(TimeSpan.Parse(time)));
    }

    /// <summary>Closed before its end, a story plays again; what the battle has brought is in the wallet by then.</summary>
    [Fact]
    public void A_story_that_plays_again_pays_once()
    {
        Start();
        game.StageRedFrag = 10;
        game.DueStory = new() { PrevPort = PortraitId.Chris, StageRedFrag = 10 };
        world.LoadScene(new Manor()).Red.StartUp(showMultiplier: false);
        // The ten fragments move to the wallet, and both the game's and the story's amounts are
        // cleared, so telling it again has nothing left to pay.
        Assert.Equal((10, 0, 0), (game.MonSv.RedFrag, game.StageRedFrag, game.DueStory?.StageRedFrag));
    }
}
