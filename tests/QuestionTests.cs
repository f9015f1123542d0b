/*
 * Tests the questions and warnings that can interrupt the game: the quit question, the offer to
 * buy back progress, and the warning before a magic lantern show is skipped. A GameManager in the
 * persistent scene gets a Quit action that only counts its calls. The tests send keys while the
 * world plays and then look for a MsgBox and at the saved values.
 */
namespace VellowMere;

public class QuestionTests
{
    readonly World world = new();
    int quitCount;
    readonly GameManager game;

    public QuestionTests() => game = world.PersistentScene.Add(new GameManager(new() { Quit = () => quitCount++ }));

    void Press(Key key) => world.Play(2, new(PressedKeys: [key]));

    [Fact]
    public void Escape_opens_the_quit_question_and_closes_it_again()
    {
        Press(Key.Escape);
        Assert.NotNull(world.Find<MsgBox>());
        Press(Key.Escape);
        Assert.Null(world.Find<MsgBox>());
        Assert.Equal(0, quitCount);
    }

    [Theory]
    [InlineData(952, 0, true)]
    [InlineData(951, 2, false)]
    [InlineData(951, 3, false)]
    public void A_player_with_enough_fragments_can_buy_back_progress_when_time_is_up(int blueFragments, int portraitsDefeatedForGood, bool isOffered)
    {
        game.MonSv.BlueFrag = blueFragments;
        game.ProSv.PortNameLvl = [0, 5, 0];
        foreach (var who in Enum.GetValues<PortraitId>()[..portraitsDefeatedForGood]) StageOutcomes.RecordFall(who);
        SceneDirector.GameOver();
        // Presses Space to get through what comes before the question, for at most 60 seconds. It
        // stops as soon as the box is there, so that Space does not answer it.
        for (var patience = 60; patience > 0 && world.Find<MsgBox>() == null; patience--) world.Play(1, new(PressedKeys: [Key.Space]));
        world.Play(1);
        var take = world.Find<MsgBox>()!.FindAnswerButton(0);
        Assert.Equal(isOffered, !take.IsHidden);
        if (isOffered) take.Press();
        else Press(Key.Escape);
        world.Play(16);
        // Buying keeps level 5 and takes all 952 fragments, so that is the exact price. Without
        // the purchase the level falls to 0 and the 951 fragments have become 999.
        Assert.Equal(isOffered ? (5, 0) : (0, 999), (game.ProSv.PortNameLvl[1], game.MonSv.BlueFrag));
        Assert.NotNull(world.Find<Corridor>());
        Assert.Empty(world.Errors);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_magic_lantern_show_only_counts_if_watched_to_the_end(bool watchesToTheEnd)
    {
        var show = world.Add(new MagicLanternShow("It does not count."));
        var playing = show.Play();
        world.Play(4);
        // Five quick presses bring up the warning but must not skip the show. One second later a
        // single Escape does end it, and then it does not count as watched.
        for (var hasty = 0; hasty < 5; hasty++) world.Press(Key.Escape);
        Assert.True(show.IsAlive);                              // the warning has not been shown long enough to be read
        world.Play(1);
        if (watchesToTheEnd) world.Play(4);
        else world.Press(Key.Escape);
        Assert.Equal((false, watchesToTheEnd, false), (playing.IsRunning, show.WasWatched, show.IsAlive));
        Assert.Null(world.Find<MsgBox>());
    }
}
