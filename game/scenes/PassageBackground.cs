namespace VellowMere;

/// <summary>A dark passage, the background of the menu. Its candle flickers even during a pause.</summary>
public class PassageBackground : Node
{
    readonly Sprite glow;

    public PassageBackground(float candleX = 11.9f)
    {
        Add(new Sprite("menu-wall"));
        Add(glow = new("glow-candle", 11, 11) { Position = new(candleX, -1.8f) });
        Add(new Sprite("relic-candle", 2.9f, 2.9f) { Position = new(candleX, -2.5f) });
    }

    protected override void OnCreated() => RepeatEvery(Frame, () => glow.Alpha = Flame.GetBrightness(World.RealTime));
}
