namespace VellowMere;

/// <summary>A locket that hangs from the hero's hand and swings until it comes to rest.</summary>
class Locket : Sprite
{
    public Locket() : base("locket", 0.62f, 1.7f) => Pivot = new(0.5f, 1);

    protected override void OnCreated() => Start(Swing());

    Steps Swing()
    {
        for (var time = 0f; ; time += (float)World.StepTime)
        {
            Rotation = 9 * MathF.Exp(-time) * MathF.Sin(5 * time) - Parent!.WorldRotation;
            yield return Step;
        }
    }
}
