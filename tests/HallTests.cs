namespace VellowMere;

public class HallTests
{
    readonly World world = new(1);
    readonly GameManager game;

    public HallTests() => game = world.PersistentScene.Add(new GameManager(new()));

    /// <summary>After a victory that nobody has seen yet.</summary>
    void Beat(PortraitId who, params int[] levels)
    {
        (game.ProSv.PortNameLvl, game.ProSv.PrevPort, game.PortPrevCrack) = ([.. levels], who, true);
        if (levels[(int)who] > (who == PortraitId.Chris ? 33 : 30)) Shows.AllFall(who);
    }

    /// <summary>Levels of lady, old man and knight, who was beaten, and what hangs there before and after.</summary>
    [Theory]
    [InlineData(1, 0, 0, PortraitId.Chris, "_________\n_______", "C________\n_______", 0, 0)]
    [InlineData(5, 0, 0, PortraitId.Chris, "C________\n_______", "C___s____\n_______", 3, 0)]
    [InlineData(3, 1, 0, PortraitId.Old, "________ _.\n______", "________ _.\n______", 0, 3)]
    [InlineData(9, 30, 4, PortraitId.Old, "Dazadeze _.\nDorrik", "Dazadeze F.\nDorrik", 3, 0)]
    [InlineData(33, 30, 34, PortraitId.Knight, "Ridezi\nWexbridge", "Ridezi\nWexbridge", 1, 2)]
    public void A_victory_cracks_the_portrait_or_wins_a_letter(int lady, int old, int knight, PortraitId who, string name, string nameAfter, int crack, int crackAfter)
    {
        Beat(who, lady, old, knight);
        var portrait = new PortraitFigure(who);
        var hall = new Node { Children = { portrait } };
        var scene = world.LoadScene(new Node { Children = { hall } });
        portrait.LookAsRecorded();
        var plate = LetterReveal.ShowPortraitName(portrait);
        Assert.Equal((name, crack), (plate.Known, portrait.Crack));
        var reveal = scene.Add(new LetterReveal(hall, portrait)).CrackAndNameReveal();
        for (var left = 30; reveal.IsRunning && left > 0; left--) world.Play(1, new(PressedKeys: [Key.Enter]));
        Assert.False(reveal.IsRunning);
        Assert.Equal((nameAfter, crackAfter), (plate.Known, portrait.Crack));
        Assert.Equal((default, 1, nameAfter, false), (hall.Position, hall.Scale.X, game.ProSv.PortName[(int)who], game.PortPrevCrack));
        Assert.Empty(world.Errors);
    }

    /// <summary>Victories over all three, and how many things are said, heard or waited for then; in the short game, two conversations may meet.</summary>
    [Theory]
    [InlineData(4, false, 5)]
    [InlineData(7, false, 0)]
    [InlineData(12, false, 6)]
    [InlineData(45, false, 6)]
    [InlineData(4, true, 3)]
    [InlineData(6, true, 9)]
    public void After_some_victories_they_talk(int victories, bool demo, int cues)
    {
        game.DemoMode = demo;
        Assert.Equal(cues, Conversations.After(victories).Length);
    }

    /// <summary>Levels of all three, who was beaten, the share of stages of the best run so far.</summary>
    [Theory]
    [InlineData(12, 10, 4, PortraitId.Old, 0, true)]
    [InlineData(12, 10, 10, PortraitId.Knight, 0, true)]
    [InlineData(13, 10, 10, PortraitId.Chris, 0, false)]
    [InlineData(13, 9, 10, PortraitId.Chris, 0, true)]
    [InlineData(10, 0, 0, PortraitId.Chris, 0, false)]
    [InlineData(5, 11, 0, PortraitId.Old, 0, false)]
    [InlineData(12, 10, 4, PortraitId.Old, 0.5f, false)]
    public void Who_plays_for_the_first_time_is_asked_for_his_opinion(int lady, int old, int knight, PortraitId who, float best, bool due)
    {
        Beat(who, lady, old, knight);
        game.RecSv.RecordsStageComplete[0] = best;
        Assert.Equal(due, RatingQuestion.ShouldAskRating);
    }
}
