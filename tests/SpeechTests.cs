/*
 * Tests how speech is paged, timed and skipped in a dialogue scene, and how a speaking portrait
 * moves. Say starts a talk in the test hall; Play then sends keys and lets time pass, and the
 * tests read the visible label and whether the talk is still running. Two tests work with
 * SpeakingPort and SpeakingHero instead, which they add to a scene themselves. The last one
 * compares the table of moods with the texts and picture files.
 */
namespace VellowMere;

public class SpeechTests
{
    sealed class TestHall : DialogueScene
    {
        public readonly PortraitFigure Lady;
        /// <summary>
        /// The portrait hangs under a moved and scaled parent and is itself rotated, so a return
        /// that ignored the parent's transform would show up as a difference.
        /// </summary>
        public TestHall() => Add(new Node { Position = new(1, 2), UniformScale = 1.5f }).Add(Lady = new(PortraitId.Chris) { Position = new(3, 4), Rotation = 2 });
    }

    readonly World world = new(1);
    readonly TestHall hall = new();

    public SpeechTests() => world.LoadScene(hall);

    void Play(double seconds, params Key[] keys)
    {
        // The keys go into one frame of zero length, so they count as a single press before time
        // runs on in frames of 0.02 s without input.
        world.Advance(0, new(PressedKeys: keys));
        for (var left = seconds; left > 0; left -= 0.02) world.Advance(0.02, new());
    }

    /// <summary>
    /// Searched anew at each use; First throws if no label has text.
    /// </summary>
    Label SpeechLabel => hall.FindAll<Label>().First(label => label.Text != "");

    [Theory]
    [InlineData(Key.Space)]
    [InlineData(Key.Enter)]
    [InlineData(Key.Down)]
    public void The_first_press_completes_the_page_and_the_second_turns_it(Key key)
    {
        var talk = hall.Say("One two three four five six seven.", "The second page.");
        Play(0.7);
        Assert.InRange(SpeechLabel.VisibleWordCount, 1, 6);
        Play(0.2, key);
        // int.MaxValue stands for the whole page, without a word limit.
        Assert.Equal(int.MaxValue, SpeechLabel.VisibleWordCount);
        // A finished page must wait for a press, however long that takes.
        Play(5);
        Assert.StartsWith("One", SpeechLabel.Text);
        Play(0.2, key);
        Assert.Equal("The second page.", SpeechLabel.Text);
        Assert.InRange(SpeechLabel.VisibleWordCount, 1, 2);
        // Here the page completes by itself in 5 s, so a single press is then enough to end the
        // talk.
        Play(5);
        Assert.True(talk.IsRunning);
        Play(1, key);
        Assert.False(talk.IsRunning);
    }

    [Fact]
    public void A_long_text_is_split_after_a_sentence_and_keeps_its_colour()
    {
        hall.Say(hall.Lady, $"<color=red>{string.Join(' ', Enumerable.Repeat("words", 12))}. {string.Join(' ', Enumerable.Repeat("more", 20))}</color> end");
        Play(8);
        // The page breaks after the sentence of 12 words. The colour is still open there, so the
        // next page has to begin with the tag again.
        Assert.EndsWith("words.", SpeechLabel.Text);
        Play(8, Key.Enter);
        Assert.StartsWith("<color=red>more", SpeechLabel.Text);
        Assert.EndsWith("</color> end", SpeechLabel.Text);
    }

    [Theory]
    [InlineData(0.1)]
    [InlineData(0.6)]
    [InlineData(5)]
    public void A_portrait_returns_to_its_place_after_speaking(double secondsUntilFirstPress)
    {
        (object, object, object, object, object, object) Hangs() => (hall.Lady.Position, hall.Lady.Scale, hall.Lady.Rotation, hall.Lady.WorldLayer, hall.Lady.WorldDrawOrder, hall.Lady.EyeBrightness);
        // The values are boxed and compared by value, so the portrait must return exactly, without
        // rounding errors.
        var before = Hangs();
        // Three rounds would reveal a small shift that adds up from one talk to the next.
        for (var i = 0; i < 3; i++)
        {
            var talk = hall.Say(hall.Lady, "And you look confused.");
            Play(secondsUntilFirstPress, []);
            Assert.NotEqual(before, Hangs());
            // If the page is still appearing, one press completes it and another ends the talk;
            // the third is spare. The second played after each press leaves time for the way back.
            for (var tap = 0; tap < 3 && talk.IsRunning; tap++) Play(1, Key.Space);
            Assert.False(talk.IsRunning);
            Assert.Equal(before, Hangs());
        }
        // Only the portrait's parent node may remain, so the talk has removed what it added.
        Assert.Single(hall.Children);
    }

    /// <summary>Once all portraits are defeated for good, the last one stays on the wall while it speaks, and flashes with each word.</summary>
    [Fact]
    public void The_last_portrait_does_not_stay_lit_up_while_speaking()
    {
        // Must come before the hall is created, so that the scene is built with the portraits
        // already defeated.
        Previews.DefeatAllPortraits(PortraitId.Chris);
        var hall = world.LoadScene(new VellowMere.Hall());
        hall.Add(new SpeakingPort()).SpeakingModeOn(hall.BeatenPortrait, Texts.KjhagkJfkdSkjfigJk);
        Play(6);
        Assert.InRange(hall.BeatenPortrait.Flash, 0, 0.02f);
        // The gap picture would mean that the portrait had left its place on the wall.
        Assert.DoesNotContain(hall.FindAll<Sprite>(), sprite => sprite.Picture == "hall-gap");
    }

    [Fact]
    public void At_the_end_of_a_run_a_press_does_not_show_the_whole_page()
    {
        var box = hall.Add(new SpeakingHero { InGameOver = true });
        box.SpeakingMode(["One two three four five six seven."]);
        Play(0.6);
        Play(0.1, Key.Space);
        // These are the seven words of the first test, where 0.7 s is too short to show them all,
        // so a full page could only come from the press.
        Assert.InRange(SpeechLabel.VisibleWordCount, 1, 6);
    }

    [Fact]
    public void A_scream_cannot_be_skipped()
    {
        var cry = hall.Say(["Aaagh!"], seconds: 3);
        // Fourteen presses over 2.8 s stay just below the 3 s of the scream. It then ends by time
        // alone.
        for (var i = 0; i < 14; i++) Play(0.2, Key.Space);
        Assert.True(cry.IsRunning);
        Play(1);
        Assert.False(cry.IsRunning);
    }

    [Fact]
    public void Every_mood_has_a_text_and_a_picture()
    {
        foreach (var (text, page, speaker, mood) in Moods.ReadTable())
        {
            Assert.All(Texts.Languages, language => Assert.True(TextTable.GetPages(text, language).Length >= 1, text));
            // Pages in the table count from 1, array indexes from 0. The mood is looked up by the
            // English text, and by whether the man speaks.
            Assert.Equal(mood, Moods.GetMood(TextTable.GetPages(text, Texts.English)[page - 1], speaker == "man"));
        }
        foreach (var (_, _, speaker, mood) in Moods.ReadTable())
            foreach (var face in speaker == "man" ? HeroFaces(mood) : PortraitFaces(mood))
                Assert.True(File.Exists(Path.Combine(Desktop.Assets.GetFolder("pictures"), $"{face.Picture}.svg")), face.Picture);

        static Sprite[] HeroFaces(Mood mood) => [new HeroFromFront { Mood = mood }, new HeroFromFront { Mood = mood, IsMouthOpen = true }];
        static Sprite[] PortraitFaces(Mood mood) => [.. Enum.GetValues<PortraitId>().Select(who => new PortraitFigure(who) { Mood = mood })];
    }
}
