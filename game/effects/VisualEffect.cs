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

    static bool Far(float from, float to, float near = 0.01f) => MathF.Abs(to - from) > near;
    static bool Far(Vector3 from, Vector3 to, float near = 0.01f) => Vector3.Distance(from, to) > near;

    static float Toward(float from, float to, float rate) => from + (to - from) * rate;
    static Vector2 Toward(Vector2 from, Vector2 to, float rate) => from + (to - from) * rate;
    static Vector3 Toward(Vector3 from, Vector3 to, float rate) => from + (to - from) * rate;
    static Colour Toward(Colour from, Colour to, float rate) =>
        new(Toward(from.R, to.R, rate), Toward(from.G, to.G, rate), Toward(from.B, to.B, rate), Toward(from.A, to.A, rate));

    /// <summary>From one value to the other. Keeps its own count, so of two effects on one object the one started last is seen.</summary>
    public static Steps ByShare(Node what, float start, float end, float rate, Action<float> set)
    {
        var value = start;
        do
        {
            set(value = Toward(value, end, rate));
            yield return Step;
        } while (what.IsAlive && Far(value, end));
        set(end);
    }

    /// <summary>For whatever moves in its own way: in so many seconds from one value to the other, softly at both ends.</summary>
    public static Steps Glide(Node what, float from, float to, double seconds, Action<float> set)
    {
        for (var time = 0.0; what.IsAlive && time < seconds;)
        {
            time += World.StepTime;
            var part = (float)Math.Min(1, time / seconds);
            set(float.Lerp(from, to, part * part * (3 - 2 * part)));
            yield return Step;
        }
    }

    /// <summary>For a motion that is drawn, not reckoned: one of these values after the other, a step each.</summary>
    public static Steps StepThrough(Node what, float[] values, Action<float> set)
    {
        foreach (var value in values)
        {
            if (!what.IsAlive) break;
            set(value);
            yield return Step;
        }
    }

    /// <summary>In Layer.Blocks: drawn over all blocks.</summary>
    public const int OverBlocks = 19;

    /// <summary>A burst in front of the blocks.</summary>
    public static ParticleEmitter PlayParticleAnimation(Vector3 at, EmitterSettings burst, float size = 1) =>
        World.Current.Add(new ParticleEmitter(burst) { Position = at, UniformScale = size, Layer = Layer.Blocks, DrawOrder = OverBlocks });

    /// <summary>A flash that bursts into a ring of light.</summary>
    public static void CreateFlashbang(Vector3 at, float size = 1)
    {
        PlayParticleAnimation(at, Bursts.FlashRing, size);
        PlayParticleAnimation(at, Bursts.Flashbang, size);
    }
}
