namespace VellowMere;

/// <summary>The long wall on which the portraits hang, with the window's light and four candles on it. Its middle is 0, 0.
/// Now and then it lightens, and all faces go cold.</summary>
public class HallWall : Node
{
    const float LightningAlpha = 0.8f;
    /// <summary>The order of the wall itself; what is to be seen between it and the candles comes after that.</summary>
    public const int WallDrawOrder = -2;

    /// <summary>Where the three portraits hang. Whoever hangs alone has the nail in the middle.</summary>
    public static readonly Vector3[] PortraitPositions = [new(-7.5f, 3.05f, 0), new(0, 3.05f, 0), new(7.5f, 3.05f, 0)];

    /// <summary>Before all that hangs there, so that lightning falls on it, too.</summary>
    const int LightningDrawOrder = 20;
    readonly Sprite lightning = new("hall-moonlight", 17, 14.4f) { Position = new(5.2f, 0.6f, 0), Alpha = 0, DrawOrder = LightningDrawOrder };

    public HallWall()
    {
        Add(new Sprite(Game.AllPortraitsHaveFallen ? "hall-wall-awake" : "hall-wall", 32, 18) { DrawOrder = WallDrawOrder });   // larger than the view, for when the picture shakes
        Add(new Sprite("hall-moonlight", 17, 14.4f) { Position = new(5.2f, 0.6f, 0), Alpha = 0.35f, DrawOrder = WallDrawOrder });
        Sconces = [.. new[] { -11.25f, -3.75f, 3.75f, 11.25f }.Select(x => Add(new Sconce { Position = new(x, 3.2f, 0) }))];
        Add(lightning);
    }

    /// <summary>Lightning stays on the wall, because what is before it stands in the room.</summary>
    public bool IsLightningBehindPortraits { set => lightning.DrawOrder = value ? WallDrawOrder : LightningDrawOrder; }

    public IReadOnlyList<Sconce> Sconces { get; }

    /// <summary>Of all candles: 0 out, 1 as ever.</summary>
    public float CandleBrightness
    {
        set { foreach (var sconce in Sconces) sconce.Brightness = value; }
    }

    /// <summary>In this moment.</summary>
    public bool IsLightningVisible => lightning.Alpha > 0.6f;

    protected override void OnCreated() => Start(PlayLightning());

    /// <summary>Twice, then slowly out; never after the same pause.</summary>
    Steps PlayLightning()
    {
        for (var pause = 5.0; ; pause = pause * 7 % 11 + 6)
        {
            yield return Seconds(pause);
            lightning.Alpha = LightningAlpha;
            yield return Seconds(0.08);
            lightning.Alpha = 0.2f;
            yield return Seconds(0.07);
            yield return Start(VisualEffect.ChangeAlphaElastic(lightning, LightningAlpha, 0, 0.06f));
        }
    }
}
