namespace VellowMere;

public class FirstStagesTests
{
    /// <summary>A hasty player without a mouse, a slow one, and one who tries everything wrong first.</summary>
    [Theory]
    [InlineData(0, 0, false), InlineData(0, 1.5, false), InlineData(0, 0.1, true)]
    [InlineData(1, 0, false), InlineData(1, 1.5, false), InlineData(1, 0.1, true)]
    [InlineData(2, 0, false), InlineData(2, 1.5, false), InlineData(2, 0.1, true)]
    public void Nobody_gets_stuck_in_the_lessons(int level, double pause, bool clumsy)
    {
        var battle = new Battle(level: level);
        foreach (var step in BehTutorialScript.For(PortraitId.Chris, level).Player)
        {
            var piece = battle.UntilMyTurn().DroppingBlock.Find<BlockGroup>();
            if (clumsy) Fumble(battle, pause);
            if (!step.IsPiece) Explode(battle, step, pause);
            else if (battle.DroppingBlock.Find<BlockGroup>() == piece) Drop(battle, step, pause);
        }

        var free = battle.UntilMyTurn().DroppingBlock.Find<BlockGroup>();
        Assert.True(battle.WaitFor(() =>
        {
            battle.Press(Key.Down);
            return battle.DroppingBlock.Find<BlockGroup>() != free;
        }), "the lessons are over, but the piece cannot be dropped");
        Assert.True(battle.WaitFor(() => battle.World.TimeScale == 1, 10), "time stays slow");
    }

    [Fact]
    public void A_drop_in_the_wrong_place_is_heard_to_be_refused()
    {
        var battle = new Battle(level: 0).UntilMyTurn();
        var ear = new Ear();
        battle.World.Audio = ear;
        battle.Press(Key.Down);
        Assert.Equal("Chain.tug", Assert.Single(ear.Heard).Sound);
    }

    /// <summary>The piece hears nothing before he has, whatever he presses.</summary>
    [Fact]
    public void Nobody_is_shot_or_misses_anything_while_he_reads()
    {
        var battle = new Battle(level: 1);
        foreach (var step in BehTutorialScript.For(PortraitId.Chris, 1).Player) Drop(battle.UntilMyTurn(), step, 0);
        Assert.True(battle.WaitFor(() => battle.World.Find<TutorialOverlay>() != null));
        battle.Wait(3);
        battle.Press(Key.Enter);
        var hint = battle.Grid.Spawner.Tutorial.Find<Label>()!;
        Assert.True(battle.WaitFor(() => hint.Text == Texts.LightningIndicatesWhereThe));
        for (var i = 0; i < 6; i++)
        {
            battle.Press(Key.Down);
            battle.Wait(1);
        }
        Assert.Equal((900, false), (battle.Grid.HeroHealth, hint.IsHidden));
        battle.Press(Key.Enter);
        battle.Wait(0.1);
        Assert.True(hint.IsHidden);
    }

    /// <summary>Balloons, questions and banners stand alone; a revived man finds his lesson again.</summary>
    [Fact]
    public void The_hints_leave_when_the_battle_is_over()
    {
        var battle = new Battle(level: 1).UntilMyTurn();
        var hints = battle.Grid.Spawner.Tutorial;
        battle.HeroFalls();
        Assert.True(hints.IsHidden);
        battle.Answer(1);
        Assert.True(battle.WaitFor(() => !hints.IsHidden));
    }

    static void Fumble(Battle battle, double pause)
    {
        foreach (var key in (Key[])[Key.Down, Key.Up, Key.Down, Key.Left, Key.Down, Key.Left, Key.Up, Key.Right])
        {
            battle.Press(key);
            battle.Tap(5, 9);
            battle.Wait(pause);
        }
    }

    static void Drop(Battle battle, TutorialBlockStep step, double pause)
    {
        var target = step.Cells.ToHashSet();
        var piece = battle.DroppingBlock.Find<BlockGroup>();
        while (battle.DroppingBlock.X != step.X + 0.5f) Press(battle.DroppingBlock.X < step.X ? Key.Right : Key.Left);
        for (var tries = 0; battle.DroppingBlock.Find<BlockGroup>() == piece && tries < 100; tries++)
            Press(target.SetEquals(piece!.Cells) ? Key.Down : Key.Up);
        Assert.NotSame(piece, battle.DroppingBlock.Find<BlockGroup>());

        void Press(Key key)
        {
            battle.Press(key);
            battle.Wait(pause);
        }
    }

    static void Explode(Battle battle, TutorialBlockStep step, double pause)
    {
        for (var tries = 0; battle.Grid.Cells[step.X, step.Y] is { IsBig: true } && tries < 100; tries++)
        {
            if (pause == 0) battle.Press(Key.Enter);
            else battle.Tap(step.X + 0.5f, step.Y + 0.5f);
            battle.Wait(pause);
        }
        Assert.Null(battle.Grid.Cells[step.X, step.Y]);
    }
}
