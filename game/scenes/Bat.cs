namespace VellowMere;

/// <summary>A bat that flaps its wings. `wingSpeed` is in radians per second.</summary>
class Bat(float width, float wingSpeed) : Sprite("bat", width, width / 2)
{
    protected override void OnCreated() =>
        RepeatEvery(Step, () => Scale = new(1, 0.7f + 0.3f * FastMath.Sin((float)World.Time * wingSpeed + X)));
}
