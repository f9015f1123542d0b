namespace VellowMere;

public class GrayStoneTests
{
    [Fact]
    public void Stones_count_down_and_shoot_while_the_player_is_at_play()
    {
        var grid = DrawnBoard.Battle("""
            11.....222
            11.....222
            .......222
            """);
        var (small, large) = (grid.Cells[0, 1]!, grid.Cells[7, 0]!);
        var seen = new List<string>();
        var health = grid.HeroHealth;
        DrawnBoard.Until(() =>
        {
            var now = $"{small.GrayStoneTimer!.CounterText.Text} {large.GrayStoneTimer!.CounterText.Text}";
            if (seen.LastOrDefault() != now) seen.Add(now);
            return grid.HeroHealth < health;
        });
        Assert.Equal([" ", "2 3", "1 2", "0 2", "2 1"], seen.Take(5));
        Assert.Equal(health - 18, grid.HeroHealth);
    }

    [Fact]
    public void An_old_watch_slows_them_and_in_later_runs_they_hit_harder()
    {
        var grid = DrawnBoard.Battle("11\n11");
        (Game.RelicForNxtPuz, Game.RecSv.Round) = (new(RelicKind.OLD_WATCH) { EffectValues = [0, 3, 0] }, 2);
        var (stone, health) = (grid.Cells[0, 0]!, grid.HeroHealth);
        DrawnBoard.Until(() => stone.GrayStoneTimer!.CounterText.Text != "");
        Assert.Equal("5", stone.GrayStoneTimer!.CounterText.Text);
        DrawnBoard.Until(() => grid.HeroHealth < health);
        Assert.Equal(health - 23, grid.HeroHealth);             // 18 x 1.3
    }

    /// <summary>The hand goes round once from shot to shot, and the last tick lights up.</summary>
    [Fact]
    public void The_clock_shows_how_much_time_is_left()
    {
        _ = new World();
        var dial = World.Current.Add(new GrayStoneTimer(2));
        var (alarm, hand) = ((Sprite)dial.Children[1], (Sprite)dial.Children[2]);
        foreach (var (left, turn) in ((int, float)[])[(4, 0), (3, 270), (2, 180), (1, 90), (0, 0), (4, 0)])
        {
            dial.Show(left, 4);
            World.Current.Play(0.5);
            Assert.Equal(turn, hand.WorldRotation, 0.01f);
            Assert.Equal(left == 1, alarm.Alpha > 0);
        }
    }

    [Fact]
    public void Stones_stand_still_under_a_gate_and_in_others_turns()
    {
        var grid = DrawnBoard.Battle("11\n11");
        var stone = grid.Cells[0, 0]!;
        grid.ActiveMinX = 1;
        DrawnBoard.Until(() => World.Current.Time > 20);
        Assert.Equal("", stone.GrayStoneTimer!.CounterText.Text);
        grid.ActiveMinX = 0;
        DrawnBoard.Until(() => stone.GrayStoneTimer!.CounterText.Text == "2");
        grid.DroppingBlock.DisableUserKeyInputMode(InputLockMode.Normal);
        DrawnBoard.Until(() => World.Current.Time > 40);
        Assert.Equal("2", stone.GrayStoneTimer!.CounterText.Text);
    }
}
