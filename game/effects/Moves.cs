namespace VellowMere;

/// <summary>Flights, turns, bobbing and shaking.</summary>
public static partial class VisualEffect
{
    /// <summary>To a point of the world; it stays where the last step left it, a hair before the target.</summary>
    public static Steps StraightMoveElastic(Node node, Vector3 target, float rate)
    {
        do
        {
            node.WorldPosition = Approach(node.WorldPosition, target, rate);
            yield return Step;
        } while (node.IsAlive && IsFar(node.WorldPosition, target));
    }

    /// <summary>To a point relative to its parent.</summary>
    public static Steps StraightMoveElasticLocal(Node node, Vector3 target, float rate, float tolerance = 0.1f)
    {
        do
        {
            node.Position = Approach(node.Position, target, rate);
            yield return Step;
        } while (node.IsAlive && IsFar(node.Position, target, tolerance));
        node.Position = target;
    }

    /// <summary>Toward a point relative to its parent, along its own axes. Speed is the share covered in a second.</summary>
    public static Steps DirectionalMoveLocal(Node node, Vector3 target, float speed)
    {
        do
        {
            MoveAlongOwnAxes(node, target - node.Position, speed);
            yield return Step;
        } while (node.IsAlive && IsFar(node.Position, target));
    }

    /// <summary>Like DirectionalMoveLocal, to a point of the world, and exactly there in the end.</summary>
    public static Steps DirectionalBulletMove(Node node, Vector3 target, float speed)
    {
        do
        {
            MoveAlongOwnAxes(node, target - node.WorldPosition, speed);
            yield return Step;
        } while (node.IsAlive && IsFar(node.WorldPosition, target, 0.1f));
        node.WorldPosition = target;
    }

    static void MoveAlongOwnAxes(Node node, Vector3 offset, float speed)
    {
        offset *= StepTime * speed;
        node.MoveLocal(offset.X, offset.Y);
        node.Position += new Vector3(0, 0, offset.Z);
    }

    /// <summary>A throw that takes about 2 / speed seconds. On the way it rises by half the height, or dips if that is negative.</summary>
    public static Steps ArcMove(Node node, Vector3 target, float height, float speed)
    {
        var (from, s) = (node.WorldPosition, 0f);
        do
        {
            s += StepTime * speed;
            node.WorldPosition = new(from.X + s * (target.X - from.X) / 2, from.Y + s * (target.Y - from.Y + 2 * height) / 2 - s * s * height / 2, target.Z);
            yield return Step;
        } while (node.IsAlive && s < 2 && IsFar(node.WorldPosition, target, 0.5f));
        node.WorldPosition = target;
    }

    /// <summary>Straight down, faster and faster, to this height in its parent.</summary>
    public static Steps Fall(Node node, float groundY)
    {
        for (var speed = 0f; node.IsAlive && node.Y > groundY; speed += 15 * StepTime)
        {
            node.Y -= speed * StepTime;
            yield return Step;
        }
    }

    /// <summary>Round a point of the world until stopped; counter-clockwise, or clockwise if the period is negative.</summary>
    public static Steps CircularMove(Node node, Vector3 centre, float startAngle, float secondsPerTurn, float radius)
    {
        for (var angle = startAngle; node.IsAlive;)
        {
            angle += MathF.Tau / secondsPerTurn * StepTime;
            node.WorldPosition = centre + radius * new Vector3(FastMath.Cos(angle), FastMath.Sin(angle), 0);
            yield return Step;
        }
    }

    /// <summary>Bobs up and down where it stands, as long as the test holds; it stays where it is then.</summary>
    public static Steps Hover(Node node, float speed, float amplitude, Func<bool> canContinue)
    {
        var (middle, time) = (node.WorldPosition, 0f);
        do
        {
            time += StepTime;
            node.WorldPosition = middle with { Y = middle.Y + FastMath.Sin(time * speed) * amplitude };
            yield return Step;
        } while (node.IsAlive && canContinue());
    }

    /// <summary>Trembles round its place of rest (relative to its parent), and stands there afterwards, also if it is stopped.</summary>
    public static Steps Shake(Node node, Vector3 restPosition, float seconds, float magnitude)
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

    static Vector3 GetRandomPointInCircle()
    {
        while (true)
        {
            var p = GetRandomPointNear(default, 1, 1);
            if (p.Length() <= 1) return p;
        }
    }

    /// <summary>Somewhere near a place, at most so far from it to the side and up or down.</summary>
    public static Vector3 GetRandomPointNear(Vector3 centre, float maxX, float maxY) => centre + new Vector3(maxX * GetRandomOffset(), maxY * GetRandomOffset(), 0);

    static float GetRandomOffset() => World.Current.Random.NextSingle() * 2 - 1;

    /// <summary>Turns by as many degrees each step, until stopped.</summary>
    public static Steps Spin(Node node, float degreesPerStep)
    {
        while (node.IsAlive)
        {
            node.Rotation += degreesPerStep;
            yield return Step;
        }
    }

    /// <summary>A quarter turn clockwise that gets faster and faster: eight steps. The jewels of a piece change places by it, and stay upright.</summary>
    public static Steps SpinQuarter(Node node, params Node[] uprightChildren)
    {
        var (from, turned) = (node.Rotation, 0f);
        for (var by = 1.6f; node.IsAlive && turned < 90; by *= 1.6f)
        {
            turned = MathF.Min(turned + by, 90);
            node.Rotation = from - turned;
            foreach (var part in uprightChildren) part.Rotation = -node.Rotation;
            yield return Step;
        }
    }
}
