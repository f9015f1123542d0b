using System.Numerics;

namespace VellowMere.Engine;

/// <summary>How a burst or a stream looks. Lengths are units, times seconds, angles degrees; pairs are "from, to".</summary>
public sealed record EmitterSettings
{
    /// <summary>Spark, shard, smoke ...: a picture in assets/pictures, or "" for a soft dot.</summary>
    public string Picture { get; init; } = "";
    /// <summary>How long new ones appear; 0 all at once.</summary>
    public float EmissionDuration { get; init; }
    public int Count { get; init; } = 20;
    public (float, float) Lifetime { get; init; } = (0.4f, 0.8f);
    public (float, float) Speed { get; init; } = (1, 4);
    /// <summary>They fly up, spread over so many degrees; 360 is every way.</summary>
    public float Spread { get; init; } = 360;
    /// <summary>They appear anywhere in a rectangle of this size.</summary>
    public (float Width, float Height) SpawnArea { get; init; }
    public float Gravity { get; init; }
    /// <summary>Part of the speed that is left after a second.</summary>
    public float SpeedRetention { get; init; } = 1;
    public (float, float) Size { get; init; } = (0.2f, 0.05f);
    public (float, float) Spin { get; init; }
    public Colour Colour { get; init; } = Colour.White;
    public Colour? EndColour { get; init; }
    public bool IsAdditive { get; init; } = true;
    public bool Loops { get; init; }
    /// <summary>Flies ahead of a stream until that stops: a picture twice as wide as high, drawn as it flies to the right, and its length.</summary>
    public (string Picture, float Length)? Head { get; init; }
}

/// <summary>Plays a burst where it stands, in the size of its own scale, and goes when its time is up.
/// Only the painter lets the single particles fly, so they cost nothing where nobody looks.</summary>
public class ParticleEmitter(EmitterSettings burst) : Drawable
{
    public struct Particle
    {
        public Vector2 Position, Velocity;
        public float Age, Lifetime, Size, Rotation, Spin;
    }

    readonly List<Particle> particles = [];
    Random? random;
    int seed = 1;
    double lastSimulatedTime = -1, startTime;
    float emissionRemainder;
    Vector2 lastPosition;
    bool isStopped;

    public EmitterSettings Settings { get; } = burst;
    /// <summary>Until the last one is gone.</summary>
    public float TotalDuration => Settings.EmissionDuration + Settings.Lifetime.Item2;

    protected override void OnCreated()
    {
        startTime = World.Time;
        seed = (int)World.StepCount * 31 + (int)(X * 7) + (int)(Y * 13);
        if (!Settings.Loops) DestroyAfter(TotalDuration);
        if (Settings.Head is var (picture, length)) Start(MoveHead(Add(new Sprite(picture, length, length / 2) { Pivot = new(0.7f, 0.5f), IsHidden = true })));
    }

    IEnumerator<Wait> MoveHead(Sprite head)
    {
        var from = WorldPosition;
        while (!isStopped)
        {
            yield return Wait.Step;
            var way = WorldPosition - from;
            if (way != Vector3.Zero) (head.IsHidden, head.Rotation) = (false, MathF.Atan2(way.Y, way.X) * 180 / MathF.PI - WorldRotation);
            from = WorldPosition;
        }
        head.Destroy();
    }

    /// <summary>No new ones; those in the air fly on, then it goes.</summary>
    public void Stop()
    {
        if (isStopped) return;
        isStopped = true;
        DestroyAfter(Settings.Lifetime.Item2);
    }

    /// <summary>The specks as they are now, in units of the world: they stay behind where the object moves on.</summary>
    public ReadOnlySpan<Particle> Simulate()
    {
        var now = World.Time + World.InterpolationFactor * World.StepTime;
        var m = GetInterpolatedWorldMatrix();
        var here = m.Translation;
        if (lastSimulatedTime < 0) (lastSimulatedTime, lastPosition) = (startTime, here);
        var dt = (float)Math.Min(now - lastSimulatedTime, 1);
        lastSimulatedTime = now;
        for (var i = particles.Count - 1; i >= 0; i--)
        {
            var s = particles[i];
            s.Age += dt;
            if (s.Age >= s.Lifetime) { particles[i] = particles[^1]; particles.RemoveAt(particles.Count - 1); continue; }
            particles[i] = MoveParticle(s, dt, GetUniformScale(m));
        }
        var fresh = CountNewParticles(now, dt);
        for (var i = 1; i <= fresh; i++)
        {
            var part = Settings.EmissionDuration > 0 ? (float)i / fresh : 0;       // a stream spreads over the time and the way since the last picture
            particles.Add(CreateParticle(m, Vector2.Lerp(lastPosition, here, part), dt * (1 - part)));
        }
        lastPosition = here;
        return System.Runtime.InteropServices.CollectionsMarshal.AsSpan(particles);
    }

    static float GetUniformScale(Matrix3x2 m) => MathF.Sqrt(MathF.Abs(m.GetDeterminant()));

    int CountNewParticles(double now, float dt)
    {
        if (isStopped) return 0;
        if (Settings.EmissionDuration <= 0 && !Settings.Loops) { isStopped = true; return Settings.Count; }
        if (!Settings.Loops && now - startTime > Settings.EmissionDuration) return 0;
        emissionRemainder += Settings.Count / Math.Max(Settings.EmissionDuration, 0.02f) * dt;
        var n = (int)emissionRemainder;
        emissionRemainder -= n;
        return n;
    }

    Particle CreateParticle(Matrix3x2 m, Vector2 here, float age)
    {
        var dice = this.random ??= new(seed);
        float Between((float, float) r) => r.Item1 + (r.Item2 - r.Item1) * dice.NextSingle();
        var angle = (90 + (dice.NextSingle() - 0.5f) * Settings.Spread) * MathF.PI / 180;
        var at = new Vector2((dice.NextSingle() - 0.5f) * Settings.SpawnArea.Width, (dice.NextSingle() - 0.5f) * Settings.SpawnArea.Height);
        var speed = new Vector2(MathF.Cos(angle), MathF.Sin(angle)) * Between(Settings.Speed);
        var (scale, size) = (GetUniformScale(m), 0.6f + 0.4f * dice.NextSingle());
        var s = new Particle
        {
            Position = Vector2.TransformNormal(at, m) + here, Velocity = Vector2.TransformNormal(speed, m), Lifetime = Between(Settings.Lifetime),
            Size = size * scale, Rotation = Settings.Spin == default ? 0 : dice.NextSingle() * 360, Spin = Between(Settings.Spin),
        };
        return MoveParticle(s with { Age = age }, age, scale);
    }

    Particle MoveParticle(Particle s, float dt, float scale)
    {
        s.Velocity = s.Velocity * MathF.Pow(Settings.SpeedRetention, dt) - new Vector2(0, Settings.Gravity * scale * dt);
        s.Position += s.Velocity * dt;
        s.Rotation += s.Spin * dt;
        return s;
    }
}
