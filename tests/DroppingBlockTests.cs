namespace VellowMere;

public class DroppingBlockTests
{
    /// <summary>- and + close and open for a turn, x and r decide the battle and revive the player.</summary>
    [Theory]
    [InlineData("-", false), InlineData("x+", false), InlineData("x-r", false)]
    [InlineData("--+", true), InlineData("xr", true), InlineData("-x+r", true), InlineData("xxr", true)]
    public void The_input_opens_when_no_reason_is_left(string calls, bool open)
    {
        var piece = new Battle().UntilMyTurn().DroppingBlock;
        foreach (var call in calls)
            switch (call)
            {
                case '-': piece.DisableUserKeyInputMode(InputLockMode.Normal); break;
                case '+': piece.EnableUserKeyInputMode(InputLockMode.Normal); break;
                case 'x': piece.DisableUserKeyInputMode(InputLockMode.GameOver); break;
                case 'r': piece.EnableUserKeyInputMode(InputLockMode.GameOver); break;
            }
        Assert.Equal(open, piece.UpdateEnable);
    }

    [Fact]
    public void Moves_are_instant_and_stop_at_the_walls()
    {
        var battle = new Battle().UntilMyTurn();
        battle.Press(Key.Left);
        Assert.Equal(6.5f, battle.DroppingBlock.X);
        battle.Press([.. Enumerable.Repeat(Key.Right, 20)]);
        Assert.Equal((14.5f, 14.5f, 14.5f), (battle.DroppingBlock.X, battle.Grid.Guideline.X, battle.Grid.Spawner.X));
    }

    /// <summary>Only over columns that it has a stone in, down to what lies there.</summary>
    [Fact]
    public void The_beam_shows_where_the_piece_will_land()
    {
        var battle = new Battle("""
            .......g.
            .......gr
            """);
        for (var turn = 0; turn < 4; turn++)
        {
            battle.Wait(0.3);
            var lit = battle.Grid.Guideline.Children.OfType<Sprite>().Where(s => s is { Picture: "guide-foot", IsHidden: false }).Select(s => s.WorldPosition);
            Assert.Equal(battle.DroppingBlock.Find<BlockGroup>()!.Cells.Select(c => c.X).Distinct().Order().Select(x => new Vector3(x, x == 7 ? 1.5f : 0.5f, 0)), lit);
            battle.Press(Key.Up);
        }
    }

    [Fact]
    public void Each_turn_of_the_player_begins_with_a_pulse_of_the_beam()
    {
        var battle = new Battle("r").UntilMyTurn();
        for (var turn = 0; turn < 3; turn++)
        {
            battle.Wait(0.1);
            Assert.Contains(battle.Grid.Guideline.Children.OfType<Sprite>(), beam => beam is { Picture: "guide-column", IsHidden: false, Alpha: > 0.4f });
            battle.Press(Key.Down);
            Assert.True(battle.WaitFor(() => !battle.DroppingBlock.UpdateEnable));
            battle.UntilMyTurn();
        }
    }

    [Fact]
    public void Keys_stop_at_a_question()
    {
        var battle = new Battle().UntilMyTurn();
        battle.Press(Key.Escape);
        battle.Press(Key.Left, Key.Down);
        Assert.Equal((7.5f, true), (battle.DroppingBlock.X, battle.DroppingBlock.UpdateEnable));
        battle.Answer(1);
        Assert.True(battle.WaitFor(() => { battle.Press(Key.Left); return battle.DroppingBlock.X < 7; }, 2));
    }

    [Fact]
    public void A_spin_is_a_quarter_turn_clockwise()
    {
        var battle = new Battle().UntilMyTurn();
        for (var i = 0; i < 4; i++)
        {
            var before = Corners(battle);
            battle.Press(Key.Up, Key.Up);        // the second one comes too early
            battle.Wait(0.2);
            int[] cameFrom = [1, 3, 0, 2];
            Assert.Equal(cameFrom.Select(corner => before[corner]), Corners(battle));
        }
    }

    /// <summary>Lower left, lower right, upper left, upper right.</summary>
    static Block?[] Corners(Battle battle)
    {
        var corners = new Block?[4];
        foreach (var b in battle.DroppingBlock.Find<BlockGroup>()!.Blocks)
            corners[(b.WorldPosition.X > battle.DroppingBlock.X ? 1 : 0) + (b.WorldPosition.Y > battle.DroppingBlock.Y ? 2 : 0)] = b;
        return corners;
    }

    [Fact]
    public void A_chained_piece_resists_the_first_drop()
    {
        var battle = new Battle().UntilMyTurn();
        battle.DroppingBlock.GetChained(new SpinLockSkill());
        battle.Wait(1);
        battle.Press(Key.Down);
        battle.Wait(0.3);
        Assert.True(battle.DroppingBlock.UpdateEnable);
        battle.Press(Key.Down);
        Assert.False(battle.DroppingBlock.UpdateEnable);
    }

    /// <summary>The player keeps his hands off. He may even fall in the middle of the scolding, and be revived.</summary>
    [Theory]
    [InlineData(false), InlineData(true)]
    public void The_knight_does_not_wait_for_ever(bool revived)
    {
        var battle = new Battle(PortraitId.Knight, level: 20).UntilMyTurn();
        var piece = battle.DroppingBlock.Find<BlockGroup>()!;
        battle.Grid.Register(new(BlockColor.Red, BlockShape.B2x2) { Position = new(0.5f, 8.5f, 0) });
        battle.Press(Key.Left);
        Assert.False(battle.WaitFor(() => !battle.DroppingBlock.UpdateEnable || battle.Grid.EnterCap.IsHidden, 6.9));
        Assert.True(battle.WaitFor(() => !battle.DroppingBlock.UpdateEnable, 1.2));
        Assert.True(battle.Grid.EnterCap.IsHidden, "a key is shown that does nothing");
        if (revived)
        {
            battle.DroppingBlock.DisableUserKeyInputMode(InputLockMode.GameOver);
            battle.Wait(5);
            Assert.True(piece.IsAlive);
            battle.DroppingBlock.EnableUserKeyInputMode(InputLockMode.GameOver);
        }
        Assert.True(battle.WaitFor(() => !piece.IsAlive, 5));
        battle.UntilMyTurn();
    }
}
