namespace VellowMere;

/// <summary>Shoots out link by link, stays taut for a moment, and is gone.</summary>
public class StraightChain : Mask
{
    readonly Sprite links = new("chain-thrown", 24, 0.75f) { Pivot = new(1, 0.5f) };

    StraightChain() : base(0, 1) => Add(links);

    /// <summary>Over when it has arrived.</summary>
    public static Coroutine Throw(Vector3 from, Vector3 to, float speed)
    {
        var chain = World.Current.Add(new StraightChain { Layer = Engine.Layer.Blocks, DrawOrder = VisualEffect.InFrontOfBlocks });
        return chain.Start(chain.FlySteps(from, to, speed));
    }

    Steps FlySteps(Vector3 from, Vector3 to, float speed)
    {
        var way = to - from;
        Rotation = MathF.Atan2(way.Y, way.X) * 180 / MathF.PI;
        for (var left = 1f; left * way.Length() > 0.1f; left *= 1 - speed * (float)World.StepTime)
        {
            Width = (1 - left) * way.Length();
            links.X = Width / 2;
            Position = from + way * ((1 - left) / 2);
            yield return Step;
        }
        Start(FadeOut());
    }

    Steps FadeOut()
    {
        yield return Start(VisualEffect.FadeOutAndDestroy(links, 0.1f));
        Destroy();
    }
}
