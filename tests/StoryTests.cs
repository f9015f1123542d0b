using VellowMere.Desktop;

namespace VellowMere;

/// <summary>The scenes between the battles, read by somebody in a hurry.</summary>
public class StoryTests
{
    readonly World world = new();

    /// <summary>How many seconds it takes.</summary>
    double Plays(StoryScene scene)
    {
        var from = world.Time;
        var manor = world.LoadScene(new Manor());
        manor.Add(scene);
        var playing = scene.Start(scene.Play());
        while (playing.IsRunning && world.Time < 200) world.Advance(World.StepTime, new(PressedKeys: [Key.Space]));
        Assert.False(playing.IsRunning);
        Assert.Empty(world.Errors);
        return world.Time - from;
    }

    /// <summary>Nothing shortens them, and no pause in them is lost.</summary>
    [Fact]
    public void Openings_take_their_time()
    {
        Assert.Equal(10.2, Plays(new Notices()), 1);
        Assert.Equal(3.4, Plays(new SceneOpeningShort()), 1);
        Assert.Equal(34.3, Plays(new SceneOpening()), 1);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void After_each_of_the_first_victories_a_scene_is_told_to_its_end(int victories)
    {
        (Game.ProSv.PortNameLvl[0], Game.PortPrevCrack, Game.StageRedFrag) = (victories, true, 7);
        Plays(StorySceneTable.SceneFor(PortraitId.Chris, victories)!);
        Assert.Equal(victories == 0 ? 0 : 7, Game.MonSv.RedFrag);
        Assert.Equal(victories == 3, Game.ProSv.EndTime == TimeLimit.InSevenDays);
    }

    /// <summary>The one thing that he has found out by the second fall.</summary>
    [Fact]
    public void Who_reads_fast_sees_the_four_at_their_table()
    {
        Game.ProSv = new() { PortNameLvl = [33, 30, 20], PortStat = [Fate.Fallen, Fate.Stands, Fate.Stands], PrevPort = PortraitId.Old, EndTime = TimeLimit.InSevenDays };
        Game.DueStory = new() { PrevPort = PortraitId.Old, Level = 30, Asked = true };
        var scene = world.LoadScene(new Manor()).Add(new Demise());
        var (playing, seen) = (scene.Start(scene.Play()), 0f);
        while (playing.IsRunning && world.Time < 200)
        {
            world.Press(Key.Space);
            seen = scene.Children.OfType<Sprite>().Where(part => part.Picture == "memory-table").Select(part => part.Alpha).Append(seen).Max();
        }
        Assert.InRange(seen, 0.9f, 1);
    }

    /// <summary>However long he reads what is said in between: the words stay between the looks that close round them.</summary>
    [Theory]
    [InlineData(Texts.English), InlineData(Texts.German), InlineData(Texts.Korean)]
    public void What_he_cannot_stop_thinking_fits_the_picture(string language)
    {
        world.TextMeasurer = new Letters();
        Texts.Language = language;
        Game.ProSv.PortNameLvl[0] = 3;
        var scene = world.LoadScene(new Manor()).Add(new SevenDays());
        var (playing, largest) = (scene.Start(scene.Play()), Vector2.Zero);
        for (var i = 1; playing.IsRunning && i < 60_000; i++)
        {
            world.Advance(World.StepTime, i % 3000 == 0 ? new(PressedKeys: [Key.Enter]) : default);        // a page a minute
            if (scene.FindAll<Label>().FirstOrDefault(l => l.Parent is { IsHidden: false } && (l.Text == Texts.WhoHasTakenMy || l.Text == Texts.IHaveOnly7)) is { } words)
                largest = Vector2.Max(largest, words.TextSize * words.Scale);
        }
        Assert.False(playing.IsRunning);
        Assert.InRange(largest.X, 1, 24.2f);
        Assert.InRange(largest.Y, 1, 4.65f);
    }
}
