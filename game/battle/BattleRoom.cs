/*
 * Stacks full-size pictures and lights them from two values, the brightness of the candle and that
 * of the lightning. Each setter stores its value and calls UpdateLook, which works out the look
 * from both, so a candle fade and a flash can overlap. OnCreated starts PlayStorm, an endless
 * routine that drives the lightning, while FadeCandle moves the candle's value on request.
 */
namespace VellowMere;

/// <summary>The room behind the board, with a thunderstorm outside the window and a candle.</summary>
public class BattleRoom : Node
{
    /// <summary>Larger than the view: the camera can shake.</summary>
    const float Width = 30.94f, Height = 18.5f;
    static readonly Colour night = Palette.Storm, coldLight = Colour.FromHex("#b4e0f6");

    readonly Sprite lightning, wall, glare, glow, candle;
    readonly Node wick;
    Coroutine? candleRoutine;

    /// <summary>Takes a name from <see cref="PortraitFigure.GetPictureName"/>: each portrait has its own room.</summary>
    public BattleRoom(string portraitPictureName)
    {
        // Among equal draw orders the later child is in front, so the order of these calls keeps
        // the lightning behind the wall.
        Add(CreateFullSize("room-sky"));
        lightning = Add(CreateFullSize("room-lightning-1"));
        Add(new Rain { Position = Grid.CenterPos with { X = -3.6f } });
        wall = Add(CreateFullSize($"room-{portraitPictureName}"));
        glare = Add(CreateFullSize($"room-{portraitPictureName}", isAdditive: true));
        glow = Add(new Sprite("glow-candle", 9.5f, 9.5f) { Position = new(20.85f, 3.9f) });
        candle = Add(new Sprite($"candle-{portraitPictureName}", 2.19f, 2.34f) { Position = new(20.97f, 2.67f) });
        wick = Add(new Node { Position = new(20.84f, 3.44f), Children = { new Flame("candle-flame", 0.625f, 1) } });
        // The initial 1 of CandleBrightness goes to its field without running the setter, so the
        // first look is set here, once the sprites exist.
        UpdateLook();
    }

    static Sprite CreateFullSize(string picture, bool isAdditive = false) =>
        new(picture, Width, Height) { Position = Grid.CenterPos, IsAdditive = isAdditive };

    /// <summary>Light of the candle, from 0 (out) to 1.</summary>
    public float CandleBrightness { get; set { field = value; UpdateLook(); } } = 1;

    float LightningBrightness { get; set { field = value; UpdateLook(); } }

    void UpdateLook()
    {
        var light = MathF.Max(CandleBrightness, LightningBrightness);
        wall.Tint = candle.Tint = new(MathF.Max(light, night.R), MathF.Max(light, night.G), MathF.Max(light, night.B));
        // The glare grows as the candle goes down: at full lightning, a candle at 0.25 gives alpha
        // 0.75 and a full one gives 0.
        glare.Tint = coldLight with { A = LightningBrightness * (1 - CandleBrightness) };
        lightning.Alpha = LightningBrightness;
        wick.UniformScale = CandleBrightness;
        glow.IsHidden = CandleBrightness == 0;
    }

    public void FadeCandle(float brightness) =>
        Restart(ref candleRoutine, VisualEffect.EaseOut(this, CandleBrightness, brightness, 0.06f, now => CandleBrightness = now));

    protected override void OnCreated()
    {
        RepeatEvery(Step, () => glow.Alpha = CandleBrightness * Flame.GetBrightness(World.Time));
        Start(PlayStorm());
    }

    Steps PlayStorm()
    {
        // The pauses vary without a random source: 0.3 seconds, then 6.1, 6.7, 10.9, and from the
        // second on at least 4 and below 14.
        for (var (strike, pause) = (0, 0.3); ; strike++, pause = pause * 7 % 10 + 4)
        {
            yield return Seconds(pause);
            lightning.Picture = $"room-lightning-{strike % 3 + 1}";
            LightningBrightness = 1;
            yield return Seconds(0.08);
            LightningBrightness = 0.3f;
            yield return Seconds(0.06);
            for (LightningBrightness = 1; LightningBrightness > 0.01f; LightningBrightness *= 0.88f) yield return Step;
            LightningBrightness = 0;
        }
    }
}
