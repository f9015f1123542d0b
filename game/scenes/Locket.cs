namespace VellowMere;

/// <summary>It hung on his chest; now it hangs from his hand, and swings until it has come to rest.</summary>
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
