/*
 * Follows the game from its start through the terms, the story and the choice of a portrait to the
 * battle and its outcome, on a real save folder. StartGame puts a new manager into a world that
 * lasts for the whole test; the tests then press keys, let time pass and look at the active scene
 * and the saved values. To imitate closing the game, a test destroys the manager and the active
 * scene before it calls StartGame again. SceneDirector's outcomes change the scene only when the
 * world advances, so those tests advance it by a step before they look at the result.
 */
namespace VellowMere;

public sealed class GameFlowTests : TestWithSaveFolder
{
    readonly World world = new();
    /// <summary>
    /// Null until a test starts the game. After a restart it refers to the new manager.
    /// </summary>
    GameManager game = null!;

    /// <summary>
    /// Adds a manager without removing an earlier one, so a test that restarts must destroy the old
    /// manager and scene first. The short play at the end lets the first scene appear.
    /// </summary>
    void StartGame(string language = "en")
    {
        game = world.PersistentScene.Add(new GameManager(new() { SaveFolder = SaveFolder, LanguageCode = language }));
        game.Boot();
        world.Play(0.2);
    }

    [Fact]
    public void The_game_starts_in_the_language_of_the_system()
    {
        StartGame("de");
        Assert.Equal("manor", world.ActiveScene.Name);
        Assert.Equal((Texts.German, 2), (Texts.Language, game.MenSv.Lang));
    }

    [Fact]
    public void The_game_waits_for_unreadable_files_instead_of_starting_anew()
    {
        StartGame();
        world.PlayToBattle();
        game.MonSv.RedFrag = 7;
        game.SaveLocalGameData(SaveSection.ALL);
        game.Destroy();
        world.ActiveScene.Destroy();
        // While this handle is open, nobody else can open the file, so the start finds progress
        // that exists but can't be read. The block ends before Enter is pressed, so the next
        // attempt succeeds.
        using (File.Open(Path.Combine(SaveFolder, "prosv.json"), FileMode.Open, FileAccess.ReadWrite, FileShare.None))
        {
            StartGame();
            world.Play(10);
            Assert.Equal(Texts.CannotBeReadNow, world.Find<MsgBox>()?.Text);
        }
        world.Press(Key.Enter);
        world.Play(3);
        // The 7 fragments prove that the old progress was loaded and not replaced by a new game.
        Assert.Equal(("manor", 7), (world.ActiveScene.Name, game.MonSv.RedFrag));
    }

    [Fact]
    public void Only_an_interrupted_story_scene_plays_again()
    {
        StartGame();
        // In the first round the game is closed 20 seconds into the opening story, so the waking
        // scene must come again. That round ends in battle, so in the second the story is over and
        // must not return.
        foreach (var again in (bool[])[true, false])
        {
            world.Play(20);
            game.Destroy();
            world.ActiveScene.Destroy();
            StartGame();
            world.Play(5);
            Assert.Equal(again, world.Find<WakingScene>() != null);
            world.PlayToBattle();
        }
    }

    [Fact]
    public void Invalid_settings_are_reported_with_the_line_number()
    {
        WriteSettings("{\n\"timeServer\": \"\"\n\"cloudFolder\": \"\"}");
        game = world.PersistentScene.Add(new GameManager(new() { SaveFolder = SaveFolder }));
        game.Boot();
        world.Play(5);
        Assert.Contains("settings.json, line 3", world.Find<MsgBox>()?.Text);
        world.Press(Key.Enter);
        world.Play(2);
        Assert.Equal("manor", world.ActiveScene.Name);
    }

    [Theory]
    [InlineData("en", "Terms")]
    [InlineData("ko", "이용 약관")]
    [InlineData("ja", "Terms")]
    public void The_terms_are_in_English_or_Korean_and_only_have_to_be_accepted_once(string language, string expectedText)
    {
        StartGame(language);
        Assert.True(Consent.IsEulaChanged());
        Assert.Contains(expectedText, Consent.EulaText);
        // Accepting means storing the date of the terms; they count as changed as long as the
        // stored text differs from it.
        game.EtcSv.EulaStr = Consent.EulaDate;
        Assert.False(Consent.IsEulaChanged());
    }

    [Fact]
    public void Korean_players_have_to_accept_the_terms_first()
    {
        StartGame("ko");
        world.Play(1, new(new(7.5f, 6.5f), WheelNotches: -3));
        // Escape must not lead on to the notices, even after the terms have been scrolled; only
        // Enter does.
        world.Press(Key.Escape);
        world.Play(3);
        Assert.Null(world.Find<NoticesScene>());
        world.Press(Key.Enter);
        world.Play(3);
        Assert.NotNull(world.Find<NoticesScene>());
        Assert.Contains("cloudFolder", File.ReadAllText(Path.Combine(SaveFolder, "settings.json")));  // players find all settings there
        game.Destroy();
        world.ActiveScene.Destroy();
        // Starts again on the same folder, so the acceptance must have been saved for the terms to
        // stay away.
        StartGame("ko");
        world.Play(1);
        Assert.Null(world.Find<SceneEula>());
        Assert.Empty(world.Errors);
    }

    [Fact]
    public void Refusing_the_terms_saves_nothing()
    {
        StartGame("ko");
        world.Play(1);
        world.Press(Key.Escape);
        world.Play(3);
        // Asks for saving directly, because even then no progress may be written before the terms
        // are accepted.
        game.SaveChanges();
        Assert.Equal(["settings.json"], Directory.GetFiles(SaveFolder).Select(Path.GetFileName));  // written by this test
    }

    [Theory]
    [InlineData(0, 0, 0, PortraitId.Chris, 0)]
    [InlineData(43, 0, 0, PortraitId.Old, 0)]
    [InlineData(43, 40, 39, PortraitId.Knight, 39)]
    [InlineData(43, 40, 40, PortraitId.Chris, 43)]
    public void The_battle_is_against_the_chosen_portrait(int ladyLevel, int oldManLevel, int knightLevel, PortraitId portraitId, int level)
    {
        StartGame();
        game.ProSv.PortNameLvl = [ladyLevel, oldManLevel, knightLevel];
        game.ProSv.EndTime = RunClock.NewEndTime;
        SceneDirector.RetryPuzzle();
        // RetryPuzzle only requests the change of scene. Without this step, PlayToBattle would
        // begin in the old scene.
        world.Advance(World.StepTime);
        world.PlayToBattle(portraitId);
        Assert.Equal((portraitId, level), (game.ProSv.SelectedPort, game.GetLevel(portraitId)));
        // Choosing a portrait must leave the levels as they were, also for those at the end of the
        // table.
        Assert.Equal([ladyLevel, oldManLevel, knightLevel], game.ProSv.PortNameLvl);
        Assert.Equal("battle", world.ActiveScene.Name);
        Assert.Empty(world.Errors);
    }

    [Fact]
    public void A_victory_raises_the_level_only_once()
    {
        StartGame();
        world.PlayToBattle();
        var battle = world.ActiveScene;
        game.StageRedFrag = 10;
        // Three outcomes are reported before the world advances, and only the first may count.
        // Otherwise the level would be 2, or the retry would change the fragments.
        SceneDirector.NextStage(PortraitId.Chris);
        SceneDirector.NextStage(PortraitId.Chris);
        SceneDirector.RetryPuzzle();
        Assert.True(battle.IsAlive);
        world.Advance(World.StepTime);
        // After the step the battle is gone and the victory waits to be shown in the hall. On the
        // way to the next battle the flag is cleared.
        Assert.Equal((false, true), (battle.IsAlive, game.PortPrevCrack));
        world.PlayToBattle();
        Assert.Equal("battle", world.ActiveScene.Name);
        // The persistent scene and the active one; a third would be a scene left behind.
        Assert.Equal(2, world.Scenes.Count);
        Assert.Equal((1, 10, false), (game.ProSv.PortNameLvl[0], game.MonSv.RedFrag, game.PortPrevCrack));
    }

    [Theory]
    [InlineData(false, 5)]
    [InlineData(true, 0)]
    public void A_defeat_halves_the_earned_fragments_and_a_surrender_takes_all(bool hasSurrendered, int fragments)
    {
        StartGame();
        // Moves the camera away from its default, so that the assertion can tell whether the
        // change of scene puts it back.
        world.Camera.Position = new(1, 0);
        game.StageRedFrag = 10;
        if (hasSurrendered) SceneDirector.SurrenderStage();
        else SceneDirector.RetryPuzzle();
        world.Advance(World.StepTime);
        Assert.Equal((0, fragments, default), (game.ProSv.PortNameLvl[0], game.MonSv.RedFrag, world.Camera.Position));
    }

    [Fact]
    public void At_the_end_of_a_run_its_result_is_saved_and_a_new_run_begins()
    {
        StartGame();
        game.ProSv.PortNameLvl = [20, 10, 11];
        game.RecSv.RecordsStageComplete[0] = 0.25f;
        // Time stands still when the run ends, and the next scene must find it running at normal
        // speed again.
        world.TimeScale = 0;
        SceneDirector.GameOver();
        world.Advance(World.StepTime);
        Assert.Equal([3, 10, 11], game.ProSv.PortNameLvl);
        // The levels add up to 20 + 10 + 11 = 41 of 103, or 39.8%. That beats the old record of
        // 0.25, and the same share in thousandths gives 398 blue fragments.
        Assert.Equal(41 / 103f, game.RecSv.RecordsStageComplete[0]);
        Assert.Equal((398, 1), (game.MonSv.BlueFrag, world.TimeScale));
        Assert.Equal(["7 Days 00:00:00", "39.8%", "398 Blue Fragments"], RunEnd.LastRunResults.Select(record => record.Value));
    }

    [Fact]
    public void The_game_goes_on_after_an_exception_in_a_story_scene()
    {
        StartGame();
        SceneDirector.Run(SceneEntryMode.Surrender, createFirstScene: () => throw new("boom"));
        world.Play(1);
        Assert.NotNull(world.Find<Corridor>());
        // The exception is recorded once, and the corridor still appears, so a broken story scene
        // does not block the way to the next battle.
        Assert.Contains("boom", Assert.Single(world.Errors));
    }

    [Theory]
    [InlineData(PortraitId.Knight, 38, "<size=160>2</size> Level bis zum Ende...")]
    [InlineData(PortraitId.Chris, 42, "<size=160>1</size> ")]
    public void Near_the_end_the_game_tells_how_many_levels_are_left(PortraitId portraitId, int level, string text)
    {
        StartGame("de");
        game.ProSv.PrevPort = portraitId;
        game.ProSv.PortNameLvl[(int)portraitId] = level;
        // The last level is 40 for Knight and 43 for Chris, so 38 leaves 2 and 42 leaves 1.
        // PrevPort decides whose level is counted.
        Assert.StartsWith(text, StageOutcomes.GetStepsToTheEnd());
    }

    [Theory]
    [InlineData("1.00:00:09", "1 Day 00:00:09")]
    [InlineData("23:59:59", "0 Day 23:59:59")]
    [InlineData("12.00:00:00", "12 Days 00:00:00")]
    public void Times_are_written_as_days_hours_minutes_and_seconds(string time, string text)
    {
        // The plural starts at 2 days, so 0 is written with "Day", and the days are never left
        // out.
        Assert.Equal(text, RunEnd.ChangeTimeSpanFormat(TimeSpan.Parse(time)));
    }

    /// <summary>If the game is closed during a scene, its fragments are already in the wallet.</summary>
    [Fact]
    public void A_repeated_story_scene_does_not_pay_again()
    {
        StartGame();
        game.StageRedFrag = 10;
        // The pending story repeats the same 10 fragments for the scene. Paying both would give
        // 20; instead both are set to 0 after one payment, so a repetition finds nothing left to
        // pay.
        game.PendingStory = new() { PrevPort = PortraitId.Chris, StageRedFrag = 10 };
        world.LoadScene(new ManorScene()).RedWallet.StartUp(showMultiplier: false);
        Assert.Equal((10, 0, 0), (game.MonSv.RedFrag, game.StageRedFrag, game.PendingStory?.StageRedFrag));
    }
}
