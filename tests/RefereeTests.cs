namespace VellowMere;

public class RefereeTests
{
    /// <summary>While a revive is on offer, the battle goes on to its end on the board. Whoever comes back finds it decided, or his turn.</summary>
    [Theory]
    [InlineData("a special attack was due", 5, true)]
    [InlineData("the board was full", 5, false)]
    [InlineData("the portrait was beaten", 6, false)]
    public void Nothing_is_lost_during_a_revive_offer(string meanwhile, int level, bool goesOn)
    {
        var battle = new Battle().UntilMyTurn();
        var (world, grid) = (battle.World, battle.Grid);
        Game.ProSv.PortNameLvl = [5, 5, 5];
        grid.NextAttackNum = 1;
        battle.Press(Key.Down);
        battle.HeroFalls();
        if (meanwhile == "the board was full") grid.Referee.BoardFull();
        if (meanwhile == "the portrait was beaten") grid.PortHealth = 0;
        Assert.True(battle.WaitFor(() => world.Find<MsgBox>() != null));
        battle.Wait(3);
        Assert.False(grid.DroppingBlock.UpdateEnable);

        battle.Answer(1);
        if (goesOn)
        {
            battle.UntilMyTurn();
            Assert.NotNull(grid.DroppingBlock.Find<BlockGroup>());
            return;
        }
        Assert.True(battle.WaitFor(() => !grid.IsAlive));
        Assert.Equal(level, Game.ProSv.PortNameLvl[0]);
    }

    /// <summary>He may fall while his own blast is still running.</summary>
    [Fact]
    public void A_chain_counts_also_for_who_falls_and_comes_back()
    {
        var battle = new Battle("gRR\ngRR");
        var before = battle.Grid.PortHealth;
        battle.Grid.Start(battle.Grid.DestroyBlocks([battle.Grid.Cells[1, 0]!], ChainKind.PlayerTap));
        battle.HeroFalls();
        battle.Answer(1);
        battle.UntilMyTurn();
        Assert.Equal(before - 22, battle.Grid.PortHealth);
    }

    [Fact]
    public void Gates_open_from_wherever_they_are()
    {
        var battle = new Battle("r").UntilMyTurn();
        var portrait = battle.Grid.Christina;
        portrait.Start(portrait.Skill(PortraitSkill.Gate, TurnAfter.Destruction));
        Assert.True(battle.WaitFor(() => battle.Grid.ActiveMinX > 0));
        battle.Grid.Referee.BoardFull();
        Assert.True(battle.WaitFor(() => !portrait.IsAlive, 40));
    }

    [Fact]
    public void The_line_warns_and_the_stone_that_ends_the_battle_is_marked()
    {
        var battle = new Battle(string.Join('\n', Enumerable.Repeat("kg\ngk", Grid.OverflowRow / 2)));
        Sprite Picture(string name) => battle.Grid.DangerLine.Children.OfType<Sprite>().First(s => s.Picture == name);
        battle.Wait(1);
        Assert.True(Picture("line-warning").Alpha > 0.3f);

        battle.Press([.. Enumerable.Repeat(Key.Left, 7), Key.Down]);
        battle.Wait(2);
        var guilty = battle.Grid.Blocks.Last();
        Assert.True(battle.Grid.Referee.IsDecided);
        Assert.Contains(guilty.Children.OfType<Sprite>(), s => s.Picture == "guilty");
        Assert.True(Picture("line-fire").Scale.X == 1 && Picture("line-warning").Alpha == 0);
    }

    [Fact]
    public void Thirty_battles_leave_nothing_behind()
    {
        var battle = new Battle(level: 5);
        var world = battle.World;
        (int, int, int)? first = null;
        var boards = Enumerable.Range(0, 30).Select(Play).ToList();
        GC.Collect();
        Assert.DoesNotContain(boards[..^1], board => board.IsAlive);       // the last key press holds the last

        WeakReference Play(int i)
        {
            var grid = battle.UntilMyTurn().Grid;
            battle.Press(Key.Down);
            battle.Wait(i * 0.2);
            if (i % 3 == 0) StageOutcomes.SurrenderStage();
            if (i % 3 == 1) battle.PortraitFalls();
            if (i % 3 == 2) Lose();
            Assert.True(battle.WaitFor(() => !grid.IsAlive));
            Game.ProSv.PortNameLvl[0] = 5;
            world.ChooseInCorridor();
            var now = (world.Scenes.Count, world.PersistentScene.FindAll<Node>().Count(), world.RunningCoroutineCount);
            Assert.Equal(first ??= now, now);
            return new(grid);
        }

        void Lose()
        {
            battle.HeroFalls();
            Assert.True(battle.WaitFor(() => world.Find<MsgBox>() != null));
            battle.Wait(1);
            battle.Press(Key.Escape);
        }
    }
}
