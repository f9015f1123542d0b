/*
 * Checks that closing the game between a victory, a defeat or the end of a run and the next choice
 * of a portrait neither loses nor repeats a reward. The tests prepare a saved state, trigger an
 * outcome, let the simulated player read the story for some seconds, and then start the game again
 * on the same save folder. PlayWithInterruptions does this for the table of victories and returns
 * the saved files as text, so that an interrupted run can be compared with an uninterrupted one.
 * The other tests compare levels, fragments and relics with fixed numbers. The save folder is the
 * only link between two starts, so whatever a test changes by hand must be saved before the next
 * start.
 */
using System.Text.RegularExpressions;

namespace VellowMere;

/// <summary>The game can be closed at any moment, without losing progress or skipping a scene.</summary>
public sealed partial class GameClosedTests : TestWithSaveFolder
{
    /// <summary>Situations after a victory. Fallen portraits have been defeated for good.</summary>
    static readonly (int LadyLevel, int OldManLevel, int KnightLevel, PortraitId BeatenPortrait, int FallenPortraits)[] victories =
    [
        (1, 0, 0, PortraitId.Chris, 0), (2, 0, 0, PortraitId.Chris, 0), (3, 0, 0, PortraitId.Chris, 0), (4, 0, 0, PortraitId.Chris, 0),
        (4, 1, 1, PortraitId.Old, 0), (5, 2, 1, PortraitId.Chris, 0), (5, 2, 3, PortraitId.Knight, 0), (13, 4, 4, PortraitId.Chris, 0),
        (13, 10, 5, PortraitId.Old, 0), (20, 30, 25, PortraitId.Old, 0), (33, 30, 25, PortraitId.Chris, 1), (33, 30, 30, PortraitId.Knight, 2),
        (33, 30, 31, PortraitId.Knight, 3), (33, 35, 30, PortraitId.Old, 3), (42, 30, 30, PortraitId.Chris, 3),
    ];

    /// <summary>
    /// The tests get positions in the table instead of its rows, because the position also serves
    /// as the seed of the game and of the closing times.
    /// </summary>
    public static TheoryData<int> VictoryIndexes => [.. Enumerable.Range(0, victories.Length)];

    /// <summary>Wins a battle, and restarts the game after each of these times in seconds. Returns the saved files without random values and times.</summary>
    string PlayWithInterruptions(int victoryIndex, double[] closingTimes, out double duration)
    {
        var (lady, old, knight, who, fallen) = victories[victoryIndex];
        // One test calls this method several times with the same folder, so without the deletion a
        // run would begin with the progress of the run before it.
        foreach (var file in Directory.GetFiles(SaveFolder)) File.Delete(file);
        var player = new GameSimulator(SaveFolder);
        player.StartGame(victoryIndex);
        player.Advance(0.5);
        var game = player.Game;
        game.ProSv.PortNameLvl = [lady, old, knight];
        game.ProSv.EndTime = RunClock.NewEndTime;
        // The table holds the levels after the victory, so the beaten portrait starts one lower
        // and NextStage raises it again. For (5, 2, 1, Chris), the battle is won at 4, 2, 1.
        game.ProSv.PortNameLvl[(int)who]--;
        // Of the numbers of fallen portraits, only 3 is read here. In other rows the loop finds
        // the fallen ones by their level: with (33, 30, 25, Chris, 1), Old has reached 30 and
        // falls, Knight with 25 does not, and the beaten portrait is left out.
        if (fallen == 3) Previews.DefeatAllPortraits(who);
        else foreach (var other in Enum.GetValues<PortraitId>().Where(p => p != who && game.GetLevelAfterOpening(p) >= 30)) StageOutcomes.RecordFall(other);
        if (game.TotalLevel > 10) (game.RelSv.StartInven, game.RelSv.Inven[0]) = (true, new(RelicKind.OLD_WATCH) { Cracks = 1, Level = 1 });
        game.StageRedFrag = 10;
        game.SaveLocalGameData(SaveSection.ALL);
        SceneDirector.NextStage(who);
        // The first stretch follows the victory directly, without a restart. Its result is the
        // length of the story when the time limit is long enough, and the caller picks the closing
        // times from it.
        duration = player.ReadStory(closingTimes[0]);
        foreach (var after in closingTimes[1..])
        {
            Assert.Empty(player.World.Errors);
            // The same seed as at the first start, so that differences in the result come from the
            // interruption and not from other random numbers.
            player.StartGame(victoryIndex);
            player.ReadStory(after);
        }
        Assert.True(player.CanChoosePortrait);
        // An interrupted run is started once more after the story, so the comparison also covers
        // what has reached the files by then.
        if (closingTimes.Length > 1) player.StartGame();
        player.Advance(0.5);
        Assert.Empty(player.World.Errors);
        // Taken from the player again, because the variable still holds the manager from before
        // the restarts.
        game = player.Game;
        // found relics are random: only their number and cracks are compared
        game.RelSv.Inven = [.. game.RelSv.Inven.Select(relic => relic.Kind < 0 ? new BagRelic() : new(default) { Cracks = relic.Cracks })];
        game.DaiSv = new();                                     // depends on when the game was last started
        game.SaveLocalGameData(SaveSection.ALL);
        // Sorting by name makes the text independent of the order in which the folder is listed.
        // Of a time such as T14:05:33.12 only T14: stays, so dates and hours are still compared.
        return string.Join('\n', Directory.GetFiles(SaveFolder).Order().Select(file =>
            $"{Path.GetFileName(file)} {MinutesAndSeconds().Replace(File.ReadAllText(file), "")}"));
    }

    /// <summary>A second start must not count the battle again. After a revive, a victory only counts once the player has watched the magic lantern show.</summary>
    [Theory]
    [InlineData(true, 0, 6, 10)]
    [InlineData(true, 5, 6, 10)]
    [InlineData(false, 0, 5, 5)]
    [InlineData(false, 5, 5, 5)]
    [InlineData(true, 5, 5, 0, true)]
    public void A_decided_battle_counts_even_if_the_game_is_closed_at_once(bool isWon, double secondsUntilClosed, int expectedLevel, int expectedFragments, bool wasRevived = false)
    {
        var battle = new Battle(PortraitId.Old, level: 5, saveFolder: SaveFolder).WaitForPlayerTurn();
        if (wasRevived)
        {
            battle.DefeatHero();
            battle.AnswerQuestion(1);
            battle.WaitForPlayerTurn();
        }
        // Saved before the fragments are earned, so they can only get into the files through the
        // saving that the outcome itself causes.
        Game.SaveLocalGameData(SaveSection.ALL);
        Game.StageRedFrag = 6;
        if (isWon) battle.DefeatPortrait();
        else battle.Grid.Referee.BoardFull();
        battle.Grid.RedFrag.AddRedFrag(4);                      // a chain reaction outlasts the battle
        battle.Wait(secondsUntilClosed);
        // The battle's grid must still exist, or the test would miss the moment between the
        // decision and the change of scene.
        Assert.True(battle.Grid.IsAlive);
        for (var i = 0; i < 2; i++)
        {
            var player = new GameSimulator(SaveFolder);
            player.StartGame();
            player.Advance(0.5);
            // Fragments may be in the wallet already or still wait in the pending story, so both
            // are added. A victory brings 6 + 4 = 10, a defeat half of that, 5.
            Assert.Equal((expectedLevel, expectedFragments), (Game.GetLevel(PortraitId.Old), Game.MonSv.RedFrag + (Game.PendingStory?.StageRedFrag ?? 0)));
            Assert.Empty(player.World.Errors);
        }
    }

    /// <summary>The part of saved times that depends on how long the player took.</summary>
    [GeneratedRegex(@"(?<=T\d\d:)\d\d:\d\d[.\d]*")]
    private static partial Regex MinutesAndSeconds();

    [Theory, MemberData(nameof(VictoryIndexes))]
    public void Closing_the_game_after_a_victory_loses_nothing(int victoryIndex)
    {
        // A limit in seconds, meant to outlast the whole story.
        const double everything = 600;
        var dice = new Random(victoryIndex);
        var won = PlayWithInterruptions(victoryIndex, [everything], out var length);
        for (var i = 0; i < 3; i++)
        {
            // Rounds 0 and 2 close the game once, round 1 closes it twice, and the last stretch
            // plays the rest. A second time counts from the restart, so it can lie beyond the end
            // of the story.
            double[] closed = [length * dice.NextDouble(), .. i % 2 == 0 ? (double[])[] : [length * dice.NextDouble()], everything];
            var other = PlayWithInterruptions(victoryIndex, closed, out _);
            Assert.True(won == other, $"closed after {string.Join(", ", closed[..^1])} seconds:\n{won}\n\n{other}");
        }
    }

    /// <summary>A relic cracks, another one is found, and a magic lantern show doubles the fragments.</summary>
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
    public void A_victory_is_rewarded_once_even_if_the_game_is_closed(double secondsUntilClosed)
    {
        var player = new GameSimulator(SaveFolder);
        player.StartGame(seed: 1);
        player.Advance(0.5);
        Game.ProSv.PortNameLvl = [7, 1, 1];
        Game.ProSv.EndTime = RunClock.NewEndTime;
        Game.RecSv.RecordsStageComplete[0] = 0.5f;
        Game.StageRedFrag = 10;
        Game.RelSv.Inven[0] = new(RelicKind.LUCKY_COIN) { Level = 1 };
        // The relic has to be the one chosen for the battle, not just one in the bag, since the
        // test expects the victory to crack it.
        Game.RelicForNxtPuz = Relics.InvenRelicData[0];
        Game.SaveLocalGameData(SaveSection.RELIC);
        SceneDirector.NextStage(PortraitId.Old);
        player.Advance(0.1);
        player.ReadStory(secondsUntilClosed);
        Assert.Empty(player.World.Errors);
        player.StartGame(seed: 1);
        player.ReadStory();
        Assert.True(player.CanChoosePortrait);
        // The 10 fragments are doubled once to 20, the coin has one crack, and the bag holds the
        // coin and the relic that was found.
        Assert.Equal((20, 1, 2), (Game.MonSv.RedFrag, Game.RelSv.Inven[0].Cracks, Game.RelSv.Inven.Count(relic => relic.Kind >= 0)));
        Assert.Equal("D_______ _.\n______", Game.ProSv.PortName[1]);
        Assert.Null(Game.PendingStory);
        Assert.Empty(player.World.Errors);
    }

    /// <summary>The game is closed twice: during the last animations of the battle, and before the relic is shown.</summary>
    [Fact]
    public void A_relic_found_after_a_defeat_is_not_lost()
    {
        var player = new GameSimulator(SaveFolder);
        player.StartGame(seed: 1);
        player.ReadStory();
        Game.ProSv.PortNameLvl = [12, 10, 10];
        Game.ProSv.EndTime = Game.Tm.GetTimeAfter(TimeSpan.FromDays(5));
        // Writes the result of a lost battle without playing one, so the next start goes straight
        // to the story after it.
        StageOutcomes.SaveOutcome(SceneEntryMode.Retry);
        player.StartGame(seed: 1);
        player.Advance(0.5);
        // Set by hand instead of relying on chance, and saved before the relic is shown, so only
        // the file can tell the next start about it.
        Game.StorySv!.RelicFound = true;
        Game.SaveLocalGameData(SaveSection.ALL);
        player.StartGame(seed: 1);
        player.ReadStory();
        Assert.Single(Game.RelSv.Inven, relic => relic.Kind >= 0);
        Assert.Null(Game.StorySv);
    }

    /// <summary>The seconds count from the end of the run.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(20)]
    [InlineData(600)]
    public void Lost_progress_can_be_bought_back_even_if_the_game_was_closed(double secondsUntilClosed)
    {
        var player = new GameSimulator(SaveFolder);
        player.StartGame(seed: 1);
        player.ReadStory();
        Game.ProSv.PortNameLvl = [23, 17, 14];
        Game.ProSv.EndTime = Game.Tm.GetTimeAfter(TimeSpan.FromSeconds(60));
        Game.MonSv.BlueFrag = 2000;
        Game.SaveLocalGameData(SaveSection.ALL);
        player.StartGame(seed: 1);
        player.ReadStory();
        // Waits for the end of the run, which is 60 seconds away, but gives up after 1000 steps of
        // 0.1 seconds. The assertion below then fails instead of the test hanging.
        for (var i = 0; i < 1000 && player.World.Find<TimeIsUpScene>() == null; i++) player.Advance(0.1);
        Assert.NotNull(player.World.Find<TimeIsUpScene>());
        player.ReadStory(secondsUntilClosed);
        player.StartGame(seed: 1);
        player.ReadStory();
        // The levels are back, and 2000 blue fragments have become 1524. By the reckoning in
        // GameFlowTests, 54 of 103 levels bring 524, which leaves 1000 as the price, paid once.
        // After 600 seconds the restart also shows that nothing is charged again.
        Assert.Equal((23, 17, 14, 1524), (Game.ProSv.PortNameLvl[0], Game.ProSv.PortNameLvl[1], Game.ProSv.PortNameLvl[2], Game.MonSv.BlueFrag));
        Assert.Null(Game.StorySv);
        Assert.Empty(player.World.Errors);
    }
}
