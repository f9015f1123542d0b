namespace VellowMere;

/// <summary>Flights, turns, bobbing and shaking.</summary>
public static partial class Effects
{
    /// <summary>To a point of the world; it stays where the last step left it, a hair before the target.</summary>
    public static Steps StraightMoveElastic(Node what, Vector3 to, float rate)
    {
        do
        {
            what.WorldPlace = Toward(what.WorldPlace, to, rate);
            yield return Step;
        } while (what.Alive && Far(what.WorldPlace, to));
    }

    /// <summary>To a point relative to its parent.</summary>
    public static Steps StraightMoveElasticLocal(Node what, Vector3 to, float rate, float near = 0.1f)
    {
        do
        {
            what.Place = Toward(what.Place, to, rate);
            yield return Step;
        } while (what.Alive && Far(what.Place, to, near));
        what.Place = to;
    }

    /// <summary>Toward a point relative to its parent, along its own axes. Speed is the share covered in a second.</summary>
    public static Steps DirectionalMoveLocal(Node what, Vector3 to, float speed)
    {
        do
        {
            MoveOwn(what, to - what.Place, speed);
            yield return Step;
        } while (what.Alive && Far(what.Place, to));
    }

    /// <summary>Like DirectionalMoveLocal, to a point of the world, and exactly there in the end.</summary>
    public static Steps DirectionalBulletMove(Node what, Vector3 to, float speed)
    {
        do
        {
            MoveOwn(what, to - what.WorldPlace, speed);
            yield return Step;
        } while (what.Alive && Far(what.WorldPlace, to, 0.1f));
        what.WorldPlace = to;
    }

    static void MoveOwn(Node what, Vector3 way, float speed)
    {
        way *= StepTime * speed;
        what.MoveOwn(way.X, way.Y);
        what.Place += new Vector3(0, 0, way.Z);
    }

    /// <summary>A throw that takes about 2 / speed seconds. On the way it rises by half the height, or dips if that is negative.</summary>
    public static Steps ArcMove(Node what, Vector3 to, float height, float speed)
    {
        var (from, s) = (what.WorldPlace, 0f);
        do
        {
            s += StepTime * speed;
            what.WorldPlace = new(from.X + s * (to.X - from.X) / 2, from.Y + s * (to.Y - from.Y + 2 * height) / 2 - s * s * height / 2, to.Z);
            yield return Step;
        } while (what.Alive && s < 2 && Far(what.WorldPlace, to, 0.5f));
        what.WorldPlace = to;
    }

    /// <summary>Straight down, faster and faster, to this height in its parent.</summary>
    public static Steps Fall(Node what, float ground)
    {
        for (var speed = 0f; what.Alive && what.Y > ground; speed += 15 * StepTime)
        {
            what.Y -= speed * StepTime;
            yield return Step;
        }
    }

    /// <summary>Round a point of the world until stopped; counter-clockwise, or clockwise if the period is negative.</summary>
    public static Steps CircularMove(Node what, Vector3 middle, float startAngle, float period, float radius)
    {
        for (var angle = startAngle; what.Alive;)
        {
            angle += MathF.Tau / period * StepTime;
            what.WorldPlace = middle + radius * new Vector3(FastMath.Cos(angle), FastMath.Sin(angle), 0);
            yield return Step;
        }
    }

    /// <summary>Bobs up and down where it stands, as long as the test holds; it stays where it is then.</summary>
    public static Steps Hover(Node what, float speed, float amplitude, Func<bool> goesOn)
    {
        var (middle, time) = (what.WorldPlace, 0f);
        do
        {
            time += StepTime;
            what.WorldPlace = middle with { Y = middle.Y + FastMath.Sin(time * speed) * amplitude };
            yield return Step;
        } while (what.Alive && goesOn());
    }

    /// <summary>Trembles round its place of rest (relative to its parent), and stands there afterwards, also if it is stopped.</summary>
    public static Steps Shake(Node what, Vector3 rest, float duration, float magnitude)
    {
        var over = World.Current.Time + duration - StepTime / 100;
        try
        {
            while (what.Alive && World.Current.Time < over)
            {
                what.Place = rest + InCircle() * magnitude;
                yield return Step;
            }
        }
        finally { what.Place = rest; }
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
        while (what.Alive)
        {
            what.Turn += degrees;
            yield return Step;
        }
    }

    /// <summary>A quarter turn clockwise that gets faster and faster: eight steps. The jewels of a piece change places by it, and stay upright.</summary>
    public static Steps SpinQuarter(Node what, params Node[] upright)
    {
        var (from, turned) = (what.Turn, 0f);
        for (var by = 1.6f; what.Alive && turned < 90; by *= 1.6f)
        {
            turned = MathF.Min(turned + by, 90);
            what.Turn = from - turned;
            foreach (var part in upright) part.Turn = -what.Turn;
            yield return Step;
        }
    }
}
