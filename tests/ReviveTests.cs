namespace VellowMere;

public class ReviveTests
{
    /// <summary>Who takes the health has to see the interlude to its end, or the won stage does not count.</summary>
    [Theory]
    [InlineData(true, 6)]
    [InlineData(false, 5)]
    public void A_revive_is_paid_for_after_the_battle(bool pays, int level)
    {
        var battle = new Battle().UntilMyTurn();
        var (world, referee) = (battle.World, battle.World.Find<Referee>()!);

        battle.HeroFalls();
        battle.Answer(1);
        Assert.True(battle.WaitFor(() => !referee.GameIsEnd));
        Assert.Equal(150, battle.Grid.HeroHealth);

        battle.PortraitFalls();
        Assert.True(battle.WaitFor(() => world.Find<MagicLantern>() != null));
        if (!pays)
        {
            battle.World.Play(0.3);
            battle.Press(Key.Escape);
            battle.Wait(1);
            battle.Press(Key.Escape);
            battle.Answer(0);
        }
        Assert.True(battle.WaitFor(() => !referee.IsAlive));
        Assert.Equal(level, Game.ProSv.PortNameLvl[0]);
    }

    [Fact]
    public void A_revive_is_offered_once()
    {
        var battle = new Battle().UntilMyTurn();
        battle.HeroFalls();
        battle.Answer(1);
        battle.UntilMyTurn().HeroFalls();
        Assert.True(battle.WaitFor(() => battle.World.Find<MsgBox>() != null || battle.World.Find<MagicLantern>() != null));
        Assert.Null(battle.World.Find<MsgBox>());
    }
}
