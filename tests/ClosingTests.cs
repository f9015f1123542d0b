using System.Text.RegularExpressions;

namespace VellowMere;

/// <summary>Nothing that was won is lost, and no scene is skipped, wherever the window is closed.</summary>
public sealed partial class ClosingTests : FolderTests
{
    /// <summary>Victories over lady, old man and knight with the one that has just been won, against whom, and who has fallen before.</summary>
    static readonly (int Lady, int Old, int Knight, PortraitId Who, int Fallen)[] victories =
    [
        (1, 0, 0, PortraitId.Chris, 0), (2, 0, 0, PortraitId.Chris, 0), (3, 0, 0, PortraitId.Chris, 0), (4, 0, 0, PortraitId.Chris, 0),
        (4, 1, 1, PortraitId.Old, 0), (5, 2, 1, PortraitId.Chris, 0), (5, 2, 3, PortraitId.Knight, 0), (13, 4, 4, PortraitId.Chris, 0),
        (13, 10, 5, PortraitId.Old, 0), (20, 30, 25, PortraitId.Old, 0), (33, 30, 25, PortraitId.Chris, 1), (33, 30, 30, PortraitId.Knight, 2),
        (33, 30, 31, PortraitId.Knight, 3), (33, 35, 30, PortraitId.Old, 3), (42, 30, 30, PortraitId.Chris, 3),
    ];

    public static TheoryData<int> Cases => [.. Enumerable.Range(0, victories.Length)];

    /// <summary>Wins and reads on, closes the game after these times, and comes back until he stands in the corridor. What has he got then?</summary>
    string Play(int victory, double[] closed, out double took)
    {
        var (lady, old, knight, who, fallen) = victories[victory];
        foreach (var file in Directory.GetFiles(folder)) File.Delete(file);
        var player = new RunPlayer(folder);
        player.Open(victory);
        player.Advance(0.5);
        var game = player.Game;
        (game.ProSv.PortNameLvl, game.ProSv.EndTime) = ([lady, old, knight], TimeLimit.InSevenDays);
        game.ProSv.PortNameLvl[(int)who]--;
        if (fallen == 3) Shows.AllFall(who);
        else foreach (var other in Enum.GetValues<PortraitId>().Where(p => p != who && game.StageLevel(p) >= 30)) Demise.Count(other);
        if (game.TotalLevel > 10) (game.RelSv.StartInven, game.RelSv.Inven[0]) = (true, new(RelicKind.OLD_WATCH) { Cracks = 1, Level = 1 });
        game.StageRedFrag = 10;
        game.SaveLocalGameData(SaveSection.ALL);
        StageOutcomes.NextStage(who);
        took = player.ReadOn(closed[0]);
        foreach (var after in closed[1..])
        {
            Assert.Empty(player.World.Errors);
            player.Open(victory);
            player.ReadOn(after);
        }
        Assert.True(player.IsInCorridor);
        if (closed.Length > 1) player.Open();
        player.Advance(0.5);
        Assert.Empty(player.World.Errors);
        game = player.Game;
        game.RelSv.Inven = [.. game.RelSv.Inven.Select(relic => relic.Kind < 0 ? new BagRelic() : new(default) { Cracks = relic.Cracks })];          // what he finds is thrown when he opens its box
        game.DaiSv = new();                                     // who closes the game comes back to it
        game.SaveLocalGameData(SaveSection.ALL);
        return string.Join('\n', Directory.GetFiles(folder).Order().Select(file => $"{Path.GetFileName(file)} {Seconds().Replace(File.ReadAllText(file), "")}"));
    }

    /// <summary>The machine fails so many seconds after the last blow, and the player comes back twice.</summary>
    [Theory]
    [InlineData(true, 0, 6, 10)]
    [InlineData(true, 5, 6, 10)]
    [InlineData(false, 0, 5, 5)]
    [InlineData(false, 5, 5, 5)]
    [InlineData(true, 5, 5, 0, true)]
    public void A_battle_counts_from_the_moment_in_which_it_is_decided(bool wins, double seconds, int level, int fragments, bool owesAShow = false)
    {
        var battle = new Battle(PortraitId.Old, level: 5, folder: folder).UntilMyTurn();
        if (owesAShow)
        {
            battle.HeroFalls();
            battle.Answer(1);
            battle.UntilMyTurn();
        }
        Game.SaveLocalGameData(SaveSection.ALL);
        Game.StageRedFrag = 10;
        if (wins) battle.PortraitFalls();
        else battle.Grid.Referee.BoardFull();
        battle.Wait(seconds);
        Assert.True(battle.Grid.IsAlive);
        for (var i = 0; i < 2; i++)
        {
            var player = new RunPlayer(folder);
            player.Open();
            player.Advance(0.5);
            Assert.Equal((level, fragments), (Game.SavedLevel(PortraitId.Old), Game.MonSv.RedFrag + (Game.DueStory?.StageRedFrag ?? 0)));
            Assert.Empty(player.World.Errors);
        }
    }

    /// <summary>Of the clock.</summary>
    [GeneratedRegex(@"(?<=T\d\d:)\d\d:\d\d[.\d]*")]
    private static partial Regex Seconds();

    [Theory, MemberData(nameof(Cases))]
    public void Nothing_that_was_won_is_lost(int victory)
    {
        const double everything = 600;
        var dice = new Random(victory);
        var won = Play(victory, [everything], out var length);
        for (var i = 0; i < 3; i++)
        {
            double[] closed = [length * dice.NextDouble(), .. i % 2 == 0 ? (double[])[] : [length * dice.NextDouble()], everything];
            Assert.True(won == Play(victory, closed, out _), $"closed after {string.Join(", ", closed[..^1])} seconds:\n{won}\n\n{Play(victory, closed, out _)}");
        }
    }

    /// <summary>He has one relic, which cracks, and finds another one. He says yes to everything, so he also watches the lantern's show.</summary>
    [Theory]
    [InlineData(2)]
    [InlineData(9)]
    [InlineData(14)]
    [InlineData(20)]
    [InlineData(22)]
    [InlineData(24)]
    [InlineData(26)]
    [InlineData(30)]
    [InlineData(200)]
    public void What_a_victory_brings_is_given_once(double seconds)
    {
        var player = new RunPlayer(folder);
        player.Open(seed: 1);
        player.Advance(0.5);
        (Game.ProSv.PortNameLvl, Game.ProSv.EndTime) = ([7, 1, 1], TimeLimit.InSevenDays);
        Game.RecSv.RecordsStageComplete[0] = 0.5f;
        Game.StageRedFrag = 10;
        Game.RelSv.Inven[0] = new(RelicKind.LUCKY_COIN) { Level = 1 };
        Game.RelicForNxtPuz = Relics.InvenRelicData[0];
        Game.SaveLocalGameData(SaveSection.RELIC);
        StageOutcomes.NextStage(PortraitId.Old);
        player.Advance(0.1);
        player.ReadOn(seconds);
        Assert.Empty(player.World.Errors);
        player.Open(seed: 1);
        player.ReadOn();
        Assert.True(player.IsInCorridor);
        Assert.Equal((20, 1, 2), (Game.MonSv.RedFrag, Game.RelSv.Inven[0].Cracks, Game.RelSv.Inven.Count(relic => relic.Kind >= 0)));
        Assert.Equal("D_______ _.\n______", Game.ProSv.PortName[1]);
        Assert.Null(Game.DueStory);
        Assert.Empty(player.World.Errors);
    }
    /// <summary>He is closed out so many seconds after the last one of the run, or not at all; in the end he buys back what was taken.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(20)]
    [InlineData(600)]
    public void The_end_of_a_run_can_be_bought_back_whenever_it_was_cut_off(double seconds)
    {
        var player = new RunPlayer(folder);
        player.Open(seed: 1);
        player.ReadOn();
        (Game.ProSv.PortNameLvl, Game.ProSv.EndTime, Game.MonSv.BlueFrag) = ([23, 17, 14], Game.Tm.In(TimeSpan.FromSeconds(60)), 2000);
        Game.SaveLocalGameData(SaveSection.ALL);
        player.Open(seed: 1);
        player.ReadOn();
        for (var i = 0; i < 1000 && player.World.Find<TimeIsUp>() == null; i++) player.Advance(0.1);
        Assert.NotNull(player.World.Find<TimeIsUp>());
        player.ReadOn(seconds);
        player.Open(seed: 1);
        player.ReadOn();
        Assert.Equal((23, 17, 14, 1524), (Game.ProSv.PortNameLvl[0], Game.ProSv.PortNameLvl[1], Game.ProSv.PortNameLvl[2], Game.MonSv.BlueFrag));
        Assert.Null(Game.DueSv);
        Assert.Empty(player.World.Errors);
    }
}
