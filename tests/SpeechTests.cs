namespace VellowMere;

/// <summary>Whoever speaks: word by word, page by page, and never past what the player has read.</summary>
public class SpeechTests
{
    sealed class Hall : SpeakingScene
    {
        public readonly PortraitFigure Lady;
        public Hall() => Add(new Node { Position = new(1, 2, 0), UniformScale = 1.5f }).Add(Lady = new(PortraitId.Chris) { Position = new(3, 4, 0), Rotation = 2 });
    }

    readonly World world = new(1);
    readonly Hall hall = new();

    public SpeechTests() => world.LoadScene(hall);

    void Play(double seconds, params Key[] keys)
    {
        world.Advance(0, new(PressedKeys: keys));
        for (var left = seconds; left > 0; left -= 0.02) world.Advance(0.02, new());
    }

    Label Words => hall.FindAll<Label>().First(label => label.Text != "");

    [Theory]
    [InlineData(Key.Space)]
    [InlineData(Key.Enter)]
    [InlineData(Key.Down)]
    public void A_tap_hurries_the_page_and_never_skips_the_next(Key tap)
    {
        var talk = hall.Say("One two three four five six seven.", "The second page.");
        Play(0.7);
        Assert.InRange(Words.VisibleWordCount, 1, 6);
        Play(0.2, tap);
        Assert.Equal(int.MaxValue, Words.VisibleWordCount);
        Play(5);
        Assert.StartsWith("One", Words.Text);
        Play(0.2, tap);
        Assert.Equal("The second page.", Words.Text);
        Assert.InRange(Words.VisibleWordCount, 1, 2);
        Play(5);
        Assert.True(talk.IsRunning);
        Play(1, tap);
        Assert.False(talk.IsRunning);
    }

    [Fact]
    public void A_long_text_turns_its_page_after_a_sentence_and_keeps_its_colour()
    {
        hall.Say(hall.Lady, $"<color=red>{string.Join(' ', Enumerable.Repeat("words", 12))}. {string.Join(' ', Enumerable.Repeat("more", 20))}</color> end");
        Play(8);
        Assert.EndsWith("words.", Words.Text);
        Play(8, Key.Enter);
        Assert.StartsWith("<color=red>more", Words.Text);
        Assert.EndsWith("</color> end", Words.Text);
    }

    [Theory]
    [InlineData(0.1)]
    [InlineData(0.6)]
    [InlineData(5)]
    public void A_portrait_hangs_again_exactly_where_it_hung(double firstTap)
    {
        (object, object, object, object, object, object) Hangs() => (hall.Lady.Position, hall.Lady.Scale, hall.Lady.Rotation, hall.Lady.WorldLayer, hall.Lady.WorldDrawOrder, hall.Lady.EyeLight);
        var before = Hangs();
        for (var i = 0; i < 3; i++)
        {
            var talk = hall.Say(hall.Lady, "And you look confused.");
            Play(firstTap, []);
            Assert.NotEqual(before, Hangs());
            for (var tap = 0; tap < 3 && talk.IsRunning; tap++) Play(1, Key.Space);
            Assert.False(talk.IsRunning);
            Assert.Equal(before, Hangs());
        }
        Assert.Single(hall.Children);
    }

    /// <summary>On the last stretch: words flare up in it and are over, and behind it is the wall with the eyes.</summary>
    [Fact]
    public void The_awakened_portrait_speaks_in_its_own_colours()
    {
        Shows.AllFall(PortraitId.Chris);
        var hall = world.LoadScene(new VellowMere.Hall());
        hall.Add(new SpeakingPort()).SpeakingModeOn(hall.Beaten, Texts.KjhagkJfkdSkjfigJk);
        Play(6);
        Assert.InRange(hall.Beaten.Flash, 0, 0.02f);
        Assert.DoesNotContain(hall.FindAll<Sprite>(), sprite => sprite.Picture == "hall-gap");
    }

    [Fact]
    public void At_the_end_of_a_run_taps_only_turn_pages()
    {
        var box = hall.Add(new SpeakingHero { InGameOver = true });
        box.SpeakingMode(["One two three four five six seven."]);
        Play(0.6);
        Play(0.1, Key.Space);
        Assert.InRange(Words.VisibleWordCount, 1, 6);
    }

    [Fact]
    public void A_cry_stands_for_its_time_whatever_the_player_does()
    {
        var cry = hall.Say(["Aaagh!"], seconds: 3);
        for (var i = 0; i < 14; i++) Play(0.2, Key.Space);
        Assert.True(cry.IsRunning);
        Play(1);
        Assert.False(cry.IsRunning);
    }

    [Fact]
    public void Every_mood_belongs_to_a_text_and_has_its_picture()
    {
        foreach (var (text, page, speaker, mood) in Moods.Lines())
        {
            Assert.All(Texts.Languages, language => Assert.True(TextTable.Find(text, language).Length >= 1, text));
            Assert.Equal(mood, Moods.Of(TextTable.Find(text, Texts.English)[page - 1], speaker == "man"));
        }
        foreach (var (_, _, speaker, mood) in Moods.Lines())
            foreach (var face in speaker == "man" ? (Sprite[])[new SpeakingMan { Mood = mood }, new SpeakingMan { Mood = mood, Open = true }] : [.. Enum.GetValues<PortraitId>().Select(who => new PortraitFigure(who) { Mood = mood })])
                Assert.True(File.Exists(Path.Combine(Desktop.Assets.Folder("pictures"), $"{face.Picture}.svg")), face.Picture);
    }
}
