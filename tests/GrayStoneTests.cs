/*
 * Checks the countdown of big gray stones, which shoot at the hero when it runs out. Most tests
 * load a board of digits, play it without any input and read the stone's counter and the hero's
 * health; the clock face is tested alone, without a battle.
 */
namespace VellowMere;

public class GrayStoneTests
{
    [Fact]
    public void Big_gray_stones_count_down_and_shoot_in_the_players_turn()
    {
        var grid = AsciiBoard.LoadBattle("""
            11.....222
            11.....222
            .......222
            """);
        var (small, large) = (grid.Cells[0, 1]!, grid.Cells[7, 0]!);
        var seen = new List<string>();
        var health = grid.HeroHealth;
        // Notes the counters whenever they change, and stops as soon as the hero is hit.
        AsciiBoard.PlayUntil(() =>
        {
            var now = $"{small.GrayStoneTimer!.CounterText.Text} {large.GrayStoneTimer!.CounterText.Text}";
            if (seen.LastOrDefault() != now) seen.Add(now);
            return grid.HeroHealth < health;
        });
        // Before the countdown the counters are empty. The small stone starts at 2 and the large
        // one at 3; the small one shoots after 0 and begins again at 2, while the large one has 1
        // left.
        Assert.Equal([" ", "2 3", "1 2", "0 2", "2 1"], seen.Take(5));
        Assert.Equal(health - 18, grid.HeroHealth);
    }

    [Fact]
    public void The_old_watch_relic_delays_gray_stones_and_later_runs_strengthen_them()
    {
        var grid = AsciiBoard.LoadBattle("11\n11");
        Game.RelicForNxtPuz = new(RelicKind.OLD_WATCH) { EffectValues = [0, 3, 0] };
        Game.RecSv.Round = 2;
        var (stone, health) = (grid.Cells[0, 0]!, grid.HeroHealth);
        AsciiBoard.PlayUntil(() => stone.GrayStoneTimer!.CounterText.Text != "");
        // The usual 2 of a stone this size plus 3 from the relic's effect.
        Assert.Equal("5", stone.GrayStoneTimer!.CounterText.Text);
        AsciiBoard.PlayUntil(() => grid.HeroHealth < health);
        Assert.Equal(health - 23, grid.HeroHealth);             // 18 x 1.3
    }

    /// <summary>The clock's hand turns once between two shots. Before the shot, the clock lights up.</summary>
    [Fact]
    public void The_clock_on_a_gray_stone_shows_the_time_until_its_next_shot()
    {
        _ = new World();
        var dial = World.Current.Add(new GrayStoneTimer(2));
        var (alarm, hand) = ((Sprite)dial.Children[1], (Sprite)dial.Children[2]);
        // With four ticks in a round, each is worth 90 degrees: 3 left means 270. Both 4 and 0
        // point straight up, so the hand closes its circle there.
        foreach (var (left, turn) in ((int, float)[])[(4, 0), (3, 270), (2, 180), (1, 90), (0, 0), (4, 0)])
        {
            dial.ShowTicks(left, 4);
            World.Current.Play(0.5);
            Assert.Equal(turn, hand.WorldRotation, 0.01f);
            Assert.Equal(left == 1, alarm.Alpha > 0);
        }
    }

    [Fact]
    public void Gray_stones_pause_their_countdown_behind_a_gate_and_in_the_portraits_turn()
    {
        var grid = AsciiBoard.LoadBattle("11\n11");
        var stone = grid.Cells[0, 0]!;
        // The stone covers columns 0 and 1, so its left half is now outside the active part, which
        // is enough to hold it back.
        grid.ActiveMinX = 1;
        AsciiBoard.PlayUntil(() => World.Current.Time > 20);
        Assert.Equal("", stone.GrayStoneTimer!.CounterText.Text);
        grid.ActiveMinX = 0;
        AsciiBoard.PlayUntil(() => stone.GrayStoneTimer!.CounterText.Text == "2");
        grid.DroppingBlock.DisableUserKeyInputMode(InputLockMode.Normal);
        // The time counts from the start of the world, not from here. The counter must still show
        // 2 when it reaches 40.
        AsciiBoard.PlayUntil(() => World.Current.Time > 40);
        Assert.Equal("2", stone.GrayStoneTimer!.CounterText.Text);
    }
}
