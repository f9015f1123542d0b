namespace VellowMere;

/// The servants' passage, with a candle on a shelf. It burns in the pause, too.
public class Passage : Node
{
    readonly Sprite glow = new("glow-candle", 11, 11) { Place = new(11.9f, -1.8f, 0) };

    public Passage()
    {
        Add(new Sprite("menu-wall", Picture.Width, Picture.Height));
        Add(glow);
        Add(new Sprite("relic-candle", 2.9f, 2.9f) { Place = new(11.9f, -2.5f, 0) });
    }

    protected override void Created() => Start(Flicker());

    Steps Flicker()
    {
        while (true)
        {
            var time = (float)World.RealTime;
            glow.Alpha = 0.9f + 0.1f * FastMath.Sin(time * 5) * FastMath.Sin(time * 1.7f);
            yield return Frame;
        }
    }
}
