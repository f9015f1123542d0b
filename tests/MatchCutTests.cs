namespace VellowMere;

/// <summary>The corridor is the hall in which the story has just been told, so nothing in the picture jumps between them.</summary>
public sealed class MatchCutTests : FolderTests
{
    /// <summary>Victories over all three; the last one was over the lady. None: the candles have just been lit.</summary>
    [Theory]
    [InlineData(0, 0, 0)]
    [InlineData(1, 0, 0)]
    [InlineData(10, 5, 4)]
    [InlineData(14, 5, 4)]
    [InlineData(21, 6, 5)]
    public void Nobody_puts_out_the_light_or_sees_the_paint_move(int lady, int old, int knight)
    {
        var player = new RunPlayer(folder);
        player.Open();
        player.Advance(0.5);
        if (lady > 0)
        {
            (Game.ProSv.PortNameLvl, Game.ProSv.EndTime) = ([lady - 1, old, knight], TimeLimit.InSevenDays);
            StageOutcomes.NextStage(PortraitId.Chris);
            player.Advance(0.1);
        }
        var face = "";
        for (var i = 0; i < 30_000 && player.World.Find<Corridor>() == null; i++)
        {
            face = player.World.ActiveScene.FindAll<PortraitFigure>().FirstOrDefault(p => p.Who == PortraitId.Chris)?.Picture ?? face;
            player.Advance(World.StepTime, i % 50 == 49 ? new(PressedKeys: [Key.Enter]) : default);
        }
        Assert.Empty(player.World.Errors);
        var corridor = player.World.Find<Corridor>()!;
        Assert.Equal(face, corridor.Portraits[0].Figure.Picture);
        Assert.DoesNotContain(corridor.FindAll<Cover>(), cover => cover.Alpha > 0.5f);
    }
}
