namespace VellowMere;

/// <summary>Everything that moves, fades, flashes, shakes or bursts. An effect is a coroutine: start it on the object that it
/// should end with, `yield return Start(Effects.ChangeAlphaElastic(dark, 0, 1, 0.1f))` to wait for it.
/// 
/// The first change happens inside the call that starts it, each later one after a physics step, so the start
/// value itself is never seen. There are four kinds of motion:
/// - by share (most, "Elastic" too): each step covers `rate` of what is left, and it is over when nearly there;
/// - by speed: the same amount each step, until the target is reached;
/// - for a time (Shake, Glide, StepThrough);
/// - without an end, until stopped (Spin, Hover, CircularMove, FlashList, BlinkChangingListSize).
/// 
/// What needs no coroutine is a property: Alpha, Tint, Flash, Scale, Layer, DrawOrder.</summary>
public static partial class VisualEffect
{
    const float StepTime = (float)World.StepTime;

    static bool IsFar(float from, float to, float tolerance = 0.01f) => MathF.Abs(to - from) > tolerance;
    static bool IsFar(Vector3 from, Vector3 to, float near = 0.01f) => Vector3.Distance(from, to) > near;

    static float Approach(float from, float to, float rate) => from + (to - from) * rate;
    static Vector2 Approach(Vector2 from, Vector2 to, float rate) => from + (to - from) * rate;
    static Vector3 Approach(Vector3 from, Vector3 to, float rate) => from + (to - from) * rate;
    static Colour Approach(Colour from, Colour to, float rate) =>
        new(Approach(from.R, to.R, rate), Approach(from.G, to.G, rate), Approach(from.B, to.B, rate), Approach(from.A, to.A, rate));

    /// <summary>From one value to the other. Keeps its own count, so of two effects on one object the one started last is seen.</summary>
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

    /// <summary>For whatever moves in its own way: in so many seconds from one value to the other, softly at both ends.</summary>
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

    /// <summary>For a motion that is drawn, not reckoned: one of these values after the other, a step each.</summary>
    public static Steps PlayKeyframes(Node node, float[] values, Action<float> setValue)
    {
        foreach (var value in values)
        {
            if (!node.IsAlive) break;
            setValue(value);
            yield return Step;
        }
    }

    /// <summary>In Layer.Blocks: drawn over all blocks.</summary>
    public const int InFrontOfBlocks = 19;

    /// <summary>A burst in front of the blocks.</summary>
    public static ParticleEmitter PlayParticleAnimation(Vector3 position, EmitterSettings settings, float scale = 1) =>
        World.Current.Add(new ParticleEmitter(settings) { Position = position, UniformScale = scale, Layer = Layer.Blocks, DrawOrder = InFrontOfBlocks });

    /// <summary>A flash that bursts into a ring of light.</summary>
    public static void CreateFlashbang(Vector3 position, float scale = 1)
    {
        PlayParticleAnimation(position, Particles.FlashRing, scale);
        PlayParticleAnimation(position, Particles.Flashbang, scale);
    }
}
