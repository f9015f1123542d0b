namespace VellowMere;

public class HallTests
{
    readonly World world = new(1);
    readonly GameManager game;

    public HallTests() => game = world.Always.Add(new GameManager(new()));

    /// After a victory that nobody has seen yet.
    void Beat(PortraitId who, params int[] levels)
    {
        (game.ProSv.PortNameLvl, game.ProSv.PrevPort, game.PortPrevCrack) = ([.. levels], who, true);
        game.ProSv.Demise = levels[(int)who] > (who == PortraitId.Chris ? 33 : 30) ? 3 : 0;
    }

    /// Levels of lady, old man and knight, who was beaten, and what hangs there before and after.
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
        var scene = world.Load(new Node { Children = { hall } });
        portrait.LookAsRecorded();
        var plate = LetterReveal.ShowPortraitName(portrait);
        Assert.Equal((name, crack), (plate.Known, portrait.Crack));
        var reveal = scene.Add(new LetterReveal(hall, portrait)).CrackAndNameReveal();
        for (var left = 30; reveal.Running && left > 0; left--) world.Play(1, new(Keys: [Key.Enter]));
        Assert.False(reveal.Running);
        Assert.Equal((nameAfter, crackAfter), (plate.Known, portrait.Crack));
        Assert.Equal((default, 1, nameAfter, false), (hall.Place, hall.Scale.X, game.ProSv.PortName[(int)who], game.PortPrevCrack));
        Assert.Empty(world.Errors);
    }
}
