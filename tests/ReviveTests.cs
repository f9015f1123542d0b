/*
 * Plays whole battles to check what a revive changes: it is offered once, and a later victory
 * raises the portrait's level only if the magic lantern show is watched to its end.
 */
namespace VellowMere;

public class ReviveTests
{
    [Theory]
    [InlineData(true, 6)]
    [InlineData(false, 5)]
    public void After_a_revive_the_player_has_to_watch_a_magic_lantern_show_to_win(bool watchesShow, int expectedLevel)
    {
        var battle = new Battle().WaitForPlayerTurn();
        var (world, referee) = (battle.World, battle.World.Find<Referee>()!);

        battle.DefeatHero();
        battle.AnswerQuestion(1);
        Assert.True(battle.WaitFor(() => !referee.GameIsEnd));
        Assert.Equal(150, battle.Grid.HeroHealth);

        battle.DefeatPortrait();
        Assert.True(battle.WaitFor(() => world.Find<MagicLanternShow>() != null));
        if (!watchesShow)
        {
            // Leaves the show early: Escape twice, then the first answer. The level then stays at
            // 5 instead of rising to 6.
            battle.World.Play(0.3);
            battle.Press(Key.Escape);
            battle.Wait(1);
            battle.Press(Key.Escape);
            battle.AnswerQuestion(0);
        }
        Assert.True(battle.WaitFor(() => !referee.IsAlive));
        Assert.Equal(expectedLevel, Game.ProSv.PortNameLvl[0]);
    }

    [Fact]
    public void A_revive_is_offered_once_per_battle()
    {
        var battle = new Battle().WaitForPlayerTurn();
        battle.DefeatHero();
        battle.AnswerQuestion(1);
        battle.WaitForPlayerTurn().DefeatHero();
        // Waits for either outcome, so a wrongly repeated offer is caught as a message box.
        Assert.True(battle.WaitFor(() => battle.World.Find<MsgBox>() != null || battle.World.Find<MagicLanternShow>() != null));
        Assert.Null(battle.World.Find<MsgBox>());
    }
}
