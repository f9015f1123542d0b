/*
 * Checks the size, blinking, placing and drawing order of the texts that FloatingTexts.Show puts
 * into the active scene. Most tests show texts in a bare World and let time pass; the last one
 * needs a whole Battle, because it compares a number with a speaking portrait.
 */
namespace VellowMere;

public class FloatingTextsTests
{
    /// <summary>
    /// Size grows far more slowly than the amount: 16 times the damage gives less than three times
    /// the size.
    /// </summary>
    [Theory]
    [InlineData(0.08f, 10, 0.112f)]
    [InlineData(0.08f, 160, 0.3f)]
    public void Larger_amounts_have_a_larger_font_size(float size, float amount, float expectedSize) =>
        Assert.Equal(expectedSize, FloatingTexts.ScaledSize(size, amount), 0.0001f);

    [Fact]
    public void Floating_texts_blink_fade_and_are_removed()
    {
        var world = new World();
        FloatingTexts.Show("-12", default, 2, 0.1f);
        var text = world.Find<Label>()!;
        var inks = new List<Colour>();
        for (var t = 0; t < 50; t++)
        {
            world.Advance(0.02);
            // Notes changes rather than distinct colours, so a colour that returns while blinking
            // counts again.
            if (inks.LastOrDefault() != text.TextColour) inks.Add(text.TextColour);
        }
        Assert.Equal(5, inks.Count);
        Assert.True(text.Alpha is > 0 and < 1);
        // The text is still fading after 1 second and must be gone by 1.6, along with its
        // coroutine.
        world.Play(0.6);
        Assert.Equal((null, 0), (world.Find<Label>(), world.RunningCoroutineCount));
    }

    [Theory]
    [InlineData(7, 5)]
    [InlineData(21, 13)]                                        // a corner, below the health numbers
    public void Floating_texts_do_not_overlap(float x, float y)
    {
        var world = new World();
        foreach (var text in (string[])["-10", "-120", "-10", "-50"]) FloatingTexts.Show(text, new(x, y), 9, 0.1f);
        var texts = world.ActiveScene.Children.OfType<Label>().ToList();
        // Each pair is compared once, right after showing and again a second later, as the texts
        // may have moved.
        for (var i = 0; i < 2; i++, world.Play(1))
            foreach (var (one, other) in texts.SelectMany((one, at) => texts.Skip(at + 1).Select(other => (one, other))))
                Assert.True(
                    AreApart(one.X, other.X, one.TextSize.X, other.TextSize.X) || AreApart(one.Y, other.Y, 0.8f, 0.8f),
                    $"{one.Text} at {one.Position}, {other.Text} at {other.Position}");
    }

    [Fact]
    public void Floating_texts_do_not_cover_the_health_numbers_at_the_top()
    {
        var world = new World();
        FloatingTexts.Show("-15%", new(20.7f, 12.7f), 20, 0.1f);
        world.Play(4);
        // Asked for at a height of 12.7, the text must stay at 12.1 or lower.
        Assert.InRange(world.Find<Label>()!.Y, 11, 12.1f);
    }

    /// <summary>A portrait often speaks just after it has been hit.</summary>
    [Fact]
    public void Damage_numbers_are_drawn_in_front_of_a_speaking_portrait()
    {
        var battle = new Battle().WaitForPlayerTurn();
        var portrait = battle.Grid.Christina;
        portrait.Start(portrait.PortraitTalk(Texts.ItSMyMistake));
        Assert.True(battle.WaitFor(() => battle.World.Find<BattleBalloon>() != null));
        FloatingTexts.Show("-110", portrait.WorldPosition, 2, 0.3f);
        var number = battle.World.ActiveScene.FindAll<Label>().First(label => label.Text == "-110");
        // Tuples compare the layer first and the draw order only within the same layer; a tie
        // would fail.
        Assert.All(portrait.FindAll<Node>(), part => Assert.True((part.WorldLayer, part.WorldDrawOrder).CompareTo((number.WorldLayer, number.WorldDrawOrder)) < 0));
    }

    /// <summary>
    /// True if the centres are further apart than half of both sizes together. The slack of 0.01
    /// lets touching texts pass: two heights of 0.8 need more than 0.79.
    /// </summary>
    static bool AreApart(float position, float otherPosition, float size, float otherSize) =>
        MathF.Abs(position - otherPosition) > (size + otherSize) / 2 - 0.01f;
}
