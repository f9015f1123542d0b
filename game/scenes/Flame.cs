namespace VellowMere;

/// <summary>A flickering flame. Its position is the lower end. Each step overwrites its scale: scale the parent instead.</summary>
class Flame : Sprite
{
    public Flame(string picture, float width, float height) : base(picture, width, height) => Pivot = new(0.5f, 0);

    /// <summary>Returns the brightness of a flickering candle at a time in seconds: 0.8 to 1.</summary>
    public static float GetBrightness(double time) => 0.9f + 0.1f * FastMath.Sin((float)time * 5) * FastMath.Sin((float)time * 1.7f);

    protected override void OnCreated()
    {
        var timeOffset = WorldPosition.X;                       // so that no two flicker in step
        RepeatEvery(Step, () =>
        {
            var time = (float)World.Time + timeOffset;
            Scale = new(1, 1 + 0.08f * FastMath.Sin(time * 9) * FastMath.Sin(time * 2.3f));
        });
    }
}
