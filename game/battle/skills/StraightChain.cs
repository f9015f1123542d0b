namespace VellowMere;

/// <summary>An iron chain that is thrown from one point to another and then fades.</summary>
public class StraightChain : Mask
{
    readonly Sprite links = new("chain-thrown", 24, 0.75f) { Pivot = new(1, 0.5f) };

    StraightChain() : base(0, 1) => Add(links);

    /// <summary>Throws an iron chain, which flies by `speed` * 2 % of the remaining way in each fixed step.</summary>
    public static Coroutine Throw(Vector2 from, Vector2 to, float speed)
    {
        var chain = World.Current.Add(new StraightChain { Layer = Engine.Layer.Blocks, DrawOrder = VisualEffect.FrontDrawOrder });
        return chain.Start(chain.FlySteps(from, to, speed));
    }

    Steps FlySteps(Vector2 from, Vector2 to, float speed)
    {
        var path = to - from;
        Rotation = MathF.Atan2(path.Y, path.X) * 180 / MathF.PI;
        for (var left = 1f; left * path.Length() > 0.1f; left *= 1 - speed * (float)World.StepTime)
        {
            Width = (1 - left) * path.Length();
            links.X = Width / 2;
            Position = from + path * ((1 - left) / 2);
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
