namespace VellowMere;

/// <summary>Animations of nodes, as coroutines. Start one on the node that it animates: `yield return lady.Start(VisualEffect.Flash(lady, 0.1f));`
/// 
/// They advance in fixed steps of 0.02 s, the first immediately. Parameters that many of them share:
/// - `rate` (also `Elastic` in a name): ease-out; each step covers this share of the remaining way, for example 0.1;
/// - `speed`: a constant change per second, unless the effect says otherwise.</summary>
public static partial class VisualEffect
{
    const float StepTime = (float)World.StepTime;

    static bool IsFar(float from, float to, float tolerance = 0.01f) => MathF.Abs(to - from) > tolerance;
    static bool IsFar(Vector2 from, Vector2 to, float near = 0.01f) => Vector2.Distance(from, to) > near;

    static float Approach(float from, float to, float rate) => from + (to - from) * rate;
    static Vector2 Approach(Vector2 from, Vector2 to, float rate) => from + (to - from) * rate;
    static Colour Approach(Colour from, Colour to, float rate) =>
        new(Approach(from.R, to.R, rate), Approach(from.G, to.G, rate), Approach(from.B, to.B, rate), Approach(from.A, to.A, rate));

    /// <summary>Animates any value with ease-out while `node` exists: passes it to `setValue` in each step.</summary>
    public static Steps EaseOut(Node node, float start, float end, float rate, Action<float> setValue)
    {
        var value = start;
        do
        {
            setValue(value = Approach(value, end, rate));
            yield return Step;
        } while (node.IsAlive && IsFar(value, end));
        setValue(end);
    }

    /// <summary>Animates any value with ease-in and ease-out while `node` exists.</summary>
    public static Steps EaseInOut(Node node, float start, float end, double seconds, Action<float> setValue)
    {
        for (var time = 0.0; node.IsAlive && time < seconds;)
        {
            time += World.StepTime;
            var part = (float)Math.Min(1, time / seconds);
            setValue(float.Lerp(start, end, part * part * (3 - 2 * part)));
            yield return Step;
        }
    }

    /// <summary>Passes the values to `setValue`, one in each fixed step, while `node` exists.</summary>
    public static Steps PlayKeyframes(Node node, float[] values, Action<float> setValue)
    {
        foreach (var value in values)
        {
            if (!node.IsAlive) break;
            setValue(value);
            yield return Step;
        }
    }

    /// <summary>Draw order in front of all blocks, within `Layer.Blocks`.</summary>
    public const int FrontDrawOrder = 19;

    /// <summary>Adds a burst of particles in front of the blocks.</summary>
    public static ParticleEmitter PlayParticleAnimation(Vector2 position, EmitterSettings settings, float scale = 1) =>
        World.Current.Add(new ParticleEmitter(settings)
        {
            Position = position,
            UniformScale = scale,
            Layer = Layer.Blocks,
            DrawOrder = FrontDrawOrder,
        });

    /// <summary>Adds a flash that becomes a ring of light.</summary>
    public static void CreateFlashbang(Vector2 position, float scale = 1)
    {
        PlayParticleAnimation(position, Particles.FlashRing, scale);
        PlayParticleAnimation(position, Particles.Flashbang, scale);
    }
}
