/*
 * Plays whole story scenes at one step per frame and checks their length, their rewards and what
 * can be seen on the way. Each test puts a scene into a ManorScene, starts its Play routine and
 * advances the world until the routine ends. The limits on time or frames turn a scene that hangs
 * into a failed test instead of an endless loop.
 */
using VellowMere.Desktop;

namespace VellowMere;

public class StoryTests
{
    readonly World world = new();

    /// <summary>Plays a scene with Space pressed all the time. Returns its duration in seconds.</summary>
    double PlayScene(StoryScene scene)
    {
        // The length is a difference, because a test may play several scenes in one world. The
        // limit of 200 s counts from the start of the world, so they share it.
        var from = world.Time;
        var manor = world.LoadScene(new ManorScene());
        manor.Add(scene);
        var playing = scene.Start(scene.Play());
        while (playing.IsRunning && world.Time < 200) world.Advance(World.StepTime, new(PressedKeys: [Key.Space]));
        Assert.False(playing.IsRunning);
        Assert.Empty(world.Errors);
        return world.Time - from;
    }

    [Fact]
    public void The_opening_scenes_cannot_be_shortened()
    {
        Assert.Equal(10.2, PlayScene(new NoticesScene()), 1);
        Assert.Equal(3.4, PlayScene(new SceneOpeningShort()), 1);
        Assert.Equal(34.3, PlayScene(new SceneOpening()), 1);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void The_first_story_scenes_pay_the_earned_fragments_and_the_fourth_starts_the_seven_days(int victories)
    {
        Game.ProSv.PortNameLvl[0] = victories;
        Game.PortPrevCrack = true;
        Game.StageRedFrag = 7;
        PlayScene(StorySceneTable.CreateScene(PortraitId.Chris, victories)!);
        Assert.Equal(victories == 0 ? 0 : 7, Game.MonSv.RedFrag);
        // Works both ways: after 0 to 2 victories EndTime must still differ from NewEndTime.
        Assert.Equal(victories == 3, Game.ProSv.EndTime == RunClock.NewEndTime);
    }

    /// <summary>The picture appears after the second portrait has been defeated for good.</summary>
    [Fact]
    public void Fast_readers_still_see_the_picture_of_the_memory()
    {
        Game.ProSv = new()
        {
            PortNameLvl = [33, 30, 20],
            PortStat = [PortraitState.Fallen, PortraitState.Standing, PortraitState.Standing],
            PrevPort = PortraitId.Old,
            EndTime = RunClock.NewEndTime,
        };
        Game.PendingStory = new() { PrevPort = PortraitId.Old, Level = 30, Asked = true };
        var scene = world.LoadScene(new ManorScene()).Add(new Demise());
        var (playing, seen) = (scene.Start(scene.Play()), 0f);
        while (playing.IsRunning && world.Time < 200)
        {
            world.Press(Key.Space);
            // Keeps the highest Alpha seen so far. Appending the old value also keeps Max from
            // throwing in frames without the picture.
            seen = scene.Children.OfType<Sprite>().Where(part => part.Picture == "memory-table").Select(part => part.Alpha).Append(seen).Max();
        }
        Assert.InRange(seen, 0.9f, 1);
    }

    /// <summary>The letters grow as long as the player reads: here, a minute for each page.</summary>
    [Theory]
    [InlineData(Texts.English), InlineData(Texts.German), InlineData(Texts.Korean)]
    public void The_growing_letters_of_the_heros_thoughts_fit_on_the_screen(string language)
    {
        world.TextMeasurer = new Typesetter();
        Texts.Language = language;
        Game.ProSv.PortNameLvl[0] = 3;
        var scene = world.LoadScene(new ManorScene()).Add(new SevenDaysScene());
        var (playing, largest) = (scene.Start(scene.Play()), Vector2.Zero);
        // 60,000 frames of 0.02 s are 20 minutes. Enter comes every 3000 frames, which is the
        // minute for each page.
        for (var i = 1; playing.IsRunning && i < 60_000; i++)
        {
            world.Advance(World.StepTime, i % 3000 == 0 ? new(PressedKeys: [Key.Enter]) : default);
            // Vector2.Max works on each axis alone, so the greatest width and the greatest height
            // may come from different moments or texts.
            if (scene.FindAll<Label>().FirstOrDefault(l => l.Parent is { IsHidden: false } && (l.Text == Texts.WhoHasTakenMy || l.Text == Texts.IHaveOnly7)) is { } words)
                largest = Vector2.Max(largest, words.TextSize * words.Scale);
        }
        Assert.False(playing.IsRunning);
        // The lower bound of 1 fails the test if neither text was ever found, as largest would
        // still be zero.
        Assert.InRange(largest.X, 1, 24.2f);
        Assert.InRange(largest.Y, 1, 4.65f);
    }
}
