namespace VellowMere;

/// Portraits fall, and the run reaches its ending: told as often as it takes, and counted once.
public sealed class FallTests : FolderTests
{
    readonly RunPlayer player;

    public FallTests()
    {
        player = new(folder);
        Open();
    }

    void Open()
    {
        player.Open(seed: 1);
        player.Advance(0.5);
    }

    void Beat(PortraitId who, int[] levels, int[] fallen)
    {
        (Game.ProSv.PortNameLvl, Game.ProSv.PortStat, Game.ProSv.Demise) = ([.. levels], [.. fallen], fallen.Count(stat => stat > 0));
        Game.ProSv.EndTime = Game.Tm.In(TimeSpan.FromDays(5));
        StageOutcomes.NextStage(who);
        player.Advance(0.1);
    }

    /// Who falls, those that had fallen before, when the game is closed, and how it stands with all three then.
    [Theory]
    [InlineData(PortraitId.Chris, new[] { 0, 0, 0 }, 5, new[] { 1, 0, 0 })]
    [InlineData(PortraitId.Chris, new[] { 0, 0, 0 }, 30, new[] { 1, 0, 0 })]
    [InlineData(PortraitId.Old, new[] { 1, 0, 0 }, 50, new[] { 1, 1, 0 })]
    [InlineData(PortraitId.Old, new[] { 1, 0, 1 }, 60, new[] { 1, 2, 1 })]
    [InlineData(PortraitId.Old, new[] { 1, 0, 1 }, 300, new[] { 1, 2, 1 })]
    public void A_portrait_falls_once_whenever_the_game_is_closed(PortraitId who, int[] before, double seconds, int[] after)
    {
        int[] levels = [33, 30, 30];
        levels[(int)who]--;
        Beat(who, levels, before);
        player.ReadOn(seconds);
        Open();
        player.ReadOn(300);
        Assert.NotNull(player.World.Find<Corridor>());
        Assert.Equal(after, Game.ProSv.PortStat);
        Assert.Equal(after.Count(stat => stat > 0), Game.ProSv.Demise);
        Assert.Null(Game.DueStory);
        Assert.Empty(player.World.Errors);
    }

    /// The lady has fallen already, so there is nothing to tell.
    [Fact]
    public void What_a_scene_does_not_give_of_a_victory_the_hall_gives_after_it()
    {
        Beat(PortraitId.Chris, [32, 10, 10], [0, 0, 0]);
        Demise.Count(PortraitId.Chris);
        Game.DueStory!.RelicFound = true;
        player.ReadOn(300);
        Assert.Contains(Game.RelSv.Inven, slot => slot[0] >= 0);
        Assert.Null(Game.DueStory);
    }

    [Fact]
    public void Whoever_falls_as_time_runs_out_has_fallen()
    {
        Beat(PortraitId.Old, [33, 29, 7], [1, 0, 0]);
        player.ReadOn(5);
        StageOutcomes.GameOver();
        player.Advance(0.1);
        Assert.Equal([0, 1, 0], Game.ProSv.PortStat);
        Assert.Equal((1, 3), (Game.ProSv.Demise, Game.SavedLevel(PortraitId.Chris)));
    }

    /// When the game is closed, and whether it tells the ending again then.
    [Theory]
    [InlineData(3, true)]
    [InlineData(20, true)]
    [InlineData(75, true)]
    [InlineData(400, false)]
    public void A_run_is_won_once_whenever_the_game_is_closed(double seconds, bool again)
    {
        Beat(PortraitId.Knight, [33, 30, 39], [1, 1, 2]);
        Game.StageRedFrag = 10;
        player.ReadOn(seconds);
        Open();
        player.ReadOn(6);
        Assert.Equal(again, player.World.Find<Ending>() != null);
        player.ReadOn(400);
        Assert.NotNull(player.World.Find<Corridor>());
        Assert.Equal((2, 1000, 1f), (Game.RecSv.Round, Game.MonSv.BlueFrag, Game.RecSv.RecordsStageComplete[0]));
        Assert.Equal(2, Game.RecSv.RecordsTime[0].TotalDays, 0.1);
        Assert.Equal([0, 0, 0], Game.ProSv.PortNameLvl);
        Assert.Equal((0, 0), (Game.ProSv.Demise, Game.ProSv.PortStat.Sum()));
        Assert.Empty(player.World.Errors);
    }

    [Fact]
    public void A_slower_run_leaves_the_best_time_alone()
    {
        Game.RecSv.RecordsTime[0] = TimeSpan.FromDays(1);
        Beat(PortraitId.Knight, [33, 30, 39], [1, 1, 2]);
        RunEnd.WinRun();
        Assert.Equal([1, 2], Game.RecSv.RecordsTime.Select(time => Math.Round(time.TotalDays)));
    }

    [Fact]
    public void The_hall_folds_into_a_portrait_and_comes_back_as_it_was()
    {
        var hall = player.World.Load(new Hall { Place = Picture.Middle });
        var lady = hall.Portraits[0];
        var memories = hall.Add(new Memories(hall.Wall, lady));
        (Vector3, Vector2, float)[] Hang() => [.. hall.Portraits.Select(portrait => (portrait.WorldPlace, portrait.WorldScale, portrait.WorldTurn))];
        var before = Hang();
        memories.HangOnWall();
        Assert.Equal(before, Hang());
        for (var times = 0; times < 3; times++)
        {
            memories.FoldHall(0.1f);
            player.World.Play(5);
            Assert.Equal((before[0].Item1, default), (hall.Portraits[2].WorldPlace, hall.Portraits[2].WorldScale));
            memories.UnfoldHall();
            player.World.Play(8);
            Assert.Equal(before, Hang());
        }
    }
}
