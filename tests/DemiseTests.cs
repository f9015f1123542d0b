/*
 * Plays defeats, endings and won runs through a GameSimulator and compares what they leave in the
 * game's saved data. The constructor opens the game once. WinAgainst then sets levels and states
 * and starts the scenes that follow a victory, and ReadStory lets them run for some seconds. A
 * test that closes the game calls OpenGame again on the same simulator, so that the second opening
 * has to go on from what was saved.
 */
namespace VellowMere;

/// <summary>The final defeat of portraits and the end of the game. Interrupted scenes play again, but count only once.</summary>
public sealed class DemiseTests : TestWithSaveFolder
{
    const PortraitState Standing = PortraitState.Standing, Fallen = PortraitState.Fallen, Awakened = PortraitState.Awakened;

    readonly GameSimulator player;

    public DemiseTests()
    {
        player = new(SaveFolder);
        OpenGame();
    }

    /// <summary>
    /// Also stands for closing and reopening: StartGame is simply called again on the same
    /// simulator. The fixed seed keeps both openings repeatable.
    /// </summary>
    void OpenGame()
    {
        player.StartGame(seed: 1);
        player.Advance(0.5);
    }

    /// <summary>
    /// Levels and states are those from before the win is counted. They are copied, so the game can
    /// change its own without touching the arrays of the test. EndTime is put five days ahead so
    /// that time is not up during the scenes.
    /// </summary>
    void WinAgainst(PortraitId portraitId, int[] levels, PortraitState[] states)
    {
        Game.ProSv.PortNameLvl = [.. levels];
        Game.ProSv.PortStat = [.. states];
        Game.ProSv.EndTime = Game.Tm.GetTimeAfter(TimeSpan.FromDays(5));
        SceneDirector.NextStage(portraitId);
        player.Advance(0.1);
    }

    /// <summary>
    /// Whatever the moment of closing, the states must end the same. Old becomes Fallen while
    /// another portrait still stands, but Awakened if both others have fallen before.
    /// </summary>
    [Theory]
    [InlineData(PortraitId.Chris, new[] { Standing, Standing, Standing }, 5, new[] { Fallen, Standing, Standing })]
    [InlineData(PortraitId.Chris, new[] { Standing, Standing, Standing }, 30, new[] { Fallen, Standing, Standing })]
    [InlineData(PortraitId.Old, new[] { Fallen, Standing, Standing }, 50, new[] { Fallen, Fallen, Standing })]
    [InlineData(PortraitId.Old, new[] { Fallen, Standing, Fallen }, 60, new[] { Fallen, Awakened, Fallen })]
    [InlineData(PortraitId.Old, new[] { Fallen, Standing, Fallen }, 300, new[] { Fallen, Awakened, Fallen })]
    public void The_final_defeat_of_a_portrait_counts_once_even_if_the_game_is_closed(PortraitId portraitId, PortraitState[] statesBefore, double secondsUntilClosed, PortraitState[] statesAfter)
    {
        int[] levels = [33, 30, 30];
        // The beaten portrait starts one level below the list, Chris at 32 or Old at 29, so that
        // this win is the one that brings the final defeat.
        levels[(int)portraitId]--;
        WinAgainst(portraitId, levels, statesBefore);
        player.ReadStory(secondsUntilClosed);
        OpenGame();
        player.ReadStory(300);
        Assert.NotNull(player.World.Find<Corridor>());
        Assert.Equal(statesAfter, Game.ProSv.PortStat);
        Assert.Null(Game.PendingStory);
        Assert.Empty(player.World.Errors);
    }

    /// <summary>Even if the last victory was over another portrait.</summary>
    [Fact]
    public void When_time_is_up_the_only_portrait_not_defeated_for_good_speaks()
    {
        Game.ProSv.PortStat = [Fallen, Standing, Fallen];
        Game.ProSv.PrevPort = PortraitId.Knight;
        SceneDirector.GameOver();
        player.Advance(0.1);
        var portraits = player.World.Find<TimeIsUpScene>()!.FindAll<PortraitFigure>();
        // The speaker is recognised as the one figure that does not move when speaking; Single
        // also fails if there are two or none.
        Assert.Equal(PortraitId.Old, portraits.Single(portrait => !portrait.MovesWhenSpeaking).PortraitId);
    }

    /// <summary>The lady has already been defeated for good, so her scene ends at once.</summary>
    [Fact]
    public void A_victory_is_rewarded_even_if_there_is_no_story_to_tell()
    {
        WinAgainst(PortraitId.Chris, [32, 10, 10], [Standing, Standing, Standing]);
        // Recorded by hand before the scene has played, so the story finds the defeat already
        // counted.
        StageOutcomes.RecordFall(PortraitId.Chris);
        Game.PendingStory!.RelicFound = true;
        player.ReadStory(300);
        Assert.Contains(Game.RelSv.Inven, relic => relic.Kind >= 0);
        Assert.Null(Game.PendingStory);
    }

    [Fact]
    public void The_final_defeat_of_a_portrait_counts_even_if_the_run_ends_during_its_scene()
    {
        WinAgainst(PortraitId.Old, [33, 29, 7], [Fallen, Standing, Standing]);
        player.ReadStory(5);
        SceneDirector.GameOver();
        player.Advance(0.1);
        // Old keeps the defeat of the interrupted scene, while the end of the run sets Chris back
        // from Fallen to Standing and from level 33 to 3.
        Assert.Equal([Standing, Fallen, Standing], Game.ProSv.PortStat);
        Assert.Equal(3, Game.GetLevel(PortraitId.Chris));
    }

    /// <summary>
    /// Closed after 3, 20 or 75 seconds, the ending is shown again on reopening; after 400 it is
    /// over. The totals must be equal in both cases.
    /// </summary>
    [Theory]
    [InlineData(3, true)]
    [InlineData(20, true)]
    [InlineData(75, true)]
    [InlineData(400, false)]
    public void A_won_run_counts_once_even_if_the_game_is_closed(double secondsUntilClosed, bool repeatsEnding)
    {
        WinAgainst(PortraitId.Knight, [33, 30, 39], [Fallen, Fallen, Awakened]);
        Game.StageRedFrag = 10;
        player.ReadStory(secondsUntilClosed);
        OpenGame();
        player.ReadStory(6);
        Assert.Equal(repeatsEnding, player.World.Find<SceneEnding>() != null);
        player.ReadStory(400);
        Assert.NotNull(player.World.Find<Corridor>());
        // Counted twice, the run would leave a higher Round or more BlueFrag than this.
        Assert.Equal((2, 1000, 1f), (Game.RecSv.Round, Game.MonSv.BlueFrag, Game.RecSv.RecordsStageComplete[0]));
        Assert.Equal(2, Game.RecSv.RecordsTime[0].TotalDays, 0.1);
        Assert.Equal([0, 0, 0], Game.ProSv.PortNameLvl);
        Assert.Equal(0, Game.ProSv.Demise);
        Assert.Empty(player.World.Errors);
    }

    [Fact]
    public void A_slower_run_does_not_change_the_best_time()
    {
        Game.RecSv.RecordsTime[0] = TimeSpan.FromDays(1);
        WinAgainst(PortraitId.Knight, [33, 30, 39], [Fallen, Fallen, Awakened]);
        RunEnd.WinRun();
        // The first entry keeps the better time of one day, and the two days of this run go into
        // the second.
        Assert.Equal([1, 2], Game.RecSv.RecordsTime.Select(time => Math.Round(time.TotalDays)));
    }

    [Fact]
    public void The_hall_looks_the_same_after_shrinking_and_growing_back()
    {
        var hall = player.World.LoadScene(new Hall { Position = Viewport.Centre });
        var lady = hall.Portraits[0];
        var memories = hall.Add(new MemoryEffect(hall.Wall, lady));
        (Vector2, Vector2, float)[] Hang() => [.. hall.Portraits.Select(portrait => (portrait.WorldPosition, portrait.WorldScale, portrait.WorldRotation))];
        var before = Hang();
        memories.AttachHallToWall();
        Assert.Equal(before, Hang());
        // Three rounds with exact comparison, because a small rounding error left by each
        // shrinking would add up.
        for (var times = 0; times < 3; times++)
        {
            memories.ShrinkHall(0.1f);
            player.World.Play(5);
            // Shrunk, another portrait lies exactly where the lady hung and has no size left, so
            // the hall shrinks into her place.
            Assert.Equal((before[0].Item1, default), (hall.Portraits[2].WorldPosition, hall.Portraits[2].WorldScale));
            memories.RestoreHall();
            player.World.Play(8);
            Assert.Equal(before, Hang());
        }
    }
}
