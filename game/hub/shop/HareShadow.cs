/*
 * Runs an endless idle animation in front of a still backdrop. OnReady starts AnimateHare, which
 * turns the hare node and both ears once per step. The body and ears are children of that node, so
 * its sway carries them along.
 */
namespace VellowMere;

/// <summary>A moving shadow-puppet hare in the shop.</summary>
public class HareShadow : Node
{
    readonly Node hare = new() { Position = new(-0.59f, -1.34f) };
    readonly Sprite[] ears =
    [
        new("shop-ear", 0.36f, 1.07f) { Pivot = new(0.5f, 0.08f), Position = new(-0.2f, 1.42f) },
        new("shop-ear", 0.36f, 1.07f) { Pivot = new(0.5f, 0.08f), Position = new(0.3f, 1.42f) },
    ];

    public HareShadow()
    {
        Add(new Sprite("shop-show", 4.5f, 3.07f));
        Add(hare);
        foreach (var ear in ears) hare.Add(ear);
        hare.Add(new Sprite("shop-hare", 1.41f, 1.64f) { Pivot = new(0.545f, 0.07f) });
    }

    protected override void OnReady() => Start(AnimateHare());

    Steps AnimateHare()
    {
        for (var time = 0f; ; time += (float)World.StepTime)
        {
            hare.Rotation = 3 * FastMath.Sin(1.3f * time);
            for (var i = 0; i < ears.Length; i++)
            {
                var beat = (time + 1.1f * i) % 2.6f;
                // Two full waves fill the first 0.45 seconds of each 2.6 and end at zero, so the
                // ear doesn't jump. The second ear runs 1.1 seconds ahead and first twitches at
                // 1.5 seconds.
                var twitch = beat < 0.45f ? MathF.Sin(beat / 0.45f * 4 * MathF.PI) : 0;
                ears[i].Rotation = (i == 0 ? 9 : -7) + 11 * twitch + 2 * FastMath.Sin(1.9f * time + i);
            }
            yield return Step;
        }
    }
}
