/*
 * Plays the first battles with keys and taps, following the steps that BehTutorialScript lists,
 * and checks how hints, sounds and time behave. Each test builds its own Battle and waits for the
 * player's turn before it steers a piece. DropPiece and SetOffJewel carry out one step each and
 * fail if it cannot be done, while MakeMistakes disturbs the piece beforehand.
 */
namespace VellowMere;

public class FirstStagesTests
{
    [Theory]
    [InlineData(0, 0, false), InlineData(0, 1.5, false), InlineData(0, 0.1, true)]
    [InlineData(1, 0, false), InlineData(1, 1.5, false), InlineData(1, 0.1, true)]
    [InlineData(2, 0, false), InlineData(2, 1.5, false), InlineData(2, 0.1, true)]
    public void Hasty_slow_and_clumsy_players_can_follow_all_hints_of_the_first_battles(int level, double secondsBetweenKeys, bool makesMistakes)
    {
        var battle = new Battle(level: level);
        foreach (var step in BehTutorialScript.Get(PortraitId.Chris, level).PlayerSteps)
        {
            // Kept to tell whether the piece is still there after the mistakes: they press Down
            // three times and may drop it, and then the step's own drop is skipped.
            var piece = battle.WaitForPlayerTurn().DroppingBlock.Find<BlockGroup>();
            if (makesMistakes) MakeMistakes(battle, secondsBetweenKeys);
            if (!step.IsDrop) SetOffJewel(battle, step, secondsBetweenKeys);
            else if (battle.DroppingBlock.Find<BlockGroup>() == piece) DropPiece(battle, step, secondsBetweenKeys);
        }

        var free = battle.WaitForPlayerTurn().DroppingBlock.Find<BlockGroup>();
        // The condition itself presses Down at each check, until another piece hangs there.
        Assert.True(battle.WaitFor(() =>
        {
            battle.Press(Key.Down);
            return battle.DroppingBlock.Find<BlockGroup>() != free;
        }), "there are no more hints, but the piece cannot be dropped");
        Assert.True(battle.WaitFor(() => battle.World.TimeScale == 1, 10), "time stays slow");
    }

    [Fact]
    public void A_sound_tells_that_the_piece_cannot_be_dropped_here()
    {
        var battle = new Battle(level: 0).WaitForPlayerTurn();
        var audio = new FakeAudio();
        // Replaced only once the turn has begun, so that earlier sounds are not recorded and
        // Assert.Single sees just the tug.
        battle.World.Audio = audio;
        battle.Press(Key.Down);
        Assert.Equal("Chain.tug", Assert.Single(audio.PlayedSounds).Sound);
    }

    [Fact]
    public void The_battle_waits_while_the_player_reads_a_hint()
    {
        var battle = new Battle(level: 1);
        foreach (var step in BehTutorialScript.Get(PortraitId.Chris, 1).PlayerSteps) DropPiece(battle.WaitForPlayerTurn(), step, 0);
        Assert.True(battle.WaitFor(() => battle.World.Find<TutorialOverlay>() != null));
        battle.Wait(3);
        battle.Press(Key.Enter);
        var hint = battle.Grid.Spawner.Tutorial.Find<Label>()!;
        Assert.True(battle.WaitFor(() => hint.Text == Texts.LightningIndicatesWhereThe));
        // Six seconds of pressing Down must neither cost health nor close the hint; only Enter
        // does that.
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

    [Fact]
    public void Hints_disappear_after_a_defeat_and_return_after_a_revive()
    {
        var battle = new Battle(level: 1).WaitForPlayerTurn();
        var hints = battle.Grid.Spawner.Tutorial;
        battle.DefeatHero();
        Assert.True(hints.IsHidden);
        // Answer 1 accepts the revive, after which the hints come back.
        battle.AnswerQuestion(1);
        Assert.True(battle.WaitFor(() => !hints.IsHidden));
    }

    static void MakeMistakes(Battle battle, double secondsBetweenKeys)
    {
        // Two moves left and one right can leave the piece off its column, so DropPiece starts
        // from wherever it hangs.
        foreach (var key in (Key[])[Key.Down, Key.Up, Key.Down, Key.Left, Key.Down, Key.Left, Key.Up, Key.Right])
        {
            battle.Press(key);
            battle.Tap(5, 9);
            battle.Wait(secondsBetweenKeys);
        }
    }

    /// <summary>
    /// Moves first, then turns, then drops. A piece hangs at the centre of its column, so for
    /// step.X = 3 it goes right from 2.5, left from 4.5 and stops at 3.5. Cells are compared as
    /// sets, since turning may list them in another order.
    /// </summary>
    static void DropPiece(Battle battle, TutorialBlockStep step, double secondsBetweenKeys)
    {
        var target = step.StartCells.ToHashSet();
        var piece = battle.DroppingBlock.Find<BlockGroup>();
        while (battle.DroppingBlock.X != step.X + 0.5f) Press(battle.DroppingBlock.X < step.X ? Key.Right : Key.Left);
        for (var tries = 0; battle.DroppingBlock.Find<BlockGroup>() == piece && tries < 100; tries++)
            Press(target.SetEquals(piece!.Cells) ? Key.Down : Key.Up);
        // Fails when the 100 tries ran out with the piece still hanging.
        Assert.NotSame(piece, battle.DroppingBlock.Find<BlockGroup>());

        void Press(Key key)
        {
            battle.Press(key);
            battle.Wait(secondsBetweenKeys);
        }
    }

    static void SetOffJewel(Battle battle, TutorialBlockStep step, double secondsBetweenKeys)
    {
        // Repeats until the cell no longer holds a big jewel; the assertion after the loop then
        // demands that it is empty.
        for (var tries = 0; battle.Grid.Cells[step.X, step.Y] is { IsBig: true } && tries < 100; tries++)
        {
            // Hasty players use the key and the others tap the cell's centre, so both ways of
            // setting off a jewel are tested.
            if (secondsBetweenKeys == 0) battle.Press(Key.Enter);
            else battle.Tap(step.X + 0.5f, step.Y + 0.5f);
            battle.Wait(secondsBetweenKeys);
        }
        Assert.Null(battle.Grid.Cells[step.X, step.Y]);
    }
}
