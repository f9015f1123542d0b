namespace VellowMere;

/// <summary>Flights, turns, bobbing and shaking.</summary>
public static partial class VisualEffect
{
    /// <summary>To a point of the world; it stays where the last step left it, a hair before the target.</summary>
    public static Steps StraightMoveElastic(Node what, Vector3 to, float rate)
    {
        do
        {
            what.WorldPosition = Toward(what.WorldPosition, to, rate);
            yield return Step;
        } while (what.IsAlive && Far(what.WorldPosition, to));
    }

    /// <summary>To a point relative to its parent.</summary>
    public static Steps StraightMoveElasticLocal(Node what, Vector3 to, float rate, float near = 0.1f)
    {
        do
        {
            what.Position = Toward(what.Position, to, rate);
            yield return Step;
        } while (what.IsAlive && Far(what.Position, to, near));
        what.Position = to;
    }

    /// <summary>Toward a point relative to its parent, along its own axes. Speed is the share covered in a second.</summary>
    public static Steps DirectionalMoveLocal(Node what, Vector3 to, float speed)
    {
        do
        {
            MoveOwn(what, to - what.Position, speed);
            yield return Step;
        } while (what.IsAlive && Far(what.Position, to));
    }

    /// <summary>Like DirectionalMoveLocal, to a point of the world, and exactly there in the end.</summary>
    public static Steps DirectionalBulletMove(Node what, Vector3 to, float speed)
    {
        do
        {
            MoveOwn(what, to - what.WorldPosition, speed);
            yield return Step;
        } while (what.IsAlive && Far(what.WorldPosition, to, 0.1f));
        what.WorldPosition = to;
    }

    static void MoveOwn(Node what, Vector3 way, float speed)
    {
        way *= StepTime * speed;
        what.MoveLocal(way.X, way.Y);
        what.Position += new Vector3(0, 0, way.Z);
    }

    /// <summary>A throw that takes about 2 / speed seconds. On the way it rises by half the height, or dips if that is negative.</summary>
    public static Steps ArcMove(Node what, Vector3 to, float height, float speed)
    {
        var (from, s) = (what.WorldPosition, 0f);
        do
        {
            s += StepTime * speed;
            what.WorldPosition = new(from.X + s * (to.X - from.X) / 2, from.Y + s * (to.Y - from.Y + 2 * height) / 2 - s * s * height / 2, to.Z);
            yield return Step;
        } while (what.IsAlive && s < 2 && Far(what.WorldPosition, to, 0.5f));
        what.WorldPosition = to;
    }

    /// <summary>Straight down, faster and faster, to this height in its parent.</summary>
    public static Steps Fall(Node what, float ground)
    {
        for (var speed = 0f; what.IsAlive && what.Y > ground; speed += 15 * StepTime)
        {
            what.Y -= speed * StepTime;
            yield return Step;
        }
    }

    /// <summary>Round a point of the world until stopped; counter-clockwise, or clockwise if the period is negative.</summary>
    public static Steps CircularMove(Node what, Vector3 middle, float startAngle, float period, float radius)
    {
        for (var angle = startAngle; what.IsAlive;)
        {
            angle += MathF.Tau / period * StepTime;
            what.WorldPosition = middle + radius * new Vector3(FastMath.Cos(angle), FastMath.Sin(angle), 0);
            yield return Step;
        }
    }

    /// <summary>Bobs up and down where it stands, as long as the test holds; it stays where it is then.</summary>
    public static Steps Hover(Node what, float speed, float amplitude, Func<bool> goesOn)
    {
        var (middle, time) = (what.WorldPosition, 0f);
        do
        {
            time += StepTime;
            what.WorldPosition = middle with { Y = middle.Y + FastMath.Sin(time * speed) * amplitude };
            yield return Step;
        } while (what.IsAlive && goesOn());
    }

    /// <summary>Trembles round its place of rest (relative to its parent), and stands there afterwards, also if it is stopped.</summary>
    public static Steps Shake(Node what, Vector3 rest, float duration, float magnitude)
    {
        var over = World.Current.Time + duration - StepTime / 100;
        try
        {
            while (what.IsAlive && World.Current.Time < over)
            {
                what.Position = rest + InCircle() * magnitude;
                yield return Step;
            }
        }
        finally { what.Position = rest; }
    }

    static Vector3 InCircle()
    {
        while (true)
        {
            var p = Around(default, 1, 1);
            if (p.Length() <= 1) return p;
        }
    }

    /// <summary>Somewhere near a place, at most so far from it to the side and up or down.</summary>
    public static Vector3 Around(Vector3 middle, float x, float y) => middle + new Vector3(x * Either(), y * Either(), 0);

    static float Either() => World.Current.Random.NextSingle() * 2 - 1;

    /// <summary>Turns by as many degrees each step, until stopped.</summary>
    public static Steps Spin(Node what, float degrees)
    {
        while (what.IsAlive)
        {
            what.Rotation += degrees;
            yield return Step;
        }
    }

    /// <summary>A quarter turn clockwise that gets faster and faster: eight steps. The jewels of a piece change places by it, and stay upright.</summary>
    public static Steps SpinQuarter(Node what, params Node[] upright)
    {
        var (from, turned) = (what.Rotation, 0f);
        for (var by = 1.6f; what.IsAlive && turned < 90; by *= 1.6f)
        {
            turned = MathF.Min(turned + by, 90);
            what.Rotation = from - turned;
            foreach (var part in upright) part.Rotation = -what.Rotation;
            yield return Step;
        }
    }
}
