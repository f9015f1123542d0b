namespace VellowMere;

public class FloatingTextsTests
{
    [Theory]
    [InlineData(0.08f, 10, 0.112f)]
    [InlineData(0.08f, 160, 0.3f)]
    public void LargerAmountsAreLarger(float size, float amount, float shown) => Assert.Equal(shown, FloatingTexts.ScaledSize(size, amount), 0.0001f);

    [Fact]
    public void TheyBlinkFadeAndLeaveNothing()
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
        for (var t = 0; t < 30; t++) world.Advance(0.02);
        Assert.Equal((null, 0), (world.Find<Label>(), world.RunningRoutines));
    }
}
