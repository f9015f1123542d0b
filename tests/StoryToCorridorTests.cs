namespace VellowMere;

/// <summary>The story and the corridor show the same hall, so nothing may jump between them.</summary>
public sealed class StoryToCorridorTests : TestWithSaveFolder
{
    /// <summary>The last victory was over the lady. At level 0 the game has just begun.</summary>
    [Theory]
    [InlineData(0, 0, 0)]
    [InlineData(1, 0, 0)]
    [InlineData(10, 5, 4)]
    [InlineData(14, 5, 4)]
    [InlineData(21, 6, 5)]
    public void The_corridor_begins_with_the_last_picture_of_the_story(int ladyLevel, int oldManLevel, int knightLevel)
    {
        var player = new GameSimulator(SaveFolder);
        player.StartGame();
        player.Advance(0.5);
        if (ladyLevel > 0)
        {
            Game.ProSv.PortNameLvl = [ladyLevel - 1, oldManLevel, knightLevel];
            Game.ProSv.EndTime = RunClock.NewEndTime;
            SceneDirector.NextStage(PortraitId.Chris);
            player.Advance(0.1);
        }
        var face = "";
        for (var i = 0; i < 30_000 && player.World.Find<Corridor>() == null; i++)
        {
            face = player.World.ActiveScene.FindAll<PortraitFigure>().FirstOrDefault(p => p.PortraitId == PortraitId.Chris)?.Picture ?? face;
            player.Advance(World.StepTime, i % 50 == 49 ? new(PressedKeys: [Key.Enter]) : default);
        }
        Assert.Empty(player.World.Errors);
        var corridor = player.World.Find<Corridor>()!;
        Assert.Equal(face, corridor.Portraits[0].Figure.Picture);
        Assert.DoesNotContain(corridor.FindAll<ScreenCover>(), cover => cover.Alpha > 0.5f);
    }
}
