/*
 * Wins battles through a RunPlayer, closes the game at chosen seconds and checks what the save
 * then says of fates, levels, records and rewards. Beat writes the state before the win and
 * reports it to StageOutcomes, ReadOn lets the scenes run on, and Open starts the game again with
 * the same player. The hall's folding is tested on its own, without a win.
 */
namespace VellowMere;

/// <summary>Portraits fall, and the run reaches its ending: told as often as it takes, and counted once.</summary>
public sealed class FallTests : FolderTests
{
    const Fate Up = Fate.Stands, Down = Fate.Fallen, Risen = Fate.Risen;

    readonly RunPlayer player;

    public FallTests()
    {
        player = new(folder);
        Open();
    }

    /// <summary>
    /// Serves both as the first start and, in the middle of a test, as closing and reopening the
    /// game.
    /// </summary>
    void Open()
    {
        player.Open(seed: 1);
        player.Advance(0.5);
    }

    /// <summary>
    /// Takes the levels as they stand before the win, since NextStage adds the level itself: Chris
    /// at 32 reaches 33 and falls.
    /// </summary>
    void Beat(PortraitId who, int[] levels, Fate[] fallen)
    {
        (Game.ProSv.PortNameLvl, Game.ProSv.PortStat) = ([.. levels], [.. fallen]);
        // Five of the seven days are left, so a run won now has taken two days, which the record
        // tests rely on.
        Game.ProSv.EndTime = Game.Tm.In(TimeSpan.FromDays(5));
        StageOutcomes.NextStage(who);
        player.Advance(0.1);
    }

    /// <summary>Who falls, those that had fallen before, when the game is closed, and how it stands with all three then.</summary>
    [Theory]
    [InlineData(PortraitId.Chris, new[] { Up, Up, Up }, 5, new[] { Down, Up, Up })]
    [InlineData(PortraitId.Chris, new[] { Up, Up, Up }, 30, new[] { Down, Up, Up })]
    [InlineData(PortraitId.Old, new[] { Down, Up, Up }, 50, new[] { Down, Down, Up })]
    [InlineData(PortraitId.Old, new[] { Down, Up, Down }, 60, new[] { Down, Risen, Down })]
    [InlineData(PortraitId.Old, new[] { Down, Up, Down }, 300, new[] { Down, Risen, Down })]
    public void A_portrait_falls_once_whenever_the_game_is_closed(PortraitId who, Fate[] before, double seconds, Fate[] after)
    {
        // The winner's level is set one short of its fall, so Old goes in at 29 and the win makes
        // it 30.
        int[] levels = [33, 30, 30];
        levels[(int)who]--;
        Beat(who, levels, before);
        player.ReadOn(seconds);
        Open();
        // Long enough for whatever is told again to end in the corridor; a fall counted twice
        // would show in the fates.
        player.ReadOn(300);
        Assert.NotNull(player.World.Find<Corridor>());
        Assert.Equal(after, Game.ProSv.PortStat);
        Assert.Null(Game.DueStory);
        Assert.Empty(player.World.Errors);
    }

    /// <summary>The lady has fallen already, so there is nothing to tell.</summary>
    [Fact]
    public void What_a_scene_does_not_give_of_a_victory_the_hall_gives_after_it()
    {
        Beat(PortraitId.Chris, [32, 10, 10], [Up, Up, Up]);
        // Counts the fall ahead of the story, which leaves only the relic for the hall to give.
        Demise.Count(PortraitId.Chris);
        Game.DueStory!.RelicFound = true;
        player.ReadOn(300);
        Assert.Contains(Game.RelSv.Inven, relic => relic.Kind >= 0);
        Assert.Null(Game.DueStory);
    }

    [Fact]
    public void Whoever_falls_as_time_runs_out_has_fallen()
    {
        Beat(PortraitId.Old, [33, 29, 7], [Down, Up, Up]);
        player.ReadOn(5);
        StageOutcomes.GameOver();
        player.Advance(0.1);
        // Old's fall is kept although the run ended during its story, while Chris stands again,
        // back at level 3.
        Assert.Equal([Up, Down, Up], Game.ProSv.PortStat);
        Assert.Equal(3, Game.SavedLevel(PortraitId.Chris));
    }

    /// <summary>When the game is closed, and whether it tells the ending again then.</summary>
    [Theory]
    [InlineData(3, true)]
    [InlineData(20, true)]
    [InlineData(75, true)]
    [InlineData(400, false)]
    public void A_run_is_won_once_whenever_the_game_is_closed(double seconds, bool again)
    {
        // The Knight's 39 becomes 40 and completes the run.
        Beat(PortraitId.Knight, [33, 30, 39], [Down, Down, Risen]);
        Game.StageRedFrag = 10;
        player.ReadOn(seconds);
        Open();
        player.ReadOn(6);
        Assert.Equal(again, player.World.Find<SceneEnding>() != null);
        player.ReadOn(400);
        Assert.NotNull(player.World.Find<Corridor>());
        // Checked after a possible second telling: booking the win again would show in the round
        // or in the 1000 fragments, the pay for a complete run.
        Assert.Equal((2, 1000, 1f), (Game.RecSv.Round, Game.MonSv.BlueFrag, Game.RecSv.RecordsStageComplete[0]));
        // Seven days less the five left; the tolerance of 0.1 day covers the time played since.
        Assert.Equal(2, Game.RecSv.RecordsTime[0].TotalDays, 0.1);
        Assert.Equal([0, 0, 0], Game.ProSv.PortNameLvl);
        Assert.Equal(0, Game.ProSv.Demise);
        Assert.Empty(player.World.Errors);
    }

    [Fact]
    public void A_slower_run_leaves_the_best_time_alone()
    {
        Game.RecSv.RecordsTime[0] = TimeSpan.FromDays(1);
        Beat(PortraitId.Knight, [33, 30, 39], [Down, Down, Risen]);
        RunEnd.WinRun();
        // The new run of two days lands behind the record of one day; rounding drops the moments
        // played.
        Assert.Equal([1, 2], Game.RecSv.RecordsTime.Select(time => Math.Round(time.TotalDays)));
    }

    [Fact]
    public void The_hall_folds_into_a_portrait_and_comes_back_as_it_was()
    {
        var hall = player.World.LoadScene(new Hall { Position = Viewport.Centre });
        var lady = hall.Portraits[0];
        var memories = hall.Add(new Memories(hall.Wall, lady));
        (Vector3, Vector2, float)[] Hang() => [.. hall.Portraits.Select(portrait => (portrait.WorldPosition, portrait.WorldScale, portrait.WorldRotation))];
        var before = Hang();
        memories.HangOnWall();
        Assert.Equal(before, Hang());
        // Repeated so that a small drift in folding and unfolding would add up and break the exact
        // comparison.
        for (var times = 0; times < 3; times++)
        {
            memories.FoldHall(0.1f);
            player.World.Play(5);
            // Folded, the third portrait lies where the first one hangs, shrunk to a scale of
            // zero.
            Assert.Equal((before[0].Item1, default), (hall.Portraits[2].WorldPosition, hall.Portraits[2].WorldScale));
            memories.UnfoldHall();
            player.World.Play(8);
            Assert.Equal(before, Hang());
        }
    }
}
