namespace VellowMere;

/// Of a candle or a torch: it stands on its foot and never stands still.
class Flame : Sprite
{
    public Flame(string picture, float width, float height) : base(picture, width, height) => Pivot = new(0.5f, 0);

    protected override void Created() => Start(Flicker());

    Steps Flicker()
    {
        var foot = WorldPlace.X;                                // no two in step
        while (true)
        {
            var time = (float)World.Time + foot;
            Scale = new(1, 1 + 0.08f * FastMath.Sin(time * 9) * FastMath.Sin(time * 2.3f));
            yield return Step;
        }
    }
}
