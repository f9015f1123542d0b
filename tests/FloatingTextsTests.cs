namespace VellowMere;

public class FloatingTextsTests
{
    [Theory]
    [InlineData(0.08f, 10, 0.112f)]
    [InlineData(0.08f, 160, 0.3f)]
    public void Larger_amounts_are_larger(float size, float amount, float shown) => Assert.Equal(shown, FloatingTexts.ScaledSize(size, amount), 0.0001f);

    [Fact]
    public void Texts_blink_fade_and_leave_nothing()
    {
        var world = new World();
        FloatingTexts.Show("-12", default, 2, 0.1f);
        var text = world.Find<Label>()!;
        var inks = new List<Colour>();
        for (var t = 0; t < 50; t++)
        {
            world.Advance(0.02);
            if (inks.LastOrDefault() != text.Ink) inks.Add(text.Ink);
        }
        Assert.Equal(5, inks.Count);
        Assert.True(text.Alpha is > 0 and < 1);
        world.Play(0.6);
        Assert.Equal((null, 0), (world.Find<Label>(), world.RunningRoutines));
    }

    [Theory]
    [InlineData(5, 1)]
    [InlineData(13, -1)]        // below the counters
    public void Older_texts_make_room(float height, int way)
    {
        var world = new World();
        for (var i = 0; i < 3; i++) FloatingTexts.Show("-12", new(0, height, 0), 9, 0.1f);
        world.Play(1.2);
        var places = world.Active.Children.OfType<Label>().Select(l => way * (l.Y - height)).ToList();
        Assert.Equal(0, places[2]);
        Assert.True(places[1] > 0.5f && places[0] > places[1] + 0.5f, string.Join(" ", places));
    }
}
