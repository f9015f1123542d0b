namespace VellowMere;

/// <summary>The wall of the portrait hall, with candles, moonlight and occasional lightning.</summary>
public class HallWall : Node
{
    const float LightningAlpha = 0.8f;
    /// <summary>Draw order of the wall. Add 1 for things between the wall and the portraits.</summary>
    public const int WallDrawOrder = -2;

    /// <summary>Positions of the three portraits, by <see cref="PortraitId"/>.</summary>
    public static readonly Vector2[] PortraitPositions = [new(-7.5f, 3.05f), new(0, 3.05f), new(7.5f, 3.05f)];

    const int LightningDrawOrder = 20;
    readonly Sprite lightning = new("hall-moonlight", 17, 14.4f) { Position = new(5.2f, 0.6f), Alpha = 0, DrawOrder = LightningDrawOrder };

    public HallWall()
    {
        var picture = Game.AllPortraitsHaveFallen ? "hall-wall-awake" : "hall-wall";
        Add(new Sprite(picture, 32, 18) { DrawOrder = WallDrawOrder });  // larger than the view: the camera can shake
        Add(new Sprite("hall-moonlight", 17, 14.4f) { Position = new(5.2f, 0.6f), Alpha = 0.35f, DrawOrder = WallDrawOrder });
        Sconces = [.. new[] { -11.25f, -3.75f, 3.75f, 11.25f }.Select(x => Add(new Sconce { Position = new(x, 3.2f) }))];
        Add(lightning);
    }

    /// <summary>Whether lightning shines only on the wall. Otherwise it is drawn over the portraits, too.</summary>
    public bool IsLightningBehindPortraits { set => lightning.DrawOrder = value ? WallDrawOrder : LightningDrawOrder; }

    public IReadOnlyList<Sconce> Sconces { get; }

    /// <summary>Light of all candles, from 0 (out) to 1.</summary>
    public float CandleBrightness
    {
        set { foreach (var sconce in Sconces) sconce.Brightness = value; }
    }

    public bool IsLightningVisible => lightning.Alpha > 0.6f;

    protected override void OnCreated() => Start(PlayLightning());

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
