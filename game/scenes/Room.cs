namespace VellowMere;

/// <summary>The room behind the board: a storm beyond the window, and a candle that lights the wall.</summary>
public class Room : Node
{
    /// <summary>A little larger than the view, for when the picture shakes.</summary>
    const float Width = 30.94f, Height = 18.5f;
    static readonly Colour night = Palette.Storm, coldLight = Colour.FromHex("#b4e0f6");

    readonly Sprite lightning, wall, glare, glow, candle;
    readonly Node wick;
    Coroutine? burning;

    public Room(string owner)
    {
        Add(Whole("room-sky"));
        lightning = Add(Whole("room-lightning-1"));
        Add(new Rain { Position = Grid.CenterPos with { X = -3.6f } });
        wall = Add(Whole($"room-{owner}"));
        glare = Add(Whole($"room-{owner}", glows: true));
        glow = Add(new Sprite("glow-candle", 9.5f, 9.5f) { Position = new(20.85f, 3.9f, 0) });
        candle = Add(new Sprite($"candle-{owner}", 2.19f, 2.34f) { Position = new(20.97f, 2.67f, 0) });
        wick = Add(new Node { Position = new(20.84f, 3.44f, 0), Children = { new Flame("candle-flame", 0.625f, 1) } });
        Paint();
    }

    static Sprite Whole(string picture, bool glows = false) => new(picture, Width, Height) { Position = Grid.CenterPos, IsAdditive = glows };

    /// <summary>Of the candle: 0 out, 1 as ever.</summary>
    public float Light { get; set { field = value; Paint(); } } = 1;

    /// <summary>Of the lightning. It shows the wall for a moment where the candle leaves it dark.</summary>
    float Flash { get; set { field = value; Paint(); } }

    void Paint()
    {
        var seen = MathF.Max(Light, Flash);
        wall.Tint = candle.Tint = new(MathF.Max(seen, night.R), MathF.Max(seen, night.G), MathF.Max(seen, night.B));
        glare.Tint = coldLight with { A = Flash * (1 - Light) };
        lightning.Alpha = Flash;
        wick.UniformScale = Light;
        glow.IsHidden = Light == 0;
    }

    /// <summary>The flame grows or shrinks to this light.</summary>
    public void Burn(float light) => Restart(ref burning, VisualEffect.ByShare(this, Light, light, 0.06f, now => Light = now));

    protected override void OnCreated()
    {
        RepeatEvery(Step, () => glow.Alpha = Light * Flame.Glow(World.Time));
        Start(Storm());
    }

    /// <summary>Never the same strike twice, and never after the same pause.</summary>
    Steps Storm()
    {
        for (var (strike, pause) = (0, 0.3); ; strike++, pause = pause * 7 % 10 + 4)
        {
            yield return Seconds(pause);
            lightning.Picture = $"room-lightning-{strike % 3 + 1}";
            Flash = 1;
            yield return Seconds(0.08);
            Flash = 0.3f;
            yield return Seconds(0.06);
            for (Flash = 1; Flash > 0.01f; Flash *= 0.88f) yield return Step;
            Flash = 0;
        }
    }
}
