namespace VellowMere;

/// <summary>The lit window in the manor's tower. It flickers, and sometimes goes out for a moment.</summary>
class LitWindow() : Sprite("title-window", 2.52f, 2.73f)
{
    protected override void OnCreated() => RepeatEvery(Step, Flicker);

    void Flicker()
    {
        var time = (float)World.Time;
        Alpha = time % 17 > 16.6f ? 0 : 0.88f + 0.12f * FastMath.Sin(time * 7) * FastMath.Sin(time * 2.9f);
    }
}
