namespace VellowMere;

/// <summary>Two candles on a wall.</summary>
public class Sconce : Node
{
    readonly Sprite glow = new("glow-candle", 9.5f, 9.5f) { Y = 1.2f };
    readonly Node[] wicks;

    public Sconce()
    {
        Add(glow);
        Add(new Sprite("hall-sconce", 1.9f, 3.3f));
        Vector2[] wickPositions = [new(-0.53f, 0.7f), new(0.53f, 0.55f)];
        wicks = [.. wickPositions.Select(at => Add(new Node { Position = at, Children = { new Flame("candle-flame", 0.36f, 0.58f) } }))];
    }

    /// <summary>Light of the candles, from 0 (out) to 1.</summary>
    public float Brightness { get; set; } = 1;

    protected override void OnCreated()
    {
        var timeOffset = WorldPosition.X;                       // so that no two flicker in step
        RepeatEvery(Step, () =>
        {
            glow.Alpha = Brightness * Flame.GetBrightness(World.Time + timeOffset);
            foreach (var wick in wicks) wick.UniformScale = Brightness;
        });
    }
}
