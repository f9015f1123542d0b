/*
 * Checks what follows a victory in the hall: the new crack or letter on the portrait, the
 * conversation and the question for a rating. The manager joins the persistent scene without being
 * booted, so the tests write the progress directly into it. RecordVictory sets this up for the
 * portraits and the rating, and the code under test then works out from the levels what the
 * victory has changed.
 */
namespace VellowMere;

public class HallTests
{
    readonly World world = new(1);
    readonly GameManager game;

    public HallTests() => game = world.PersistentScene.Add(new GameManager(new()));

    /// <summary>Records a victory whose result the player has not seen yet. `levels` are those of all portraits after it.</summary>
    void RecordVictory(PortraitId portraitId, params int[] levels)
    {
        game.ProSv.PortNameLvl = [.. levels];
        game.ProSv.PrevPort = portraitId;
        game.PortPrevCrack = true;
        // The last victory needs more than the level: Knight at 34 exceeds 30, so the portraits
        // must also be recorded as defeated. At exactly 30, as with Old in the fourth row, this is
        // not done.
        if (levels[(int)portraitId] > (portraitId == PortraitId.Chris ? 33 : 30)) Previews.DefeatAllPortraits(portraitId);
    }

    [Theory]
    [InlineData(1, 0, 0, PortraitId.Chris, "_________\n_______", "C________\n_______", 0, 0)]
    [InlineData(5, 0, 0, PortraitId.Chris, "C________\n_______", "C___s____\n_______", 3, 0)]
    [InlineData(3, 1, 0, PortraitId.Old, "________ _.\n______", "________ _.\n______", 0, 3)]
    [InlineData(9, 30, 4, PortraitId.Old, "Dazadeze _.\nDorrik", "Dazadeze F.\nDorrik", 3, 0)]
    [InlineData(33, 30, 34, PortraitId.Knight, "Ridezi\nWexbridge", "Ridezi\nWexbridge", 1, 2)]
    public void The_hall_shows_the_new_crack_or_letter_after_a_victory(int ladyLevel, int oldManLevel, int knightLevel, PortraitId portraitId, string name, string nameAfter, int crackSize, int crackSizeAfter)
    {
        RecordVictory(portraitId, ladyLevel, oldManLevel, knightLevel);
        var portrait = new PortraitFigure(portraitId);
        var hall = new Node { Children = { portrait } };
        var scene = world.LoadScene(new Node { Children = { hall } });
        portrait.ShowSavedProgress();
        var plate = VictoryReveal.ShowPortraitName(portrait);
        // The levels already include the victory, but name and crack must first appear as they
        // were before it. For Chris at 5 that is crack 3 and "C________"; the reveal then adds the
        // s and mends the crack.
        Assert.Equal((name, crackSize), (plate.KnownName, portrait.CrackSize));
        var reveal = scene.Add(new VictoryReveal(hall, portrait)).CrackAndNameReveal();
        // Enter stays pressed to get past anything that waits for the player. After 30 rounds of a
        // second the loop gives up, so a reveal that hangs fails the next assertion.
        for (var left = 30; reveal.IsRunning && left > 0; left--) world.Play(1, new(PressedKeys: [Key.Enter]));
        Assert.False(reveal.IsRunning);
        Assert.Equal((nameAfter, crackSizeAfter), (plate.KnownName, portrait.CrackSize));
        // The reveal may move and enlarge the hall, but must put it back, save the name and clear
        // the flag, or the victory would be shown again.
        Assert.Equal((default, 1, nameAfter, false), (hall.Position, hall.Scale.X, game.ProSv.PortName[(int)portraitId], game.PortPrevCrack));
        Assert.Empty(world.Errors);
    }

    /// <summary>Sounds and pauses count as lines, too. In the demo, a victory may bring two conversations.</summary>
    [Theory]
    [InlineData(4, false, 5)]
    [InlineData(7, false, 0)]
    [InlineData(12, false, 6)]
    [InlineData(45, false, 6)]
    [InlineData(4, true, 3)]
    [InlineData(6, true, 9)]
    public void Some_victories_are_followed_by_a_conversation(int victories, bool isDemo, int expectedLines)
    {
        game.DemoMode = isDemo;
        Assert.Equal(expectedLines, StoryEvents.GetCues(victories).Length);
    }

    /// <summary>`bestRunProgress` is the completed part of the best run so far, 0 to 1.</summary>
    [Theory]
    [InlineData(12, 10, 4, PortraitId.Old, 0, true)]
    [InlineData(12, 10, 10, PortraitId.Knight, 0, true)]
    [InlineData(13, 10, 10, PortraitId.Chris, 0, false)]
    [InlineData(13, 9, 10, PortraitId.Chris, 0, true)]
    [InlineData(10, 0, 0, PortraitId.Chris, 0, false)]
    [InlineData(5, 11, 0, PortraitId.Old, 0, false)]
    [InlineData(12, 10, 4, PortraitId.Old, 0.5f, false)]
    public void In_the_first_run_the_player_is_asked_at_most_twice_to_rate_the_game(int ladyLevel, int oldManLevel, int knightLevel, PortraitId portraitId, float bestRunProgress, bool isAsked)
    {
        RecordVictory(portraitId, ladyLevel, oldManLevel, knightLevel);
        game.RecSv.RecordsStageComplete[0] = bestRunProgress;
        // The rows fit a limit of 13 for Chris and 10 for the others: the question comes when the
        // beaten portrait has just reached its limit, as the first or second to do so. With 13,
        // 10, 10 Chris is the third, and Old at 11 is already past it, so neither asks.
        Assert.Equal(isAsked, RatingQuestion.ShouldAskRating);
    }
}
