namespace VellowMere;

/// <summary>The red water that rises in the lake day by day, and floods the manor in the last hour.</summary>
public class RedWater : Node
{
    const float BottomY = -9;

    readonly Sprite flood = new("day-flood", 32, 1) { Pivot = new(0.5f, 0), Y = BottomY };
    readonly Sprite crest = new("day-crest", 32, 2) { DrawOrder = 2 };

    public RedWater(float surfaceY = BottomY)
    {
        Add(flood);
        Add(crest);
        SurfaceY = surfaceY;
    }

    /// <summary>Height of the surface. 0 is the middle of the view.</summary>
    public float SurfaceY
    {
        get;
        set
        {
            field = value;
            flood.Scale = new(1, value - BottomY);
            crest.Y = value - 0.35f;
        }
    }

    protected override void OnCreated() => RepeatEvery(Step, () => crest.X = 1.6f * FastMath.Sin((float)World.Time * 0.2f));
}
