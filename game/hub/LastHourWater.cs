/*
 * Floods the hall in the last hour of the run: RaiseWater waits for that hour, adds the dimming
 * cover and the water, and then follows the clock in an endless loop. At each change of the minute
 * it starts AnimateDrop, which runs in parallel and reads the current water level.
 * ManorScene.IsFlooded carries the state from one instance to the next, so the rise is not
 * replayed.
 */
namespace VellowMere;

/// <summary>Red water that rises in the hall during the last hour of a run.</summary>
public class LastHourWater(HallWall wall) : Node
{
    const float DimAlpha = 0.3f, LowestWaterY = -5.6f, HighestWaterY = -4.3f;
    static readonly Vector2 leakPosition = new(3.75f, 6.6f);

    readonly RedWater water = new(-8) { DrawOrder = 1 };
    readonly ScreenCover dimCover = new(0);

    /// <summary>
    /// Falls back to the low level the more time is left: with 45 minutes, -4.3 - 1.3 * 0.75 =
    /// -5.275.
    /// </summary>
    static float TargetWaterY => HighestWaterY + (LowestWaterY - HighestWaterY) * (float)RunClock.Remaining.TotalHours;

    protected override void OnCreated() => Start(RaiseWater());

    /// <summary>Waits for the last hour of the run, then lets the water rise and a drop fall every minute.</summary>
    Steps RaiseWater()
    {
        while (!RunClock.IsLastHour) yield return Seconds(1);
        var manor = World.Find<ManorScene>()!;
        // Tests the flag before it is set further down; the other order would always skip the
        // fade.
        if (manor.IsFlooded)
        {
            dimCover.Alpha = DimAlpha;
            water.SurfaceY = TargetWaterY;
        }
        else Start(VisualEffect.ChangeAlphaElastic(dimCover, 0, DimAlpha, 0.05f));
        manor.IsFlooded = true;
        AddAll(dimCover, water);
        for (var i = 1; i < wall.Sconces.Count; i += 2) wall.Sconces[i].Brightness = 0;
        // The first drop falls when the minute changes, not at once. The minute is read anew after
        // each drop has started.
        for (var minute = RunClock.Remaining.Minutes; ; minute = RunClock.Remaining.Minutes)
        {
            while (minute == RunClock.Remaining.Minutes)
            {
                water.SurfaceY += (TargetWaterY - water.SurfaceY) * 0.03f;
                yield return Step;
            }
            // Not waited for, otherwise the water would stand still while the drop falls.
            Start(AnimateDrop());
        }
    }

    Steps AnimateDrop()
    {
        var drop = Add(new Sprite("seven-drop", 1.15f, 1.58f) { Position = leakPosition, DrawOrder = 5 });
        yield return Start(VisualEffect.ChangeScaleElastic(drop, 0, 1, 0.05f));
        // The target is fixed when the fall begins; the ring below reads the level again, as the
        // water may have moved.
        yield return Start(VisualEffect.Fall(drop, water.SurfaceY - 0.5f));
        SoundManager.PlaySound(SfxId.HeartBeat);
        drop.Destroy();
        var ring = Add(new Sprite("seven-ring", 3.4f, 0.65f) { Position = new(leakPosition.X, water.SurfaceY - 0.5f), DrawOrder = 4 });
        Start(VisualEffect.ChangeScaleElastic(ring, 0, 1, 0.08f));
        yield return Start(VisualEffect.ChangeAlphaElastic(ring, 1, 0, 0.03f));
        ring.Destroy();
    }
}
