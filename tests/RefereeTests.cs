/*
 * Tests how battles end: the offer to revive the hero, an overfull board, a beaten portrait, and
 * what remains in memory afterwards. The tests bring about an outcome while something else is
 * still running, such as a dropped piece, a chain or moving gates. They then wait either for the
 * player's next turn or until the grid is no longer alive, which shows that the battle is over.
 */
namespace VellowMere;

public class RefereeTests
{
    /// <summary>Blocks and turns that are under way when the hero is defeated go on while the player decides.</summary>
    [Theory]
    [InlineData("a special attack was due", 5, true)]
    [InlineData("the board was full", 5, false)]
    [InlineData("the portrait was beaten", 6, false)]
    public void What_happens_during_a_revive_offer_counts_after_the_revive(string meanwhile, int expectedLevel, bool battleGoesOn)
    {
        var battle = new Battle().WaitForPlayerTurn();
        var (world, grid) = (battle.World, battle.Grid);
        Game.ProSv.PortNameLvl = [5, 5, 5];
        grid.NextAttackNum = 1;
        // The piece has to be dropped before the defeat, so that a turn is under way when the
        // question appears. With the counter at 1, this turn also makes a special attack due.
        battle.Press(Key.Down);
        battle.DefeatHero();
        if (meanwhile == "the board was full") grid.Referee.BoardFull();
        if (meanwhile == "the portrait was beaten") grid.PortHealth = 0;
        Assert.True(battle.WaitFor(() => world.Find<MsgBox>() != null));
        battle.Wait(3);
        Assert.False(grid.DroppingBlock.UpdateEnable);

        battle.AnswerQuestion(1);
        if (battleGoesOn)
        {
            battle.WaitForPlayerTurn();
            Assert.NotNull(grid.DroppingBlock.Find<BlockGroup>());
            return;
        }
        // The revive does not undo an outcome reached in the meantime. A full board leaves the
        // level at 5, a beaten portrait raises it to 6.
        Assert.True(battle.WaitFor(() => !grid.IsAlive));
        Assert.Equal(expectedLevel, Game.ProSv.PortNameLvl[0]);
    }

    [Fact]
    public void A_chain_running_at_the_heros_defeat_counts_after_a_revive()
    {
        var battle = new Battle("gRR\ngRR");
        var before = battle.Grid.PortHealth;
        // The chain starts before the hero's defeat, and its full damage of 22 must arrive
        // although the question comes in between.
        battle.Grid.Start(battle.Grid.DestroyBlocks([battle.Grid.Cells[1, 0]!], ChainKind.PlayerTap));
        battle.DefeatHero();
        battle.AnswerQuestion(1);
        battle.WaitForPlayerTurn();
        Assert.Equal(before - 22, battle.Grid.PortHealth);
    }

    [Fact]
    public void A_battle_can_end_while_gates_are_moving()
    {
        var battle = new Battle("r").WaitForPlayerTurn();
        var portrait = battle.Grid.Christina;
        portrait.Start(portrait.UseSkill(PortraitSkill.Gate, PlayerMove.Detonation));
        // The left edge of the open columns has moved, so the gates are on their way when the
        // battle is ended.
        Assert.True(battle.WaitFor(() => battle.Grid.ActiveMinX > 0));
        battle.Grid.Referee.BoardFull();
        Assert.True(battle.WaitFor(() => !portrait.IsAlive, 40));
    }

    [Fact]
    public void The_danger_line_lights_up_and_the_block_that_crosses_it_is_marked()
    {
        // Each repetition adds two rows, so the first two columns are filled up to the overflow
        // row. Neighbours differ in colour.
        var battle = new Battle(string.Join('\n', Enumerable.Repeat("kg\ngk", Grid.OverflowRow / 2)));
        Sprite Picture(string name) => battle.Grid.DangerLine.Children.OfType<Sprite>().First(s => s.Picture == name);
        battle.Wait(1);
        Assert.True(Picture("line-warning").Alpha > 0.3f);

        // Seven steps to the left bring the piece above this stack, and the drop takes it over the
        // line.
        battle.Press([.. Enumerable.Repeat(Key.Left, 7), Key.Down]);
        battle.Wait(2);
        // Relies on the grid listing its blocks in the order they were added, so that the last one
        // comes from the dropped piece.
        var guilty = battle.Grid.Blocks.Last();
        Assert.True(battle.Grid.Referee.IsDecided);
        Assert.Contains(guilty.Children.OfType<Sprite>(), s => s.Picture == "guilty");
        Assert.True(Picture("line-fire").Scale.X == 1 && Picture("line-warning").Alpha == 0);
    }

    [Fact]
    public void Finished_battles_leave_nothing_in_memory()
    {
        var battle = new Battle(level: 5);
        var world = battle.World;
        (int, int, int)? first = null;
        // Surrender, victory and defeat take turns over 30 battles. The wait grows from 0 to 5.8
        // seconds, so the battles end at different moments of a turn. Only weak references are
        // kept, which do not stop the collector from freeing the boards.
        var boards = Enumerable.Range(0, 30).Select(Play).ToList();
        GC.Collect();
        Assert.DoesNotContain(boards[..^1], board => board.IsAlive);  // the last key press still refers to the last board

        WeakReference Play(int i)
        {
            var grid = battle.WaitForPlayerTurn().Grid;
            battle.Press(Key.Down);
            battle.Wait(i * 0.2);
            if (i % 3 == 0) SceneDirector.SurrenderStage();
            if (i % 3 == 1) battle.DefeatPortrait();
            if (i % 3 == 2) Lose();
            Assert.True(battle.WaitFor(() => !grid.IsAlive));
            Game.ProSv.PortNameLvl[0] = 5;
            world.PlayToBattle();
            var now = (world.Scenes.Count, world.PersistentScene.FindAll<Node>().Count(), world.RunningCoroutineCount);
            // The first battle sets the numbers of scenes, persistent nodes and running
            // coroutines, and the later ones must match them exactly, so even one leftover per
            // battle fails the test.
            Assert.Equal(first ??= now, now);
            return new(grid);
        }

        void Lose()
        {
            battle.DefeatHero();
            Assert.True(battle.WaitFor(() => world.Find<MsgBox>() != null));
            battle.Wait(1);
            // Escape turns down the revive, which makes the defeat final.
            battle.Press(Key.Escape);
        }
    }
}
