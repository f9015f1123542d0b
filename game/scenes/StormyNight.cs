/*
 * Stacks sky, moon, lightning, manor, water and three layers of fog from back to front, so the
 * order of the Add calls decides what hides what. Moon, manor, lightning and fog are public for
 * others to animate; only the glitter is moved here, once per step, to follow the moon.
 */
namespace VellowMere;

/// <summary>The manor above the lake on a stormy night, with a light in the tower.</summary>
public class StormyNight : Node
{
    /// <summary>
    /// Fog is wider than the picture so that it can stand off centre: shifted by 4, the near layer
    /// still reaches 2 beyond the edge.
    /// </summary>
    const float Width = 32, Height = 18, FogWidth = 44;

    readonly Sprite glitter = CreateFullSize("title-glitter");

    public StormyNight()
    {
        Add(CreateFullSize("title-sky"));
        Add(Moon);
        Add(Lightning);
        Add(FogLayers[2]);
        Add(Manor);
        Add(FogLayers[1]);
        Add(CreateFullSize("title-mere"));
        Add(glitter);
        Add(FogLayers[0]);
        // A child of the manor, so it keeps its place in the tower when the manor moves.
        Manor.Add(new LitWindow { Position = new(3.13f, 3.59f), DrawOrder = 1 });
    }

    public Sprite Moon { get; } = new("title-moon", 12, 12) { Position = new(3.1f, 3.3f) };
    public Sprite Manor { get; } = CreateFullSize("title-manor");
    public Sprite Lightning { get; } = new("title-lightning", 6, 11) { Position = new(11.5f, 2.9f), Alpha = 0 };
    /// <summary>From the nearest to the farthest.</summary>
    public Sprite[] FogLayers { get; } =
    [
        new("title-fog-near", FogWidth, 5) { Position = new(4, -6.6f) },
        new("title-fog-middle", FogWidth, 4) { Position = new(-3, -4.6f) },
        new("title-fog-far", FogWidth, 4) { Position = new(1, -2.6f) },
    ];

    protected override void OnCreated()
    {
        // Where the moon stands on creation counts as zero. If it has since moved by 2, the
        // glitter lies at 2, give or take a sway of 0.1.
        var moonStartX = Moon.X;
        RepeatEvery(Step, () =>
        {
            glitter.X = Moon.X - moonStartX + 0.1f * FastMath.Sin((float)World.Time * 1.3f);
            glitter.Alpha = 0.8f + 0.2f * FastMath.Sin((float)World.Time * 2.1f);
        });
    }

    static Sprite CreateFullSize(string picture) => new(picture, Width, Height);
}
