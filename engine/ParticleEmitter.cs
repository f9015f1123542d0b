using System.Numerics;

namespace VellowMere.Engine;

/// <summary>Settings of a particle effect, in units, seconds and degrees. Lifetime, speed and spin are ranges of random values.</summary>
public sealed record EmitterSettings
{
    /// <summary>File name in assets/pictures without extension. An empty name draws soft dots.</summary>
    public string Picture { get; init; } = "";
    /// <summary>Time over which the particles appear. 0 emits all at once.</summary>
    public float EmissionDuration { get; init; }
    public int Count { get; init; } = 20;
    public (float, float) Lifetime { get; init; } = (0.4f, 0.8f);
    public (float, float) Speed { get; init; } = (1, 4);
    /// <summary>Angle of the upward cone in which the particles fly. 360 is every direction.</summary>
    public float SpreadAngle { get; init; } = 360;
    /// <summary>Size of the rectangle in which the particles appear.</summary>
    public (float Width, float Height) SpawnArea { get; init; }
    /// <summary>Downward acceleration in units per second squared.</summary>
    public float Gravity { get; init; }
    /// <summary>Part of the speed that is left after one second.</summary>
    public float SpeedRetention { get; init; } = 1;
    /// <summary>Size at the start and end of a particle's life, randomly up to 40 % smaller.</summary>
    public (float, float) Size { get; init; } = (0.2f, 0.05f);
    public (float, float) Spin { get; init; }
    public Colour Colour { get; init; } = Colour.White;
    /// <summary>Colour at the end of a particle's life. Null fades out.</summary>
    public Colour? EndColour { get; init; }
    public bool IsAdditive { get; init; } = true;
    /// <summary>Whether emission repeats until <see cref="ParticleEmitter.Stop"/> is called.</summary>
    public bool Loops { get; init; }
    /// <summary>A sprite that flies ahead of the particles. Its picture points right, twice as long as high.</summary>
    public (string Picture, float Length)? LeadingSprite { get; init; }
}

/// <summary>Plays a particle effect, then destroys itself. Particles are simulated only by the renderer.</summary>
public class ParticleEmitter(EmitterSettings settings) : Drawable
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

    public EmitterSettings Settings { get; } = settings;
    /// <summary>Seconds until the last particle is gone.</summary>
    public float TotalDuration => Settings.EmissionDuration + Settings.Lifetime.Item2;

    protected override void OnCreated()
    {
        startTime = World.Time;
        seed = (int)World.StepCount * 31 + (int)(X * 7) + (int)(Y * 13);
        if (!Settings.Loops) DestroyAfter(TotalDuration);
        if (Settings.LeadingSprite is not var (picture, length)) return;
        var leader = new Sprite(picture, length, length / 2) { Pivot = new(0.7f, 0.5f), IsHidden = true };
        Start(MoveLeadingSprite(Add(leader)));
    }

    IEnumerator<Wait> MoveLeadingSprite(Sprite sprite)
    {
        var from = WorldPosition;
        while (!isStopped)
        {
            yield return Wait.Step;
            var movement = WorldPosition - from;
            if (movement != Vector2.Zero)
            {
                sprite.IsHidden = false;
                sprite.Rotation = MathF.Atan2(movement.Y, movement.X) * 180 / MathF.PI - WorldRotation;
            }
            from = WorldPosition;
        }
        sprite.Destroy();
    }

    /// <summary>Stops the emission. The node is destroyed after the last particle.</summary>
    public void Stop()
    {
        if (isStopped) return;
        isStopped = true;
        DestroyAfter(Settings.Lifetime.Item2);
    }

    /// <summary>Moves the particles to the current time and returns them in world coordinates.</summary>
    public ReadOnlySpan<Particle> Simulate()
    {
        var now = World.Time + World.InterpolationFactor * World.StepTime;
        var matrix = GetInterpolatedWorldMatrix();
        var position = matrix.Translation;
        if (lastSimulatedTime < 0) (lastSimulatedTime, lastPosition) = (startTime, position);
        var dt = (float)Math.Min(now - lastSimulatedTime, 1);
        lastSimulatedTime = now;
        for (var i = particles.Count - 1; i >= 0; i--)
        {
            var particle = particles[i];
            particle.Age += dt;
            if (particle.Age >= particle.Lifetime)
            {
                particles[i] = particles[^1];
                particles.RemoveAt(particles.Count - 1);
                continue;
            }
            particles[i] = MoveParticle(particle, dt, GetUniformScale(matrix));
        }
        var newCount = CountNewParticles(now, dt);
        for (var i = 1; i <= newCount; i++)
        {
            // spread over the time and distance since the last frame
            var fraction = Settings.EmissionDuration > 0 ? (float)i / newCount : 0;
            particles.Add(CreateParticle(matrix, Vector2.Lerp(lastPosition, position, fraction), dt * (1 - fraction)));
        }
        lastPosition = position;
        return System.Runtime.InteropServices.CollectionsMarshal.AsSpan(particles);
    }

    static float GetUniformScale(Matrix3x2 matrix) => MathF.Sqrt(MathF.Abs(matrix.GetDeterminant()));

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

    Particle CreateParticle(Matrix3x2 matrix, Vector2 position, float age)
    {
        var dice = random ??= new(seed);
        float Between((float, float) r) => r.Item1 + (r.Item2 - r.Item1) * dice.NextSingle();
        var angle = (90 + (dice.NextSingle() - 0.5f) * Settings.SpreadAngle) * MathF.PI / 180;
        var area = Settings.SpawnArea;
        var offset = new Vector2((dice.NextSingle() - 0.5f) * area.Width, (dice.NextSingle() - 0.5f) * area.Height);
        var speed = new Vector2(MathF.Cos(angle), MathF.Sin(angle)) * Between(Settings.Speed);
        var scale = GetUniformScale(matrix);
        var size = 0.6f + 0.4f * dice.NextSingle();
        var particle = new Particle
        {
            Position = Vector2.TransformNormal(offset, matrix) + position,
            Velocity = Vector2.TransformNormal(speed, matrix),
            Lifetime = Between(Settings.Lifetime),
            Size = size * scale,
            Rotation = Settings.Spin == default ? 0 : dice.NextSingle() * 360,
            Spin = Between(Settings.Spin),
        };
        return MoveParticle(particle with { Age = age }, age, scale);
    }

    Particle MoveParticle(Particle particle, float dt, float scale)
    {
        particle.Velocity = particle.Velocity * MathF.Pow(Settings.SpeedRetention, dt) - new Vector2(0, Settings.Gravity * scale * dt);
        particle.Position += particle.Velocity * dt;
        particle.Rotation += particle.Spin * dt;
        return particle;
    }
}
