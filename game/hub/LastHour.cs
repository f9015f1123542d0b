/*
 * Polls once a second for the last hour, then dims the hall, raises red water as the time runs out
 * and lets a drop fall whenever the minute changes. Pass starts on creation and never ends by
 * itself; it starts Drip beside it, and both use the same water surface. The flag IsUnderWater
 * lives in Manor, so it tells a later instance that the water already stands.
 */
namespace VellowMere;

/// <summary>When less than an hour is left, the red water stands in the hall.</summary>
public class LastHour(HallWall wall) : Node
{
    const float VeilAlpha = 0.3f, Lowest = -5.6f, Highest = -4.3f;
    /// <summary>At the clock's right end.</summary>
    static readonly Vector3 drips = new(3.75f, 6.6f, 0);

    readonly RedWater water = new(-8) { DrawOrder = 1 };
    readonly Cover veil = new(0);

    /// <summary>
    /// Linear in the time left: -5.6 at one hour, -4.95 at 30 minutes, -4.3 at zero.
    /// </summary>
    static float Surface => Highest + (Lowest - Highest) * (float)TimeLimit.Left.TotalHours;

    protected override void OnCreated() => Start(Pass());

    /// <summary>It may begin while the player stands there.</summary>
    Steps Pass()
    {
        while (!TimeLimit.IsLastHour) yield return Seconds(1);
        var manor = World.Find<Manor>()!;
        // Must be read before the flag is set below. If the hall is already under water, veil and
        // surface start at their values at once instead of easing in.
        if (manor.IsUnderWater) (veil.Alpha, water.Surface) = (VeilAlpha, Surface);
        else Start(Effects.ChangeAlphaElastic(veil, 0, VeilAlpha, 0.05f));
        manor.IsUnderWater = true;
        AddAll(veil, water);
        // Darkens every second sconce, beginning with the second.
        for (var i = 1; i < wall.Sconces.Count; i += 2) wall.Sconces[i].Light = 0;
        for (var minute = TimeLimit.Left.Minutes; ; minute = TimeLimit.Left.Minutes)
        {
            while (minute == TimeLimit.Left.Minutes)
            {
                // Covers 3% of the remaining distance per step, so the water glides towards its
                // moving target without a jump.
                water.Surface += (Surface - water.Surface) * 0.03f;
                yield return Step;
            }
            Start(Drip());
        }
    }

    /// <summary>One a minute.</summary>
    Steps Drip()
    {
        var drop = Add(new Sprite("seven-drop", 1.15f, 1.58f) { Position = drips, DrawOrder = 5 });
        yield return Start(Effects.ChangeScaleElastic(drop, 0, 1, 0.05f));
        yield return Start(Effects.Fall(drop, water.Surface - 0.5f));
        Sound.Play(SfxId.HeartBeat);
        drop.Destroy();
        var ring = Add(new Sprite("seven-ring", 3.4f, 0.65f) { Position = new(drips.X, water.Surface - 0.5f, 0), DrawOrder = 4 });
        Start(Effects.ChangeScaleElastic(ring, 0, 1, 0.08f));
        yield return Start(Effects.ChangeAlphaElastic(ring, 1, 0, 0.03f));
        ring.Destroy();
    }
}
