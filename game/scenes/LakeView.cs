/*
 * The constructor lays out the sky, the moon's path with seven marks, the manor and the water as
 * they are before the day's change. ZoomOut then moves manor, moon and water. UpdateReflection
 * runs every step and derives the mirrored manor and the glitter from wherever those three are, so
 * nothing else has to keep them in line.
 */
namespace VellowMere;

/// <summary>The lake below the manor on a day from 1 to 7. The red water in it rises every day.</summary>
public class LakeView : Node
{
    const float LowestWaterY = -8, ShoreY = -2.3f, WaterRise = 9.5f, MoonY = 5.75f;
    const float NearScale = 1.07f, FarScale = 0.6f;
    static readonly Vector2 nearPosition = new(-29.63f, -6.34f), farPosition = new(-9.6f, 0.07f);

    readonly int day;
    readonly Sprite moon = new("title-moon", 19, 19) { UniformScale = 0.325f, DrawOrder = 1 };
    readonly Sprite manor = new("day-manor", 82, 27) { Position = nearPosition, UniformScale = NearScale, DrawOrder = 2 };
    readonly Sprite reflection = new("day-manor", 82, 27) { Alpha = 0.3f };
    readonly Mask underWater = new(32, 12) { DrawOrder = 4 };
    readonly RedWater water = new(LowestWaterY - 1) { DrawOrder = 3 };
    readonly Sprite glitter = new("day-glitter", 4.4f, 5.1f) { DrawOrder = 6 };

    public LakeView(int day)
    {
        this.day = day;
        Add(new Sprite("title-sky", 32, 18));
        Add(new Sprite("day-path", MoonX(7) - MoonX(1), 0.06f) { Position = new((MoonX(1) + MoonX(7)) / 2, MoonY) });
        for (var d = 1; d <= 7; d++)
            Add(new Sprite("day-hour", 0.34f, 0.51f) { Position = new(MoonX(d), MoonY), Alpha = d < day ? 0.35f : 1 });
        Add(new Sprite("title-fog-far", 40, 3.6f) { Position = new(-4, -1.2f), Alpha = 0.8f });
        // The moon starts at the mark of the day before, and ZoomOut moves it on to today's. On
        // day 1 that is one interval left of the path, at about -10.65.
        moon.Position = new(MoonX(day - 1), MoonY);
        Add(moon);
        Add(manor);
        Add(new Sprite("title-fog-middle", 40, 3.6f) { Y = -2, Alpha = 0.6f, DrawOrder = 2 });
        Add(new Sprite("day-mere", 32, 5.8f) { Y = -5.1f, DrawOrder = 3 });
        Add(water);
        underWater.Add(reflection);
        Add(underWater);
        Add(glitter);
        Add(new Rain(5) { DrawOrder = 7 });
        UpdateReflection();
    }

    static float MoonX(int day) => -7.5f + (day - 1) / 6f * 18.88f;

    protected override void OnCreated() => RepeatEvery(Step, UpdateReflection);

    /// <summary>Zooms out from a window of the manor, while the moon moves on and the red water rises.</summary>
    public Steps ZoomOut()
    {
        Start(VisualEffect.ChangePosScal(manor, WorldPosition + farPosition, new(FarScale), 0.08f));
        Start(VisualEffect.StraightMoveElasticLocal(moon, moon.Position with { X = MoonX(day) }, 0.08f, 0.01f));
        // On day 1 the water stays down, and the routine ends while manor and moon still move.
        if (day <= 1) yield break;
        // Day 4 gives -8 + 3/6 * 9.5 = -3.25, and day 7 gives 1.5.
        var waterY = LowestWaterY + (day - 1) / 6f * WaterRise;
        yield return Start(VisualEffect.EaseOut(this, water.SurfaceY, waterY, 0.08f, surface => water.SurfaceY = surface));
    }

    void UpdateReflection()
    {
        var time = (float)World.Time;
        // Up to day 4 the risen water is still below the shore, so the waterline stays at -2.3. On
        // day 7 it reaches 1.5 - 0.2 = 1.3.
        var waterline = MathF.Max(ShoreY, water.SurfaceY - 0.2f);
        underWater.Y = waterline - 0.3f - underWater.Height / 2;
        // Mirrors the manor's height at the waterline. The reflection is a child of the mask,
        // whose own Y must therefore be taken off again.
        reflection.Position = new(manor.X, 2 * waterline - manor.Y - underWater.Y);
        reflection.Scale = manor.Scale * new Vector2(1, -1);
        glitter.Position = new(moon.X + 0.08f * FastMath.Sin(time * 1.3f), waterline - 3.1f);
        glitter.Alpha = 0.75f + 0.15f * FastMath.Sin(time * 2.1f);
    }
}
