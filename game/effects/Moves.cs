namespace VellowMere;

/// <summary>This part moves, rotates and shakes nodes.</summary>
public static partial class VisualEffect
{
    /// <summary>Moves a node to a point in the world with ease-out. Stops at most 0.01 units short.</summary>
    public static Steps StraightMoveElastic(Node node, Vector2 target, float rate)
    {
        do
        {
            node.WorldPosition = Approach(node.WorldPosition, target, rate);
            yield return Step;
        } while (node.IsAlive && IsFar(node.WorldPosition, target));
    }

    /// <summary>Moves a node to a point relative to its parent with ease-out. Jumps over the last `tolerance` units.</summary>
    public static Steps StraightMoveElasticLocal(Node node, Vector2 target, float rate, float tolerance = 0.1f)
    {
        do
        {
            node.Position = Approach(node.Position, target, rate);
            yield return Step;
        } while (node.IsAlive && IsFar(node.Position, target, tolerance));
        node.Position = target;
    }

    /// <summary>Moves a node to a point relative to its parent, in each step by `speed` * 2 % of the remaining way. A rotated node flies in a curve.</summary>
    public static Steps DirectionalMoveLocal(Node node, Vector2 target, float speed)
    {
        do
        {
            node.MoveLocal(StepTime * speed * (target - node.Position));
            yield return Step;
        } while (node.IsAlive && IsFar(node.Position, target));
    }

    /// <summary>Moves a node to a point in the world, in each step by `speed` * 2 % of the remaining way. A rotated node flies in a curve.</summary>
    public static Steps DirectionalBulletMove(Node node, Vector2 target, float speed)
    {
        do
        {
            node.MoveLocal(StepTime * speed * (target - node.WorldPosition));
            yield return Step;
        } while (node.IsAlive && IsFar(node.WorldPosition, target, 0.1f));
        node.WorldPosition = target;
    }

    /// <summary>Throws a node in an arc to a point in the world, within 2 / `speed` seconds. Halfway, the node is `height` / 2 units above the straight line.</summary>
    public static Steps ArcMove(Node node, Vector2 target, float height, float speed)
    {
        var from = node.WorldPosition;
        var s = 0f;
        do
        {
            s += StepTime * speed;
            var x = from.X + s * (target.X - from.X) / 2;
            var y = from.Y + s * (target.Y - from.Y + 2 * height) / 2 - s * s * height / 2;
            node.WorldPosition = new(x, y);
            yield return Step;
        } while (node.IsAlive && s < 2 && IsFar(node.WorldPosition, target, 0.5f));
        node.WorldPosition = target;
    }

    /// <summary>Lets a node fall faster and faster down to `groundY`, relative to its parent.</summary>
    public static Steps Fall(Node node, float groundY)
    {
        for (var speed = 0f; node.IsAlive && node.Y > groundY; speed += 15 * StepTime)
        {
            node.Y -= speed * StepTime;
            yield return Step;
        }
    }

    /// <summary>Moves a node in circles round a point in the world until stopped. `startAngle` is in radians. Clockwise if `secondsPerTurn` is negative.</summary>
    public static Steps CircularMove(Node node, Vector2 centre, float startAngle, float secondsPerTurn, float radius)
    {
        for (var angle = startAngle; node.IsAlive;)
        {
            angle += MathF.Tau / secondsPerTurn * StepTime;
            node.WorldPosition = centre + radius * new Vector2(FastMath.Cos(angle), FastMath.Sin(angle));
            yield return Step;
        }
    }

    /// <summary>Lets a node bob up and down until `canContinue` returns false. `speed` is in radians per second.</summary>
    public static Steps Hover(Node node, float speed, float amplitude, Func<bool> canContinue)
    {
        var middle = node.WorldPosition;
        var time = 0f;
        do
        {
            time += StepTime;
            node.WorldPosition = middle with { Y = middle.Y + FastMath.Sin(time * speed) * amplitude };
            yield return Step;
        } while (node.IsAlive && canContinue());
    }

    /// <summary>Shakes a node round `restPosition`, relative to its parent. The node returns there even if the effect is stopped.</summary>
    public static Steps Shake(Node node, Vector2 restPosition, float seconds, float magnitude)
    {
        var over = World.Current.Time + seconds - StepTime / 100;
        try
        {
            while (node.IsAlive && World.Current.Time < over)
            {
                node.Position = restPosition + GetRandomPointInCircle() * magnitude;
                yield return Step;
            }
        }
        finally { node.Position = restPosition; }
    }

    static Vector2 GetRandomPointInCircle()
    {
        while (true)
        {
            var p = GetRandomPointNear(default, 1, 1);
            if (p.Length() <= 1) return p;
        }
    }

    public static Vector2 GetRandomPointNear(Vector2 centre, float maxOffsetX, float maxOffsetY) =>
        centre + new Vector2(maxOffsetX * GetRandomOffset(), maxOffsetY * GetRandomOffset());

    static float GetRandomOffset() => World.Current.Random.NextSingle() * 2 - 1;

    /// <summary>Rotates a node until stopped, clockwise if `degreesPerStep` is negative.</summary>
    public static Steps Spin(Node node, float degreesPerStep)
    {
        while (node.IsAlive)
        {
            node.Rotation += degreesPerStep;
            yield return Step;
        }
    }

    /// <summary>Rotates a node by 90 degrees clockwise, faster and faster.</summary>
    public static Steps SpinQuarter(Node node, params Node[] uprightChildren)
    {
        var from = node.Rotation;
        var turned = 0f;
        for (var by = 1.6f; node.IsAlive && turned < 90; by *= 1.6f)
        {
            turned = MathF.Min(turned + by, 90);
            node.Rotation = from - turned;
            foreach (var part in uprightChildren) part.Rotation = -node.Rotation;
            yield return Step;
        }
    }
}
