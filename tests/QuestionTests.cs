namespace VellowMere;

public class QuestionTests
{
    readonly World world = new();
    int quits;
    readonly GameManager game;

    public QuestionTests() => game = world.PersistentScene.Add(new GameManager(new() { Quit = () => quits++ }));

    void Press(Key key) => world.Play(2, new(PressedKeys: [key]));

    [Fact]
    public void Escape_asks_once_and_takes_it_back()
    {
        Press(Key.Escape);
        Assert.NotNull(world.Find<MsgBox>());
        Press(Key.Escape);
        Assert.Null(world.Find<MsgBox>());
        Assert.Equal(0, quits);
    }

    [Theory]
    [InlineData(952, 0, true)]
    [InlineData(951, 2, false)]
    [InlineData(951, 3, false)]
    public void When_time_is_up_progress_can_be_bought_back_by_who_can_pay(int fragments, int fallen, bool offered)
    {
        game.MonSv.BlueFrag = fragments;
        game.ProSv.PortNameLvl = [0, 5, 0];
        foreach (var who in Enum.GetValues<PortraitId>()[..fallen]) Demise.Count(who);
        StageOutcomes.GameOver();
        for (var patience = 60; patience > 0 && world.Find<MsgBox>() == null; patience--) world.Play(1, new(PressedKeys: [Key.Space]));
        world.Play(1);
        var take = world.Find<MsgBox>()!.Answer(0);
        Assert.Equal(offered, !take.IsHidden);
        if (offered) take.Press();
        else Press(Key.Escape);
        world.Play(16);
        Assert.Equal(offered ? (5, 0) : (0, 999), (game.ProSv.PortNameLvl[1], game.MonSv.BlueFrag));
        Assert.NotNull(world.Find<Corridor>());
        Assert.Empty(world.Errors);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Only_a_whole_interlude_pays_and_leaving_takes_two_presses(bool patient)
    {
        var show = world.Add(new MagicLantern("It does not count."));
        var playing = show.Play();
        world.Play(4);
        for (var hasty = 0; hasty < 5; hasty++) world.Press(Key.Escape);
        Assert.True(show.IsAlive);                                // nobody has read yet what it costs
        world.Play(1);
        if (patient) world.Play(4);
        else world.Press(Key.Escape);
        Assert.Equal((false, patient, false), (playing.IsRunning, show.WasWatched, show.IsAlive));
        Assert.Null(world.Find<MsgBox>());
    }
}
