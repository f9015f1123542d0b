namespace VellowMere;

/// <summary>What stands in the mere below the manor, a little higher every day; in the last hour it comes into the house.</summary>
public class RedWater : Node
{
    /// <summary>Below the view, so that it may shake.</summary>
    const float BottomY = -9;

    readonly Sprite flood = new("day-flood", 32, 1) { Pivot = new(0.5f, 0), Y = BottomY };
    readonly Sprite crest = new("day-crest", 32, 2) { DrawOrder = 2 };

    public RedWater(float surface = BottomY)
    {
        Add(flood);
        Add(crest);
        SurfaceY = surface;
    }

    /// <summary>How high it stands; 0 is the middle of the view.</summary>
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
