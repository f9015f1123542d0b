/*
 * Plays battles through the Battle helper and checks how the falling piece obeys the player:
 * locks, moving, turning, the guideline and the forced drop. A test waits for the player's turn,
 * presses keys and lets time pass, because a key outside the turn would not reach the piece.
 * UpdateEnable serves throughout as the sign that the piece is under the player's control; it
 * turns false when the piece drops.
 */
namespace VellowMere;

public class DroppingBlockTests
{
    /// <summary>`-` locks the input for a turn, `+` unlocks it. `x` locks it at the end of the battle, `r` unlocks it after a revive.</summary>
    [Theory]
    [InlineData("-", false), InlineData("x+", false), InlineData("x-r", false)]
    [InlineData("--+", true), InlineData("xr", true), InlineData("-x+r", true), InlineData("xxr", true)]
    public void The_player_can_move_when_all_input_locks_are_released(string lockCalls, bool canMove)
    {
        var piece = new Battle().WaitForPlayerTurn().DroppingBlock;
        // The two kinds of lock are separate and neither is counted. In "--+" one release undoes
        // two locks of the turn, but in "x+" the lock of the lost battle remains.
        foreach (var call in lockCalls)
            switch (call)
            {
                case '-': piece.DisableUserKeyInputMode(InputLockMode.Normal); break;
                case '+': piece.EnableUserKeyInputMode(InputLockMode.Normal); break;
                case 'x': piece.DisableUserKeyInputMode(InputLockMode.GameOver); break;
                case 'r': piece.EnableUserKeyInputMode(InputLockMode.GameOver); break;
            }
        Assert.Equal(canMove, piece.UpdateEnable);
    }

    [Fact]
    public void The_piece_moves_at_once_and_stops_at_the_walls()
    {
        var battle = new Battle().WaitForPlayerTurn();
        battle.Press(Key.Left);
        Assert.Equal(6.5f, battle.DroppingBlock.X);
        // Twenty presses are more than the board is wide, so the piece must be stopped by the
        // wall, with guideline and spawner above the same place.
        battle.Press([.. Enumerable.Repeat(Key.Right, 20)]);
        Assert.Equal((14.5f, 14.5f, 14.5f), (battle.DroppingBlock.X, battle.Grid.Guideline.X, battle.Grid.Spawner.X));
    }

    [Fact]
    public void The_guideline_shows_where_the_piece_will_land()
    {
        var battle = new Battle("""
            .......g.
            .......gr
            """);
        for (var turn = 0; turn < 4; turn++)
        {
            battle.Wait(0.3);
            var lit = battle.Grid.Guideline.Children.OfType<Sprite>().Where(s => s is { Picture: "guide-foot", IsHidden: false }).Select(s => s.WorldPosition);
            var columns = battle.DroppingBlock.Find<BlockGroup>()!.Cells.Select(c => c.X).Distinct().Order();
            // Cells are centred on whole numbers, so the top of a column lies half a unit higher.
            // Column 7 holds two blocks, which gives 1.5, and column 8 holds one, which gives 0.5.
            Assert.Equal(columns.Select(x => new Vector2(x, x == 7 ? 1.5f : 0.5f)), lit);
            battle.Press(Key.Up);
        }
    }

    [Fact]
    public void The_guideline_flashes_when_the_players_turn_begins()
    {
        var battle = new Battle("r").WaitForPlayerTurn();
        for (var turn = 0; turn < 3; turn++)
        {
            battle.Wait(0.1);
            Assert.Contains(battle.Grid.Guideline.Children.OfType<Sprite>(), beam => beam is { Picture: "guide-column", IsHidden: false, Alpha: > 0.4f });
            battle.Press(Key.Down);
            // Waits for the end of this turn first; otherwise the next wait could be satisfied by
            // the turn that is still running.
            Assert.True(battle.WaitFor(() => !battle.DroppingBlock.UpdateEnable));
            battle.WaitForPlayerTurn();
        }
    }

    [Fact]
    public void Keys_do_not_move_the_piece_while_a_question_is_open()
    {
        var battle = new Battle().WaitForPlayerTurn();
        battle.Press(Key.Escape);
        battle.Press(Key.Left, Key.Down);
        // The question holds the keys back without locking the piece, so UpdateEnable stays true.
        Assert.Equal((7.5f, true), (battle.DroppingBlock.X, battle.DroppingBlock.UpdateEnable));
        battle.AnswerQuestion(1);
        // The press is part of the condition and is repeated until the piece moves, since the keys
        // may not work at once after the answer.
        Assert.True(battle.WaitFor(() => { battle.Press(Key.Left); return battle.DroppingBlock.X < 7; }, 2));
    }

    [Fact]
    public void The_piece_turns_clockwise_by_90_degrees()
    {
        var battle = new Battle().WaitForPlayerTurn();
        for (var i = 0; i < 4; i++)
        {
            var before = FindCornerBlocks(battle);
            battle.Press(Key.Up, Key.Up);                       // the second press comes too early
            battle.Wait(0.2);
            // Indexed by the new corner, giving the old one: the lower left block was at the lower
            // right, the lower right one at the upper right. A second turn in the same press would
            // give [3, 2, 1, 0].
            int[] cameFrom = [1, 3, 0, 2];
            Assert.Equal(cameFrom.Select(corner => before[corner]), FindCornerBlocks(battle));
        }
    }

    /// <summary>Returns the lower left, lower right, upper left and upper right block of the piece. Null: no block there.</summary>
    static Block?[] FindCornerBlocks(Battle battle)
    {
        var corners = new Block?[4];
        // Right adds 1 and upper adds 2, so the upper right block gets index 3.
        foreach (var b in battle.DroppingBlock.Find<BlockGroup>()!.Blocks)
            corners[(b.WorldPosition.X > battle.DroppingBlock.X ? 1 : 0) + (b.WorldPosition.Y > battle.DroppingBlock.Y ? 2 : 0)] = b;
        return corners;
    }

    [Fact]
    public void A_piece_in_iron_chains_falls_at_the_second_attempt()
    {
        var battle = new Battle().WaitForPlayerTurn();
        battle.DroppingBlock.GetChained(new SpinLockSkill());
        battle.Wait(1);
        battle.Press(Key.Down);
        // The first press is spent on the chains, and the piece must still be under control
        // afterwards.
        battle.Wait(0.3);
        Assert.True(battle.DroppingBlock.UpdateEnable);
        battle.Press(Key.Down);
        Assert.False(battle.DroppingBlock.UpdateEnable);
    }

    /// <summary>The knight complains first. Meanwhile the hero may be defeated and revived.</summary>
    [Theory]
    [InlineData(false), InlineData(true)]
    public void The_knight_drops_the_piece_if_the_player_waits_too_long(bool isRevived)
    {
        var battle = new Battle(PortraitId.Knight, level: 20).WaitForPlayerTurn();
        var piece = battle.DroppingBlock.Find<BlockGroup>()!;
        battle.Grid.Register(new(BlockColor.Red, BlockShape.B2x2) { Position = new(0.5f, 8.5f) });
        battle.Press(Key.Left);
        // For 6.9 seconds the player keeps control and the key hint stays visible; within the next
        // 1.2 seconds control must be taken away.
        Assert.False(battle.WaitFor(() => !battle.DroppingBlock.UpdateEnable || battle.Grid.EnterKeyHint.IsHidden, 6.9));
        Assert.True(battle.WaitFor(() => !battle.DroppingBlock.UpdateEnable, 1.2));
        Assert.True(battle.Grid.EnterKeyHint.IsHidden, "a key is shown that does nothing");
        if (isRevived)
        {
            // Under the lock of a lost battle the drop has to wait: the piece survives these five
            // seconds and lands only after the release.
            battle.DroppingBlock.DisableUserKeyInputMode(InputLockMode.GameOver);
            battle.Wait(5);
            Assert.True(piece.IsAlive);
            battle.DroppingBlock.EnableUserKeyInputMode(InputLockMode.GameOver);
        }
        Assert.True(battle.WaitFor(() => !piece.IsAlive, 5));
        battle.WaitForPlayerTurn();
    }
}
