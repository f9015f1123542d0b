namespace VellowMere;

/// <summary>Shoots out link by link, stays taut for a moment, and is gone.</summary>
public class StraightChain : Mask
{
    readonly Sprite links = new("chain-thrown", 24, 0.75f) { Pivot = new(1, 0.5f) };

    StraightChain() : base(0, 1) => Add(links);

    /// <summary>Over when it has arrived.</summary>
    public static Coroutine Throw(Vector3 from, Vector3 to, float speed)
    {
        var chain = World.Current.Add(new StraightChain { Layer = Engine.Layer.Blocks, DrawOrder = VisualEffect.OverBlocks });
        return chain.Start(chain.Fly(from, to, speed));
    }

    Steps Fly(Vector3 from, Vector3 to, float speed)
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
        Start(LetGo());
    }

    Steps LetGo()
    {
        yield return Start(VisualEffect.FadeAway(links, 0.1f));
        Destroy();
    }
}
