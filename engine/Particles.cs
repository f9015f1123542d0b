using System.Numerics;

namespace VellowMere.Engine;

/// <summary>How a burst or a stream looks. Lengths are units, times seconds, angles degrees; pairs are "from, to".</summary>
public sealed record Burst
{
    /// <summary>Spark, shard, smoke ...: a picture in assets/pictures, or "" for a soft dot.</summary>
    public string Picture { get; init; } = "";
    /// <summary>How long new ones appear; 0 all at once.</summary>
    public float Duration { get; init; }
    public int Count { get; init; } = 20;
    public (float, float) Life { get; init; } = (0.4f, 0.8f);
    public (float, float) Speed { get; init; } = (1, 4);
    /// <summary>They fly up, spread over so many degrees; 360 is every way.</summary>
    public float Spread { get; init; } = 360;
    /// <summary>They appear anywhere in a rectangle of this size.</summary>
    public (float Width, float Height) From { get; init; }
    public float Gravity { get; init; }
    /// <summary>Part of the speed that is left after a second.</summary>
    public float Drag { get; init; } = 1;
    public (float, float) Size { get; init; } = (0.2f, 0.05f);
    public (float, float) Spin { get; init; }
    public Colour Colour { get; init; } = Colour.White;
    public Colour? EndColour { get; init; }
    public bool Glows { get; init; } = true;
    public bool Loops { get; init; }
    /// <summary>Flies ahead of a stream until that stops: a picture twice as wide as high, drawn as it flies to the right, and its length.</summary>
    public (string Picture, float Length)? Head { get; init; }
}

/// <summary>Plays a burst where it stands, in the size of its own scale, and goes when its time is up.
/// Only the painter lets the single particles fly, so they cost nothing where nobody looks.</summary>
public class Particles(Burst burst) : Drawable
{
    public struct Speck
    {
        public Vector2 At, Speed;
        public float Age, Life, Size, Turn, Spin;
    }

    readonly List<Speck> specks = [];
    Random? dice;
    int seed = 1;
    double drawn = -1, begun;
    float owed;
    Vector2 last;
    bool stopped;

    public Burst Burst { get; } = burst;
    /// <summary>Until the last one is gone.</summary>
    public float Duration => Burst.Duration + Burst.Life.Item2;

    protected override void Created()
    {
        begun = World.Time;
        seed = (int)World.Steps * 31 + (int)(X * 7) + (int)(Y * 13);
        if (!Burst.Loops) DestroyAfter(Duration);
        if (Burst.Head is var (picture, length)) Start(FlyAhead(Add(new Sprite(picture, length, length / 2) { Pivot = new(0.7f, 0.5f), Hidden = true })));
    }

    IEnumerator<Wait> FlyAhead(Sprite head)
    {
        var from = WorldPlace;
        while (!stopped)
        {
            yield return Wait.Step;
            var way = WorldPlace - from;
            if (way != Vector3.Zero) (head.Hidden, head.Turn) = (false, MathF.Atan2(way.Y, way.X) * 180 / MathF.PI - WorldTurn);
            from = WorldPlace;
        }
        head.Destroy();
    }

    /// <summary>No new ones; those in the air fly on, then it goes.</summary>
    public void Stop()
    {
        if (stopped) return;
        stopped = true;
        DestroyAfter(Burst.Life.Item2);
    }

    /// <summary>The specks as they are now, in units of the world: they stay behind where the object moves on.</summary>
    public ReadOnlySpan<Speck> Fly()
    {
        var now = World.Time + World.Blend * World.StepTime;
        var m = DrawnMatrix();
        var here = m.Translation;
        if (drawn < 0) (drawn, last) = (begun, here);
        var dt = (float)Math.Min(now - drawn, 1);
        drawn = now;
        for (var i = specks.Count - 1; i >= 0; i--)
        {
            var s = specks[i];
            s.Age += dt;
            if (s.Age >= s.Life) { specks[i] = specks[^1]; specks.RemoveAt(specks.Count - 1); continue; }
            specks[i] = Move(s, dt, Scaled(m));
        }
        var fresh = Fresh(now, dt);
        for (var i = 1; i <= fresh; i++)
        {
            var part = Burst.Duration > 0 ? (float)i / fresh : 0;       // a stream spreads over the time and the way since the last picture
            specks.Add(Make(m, Vector2.Lerp(last, here, part), dt * (1 - part)));
        }
        last = here;
        return System.Runtime.InteropServices.CollectionsMarshal.AsSpan(specks);
    }

    static float Scaled(Matrix3x2 m) => MathF.Sqrt(MathF.Abs(m.GetDeterminant()));

    int Fresh(double now, float dt)
    {
        if (stopped) return 0;
        if (Burst.Duration <= 0 && !Burst.Loops) { stopped = true; return Burst.Count; }
        if (!Burst.Loops && now - begun > Burst.Duration) return 0;
        owed += Burst.Count / Math.Max(Burst.Duration, 0.02f) * dt;
        var n = (int)owed;
        owed -= n;
        return n;
    }

    Speck Make(Matrix3x2 m, Vector2 here, float age)
    {
        var dice = this.dice ??= new(seed);
        float Between((float, float) r) => r.Item1 + (r.Item2 - r.Item1) * dice.NextSingle();
        var angle = (90 + (dice.NextSingle() - 0.5f) * Burst.Spread) * MathF.PI / 180;
        var at = new Vector2((dice.NextSingle() - 0.5f) * Burst.From.Width, (dice.NextSingle() - 0.5f) * Burst.From.Height);
        var speed = new Vector2(MathF.Cos(angle), MathF.Sin(angle)) * Between(Burst.Speed);
        var (scale, size) = (Scaled(m), 0.6f + 0.4f * dice.NextSingle());
        var s = new Speck
        {
            At = Vector2.TransformNormal(at, m) + here, Speed = Vector2.TransformNormal(speed, m), Life = Between(Burst.Life),
            Size = size * scale, Turn = Burst.Spin == default ? 0 : dice.NextSingle() * 360, Spin = Between(Burst.Spin),
        };
        return Move(s with { Age = age }, age, scale);
    }

    Speck Move(Speck s, float dt, float scale)
    {
        s.Speed = s.Speed * MathF.Pow(Burst.Drag, dt) - new Vector2(0, Burst.Gravity * scale * dt);
        s.At += s.Speed * dt;
        s.Turn += s.Spin * dt;
        return s;
    }
}
