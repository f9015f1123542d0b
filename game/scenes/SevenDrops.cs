/*
 * Builds a row of hanging drops above the water and animates the fall of the last. LastOneFalls
 * starts Fall, which ends only when the ring has finished opening, so whoever waits for the
 * coroutine waits for the ring as well. The constructor has to leave ring and mirrored drop
 * invisible, by scale and by alpha, because only Fall gives them their moment.
 */
namespace VellowMere;

/// <summary>"7 Days": as many drops over the mere, each on its thread.</summary>
class SevenDrops : Node
{
    const float Water = -4.7f;

    readonly Sprite last = Drop(9.36f, 3.1f, 2.3f), mirrored = Drop(9.36f, 0, 2.3f);
    readonly Sprite ring = new("seven-ring", 8, 1.54f) { Position = new(9.36f, Water, 0), UniformScale = 0 };

    public SevenDrops()
    {
        Add(new Cover());
        Add(new Sprite("seven-mere", Viewport.Width, 5) { Y = -6 });
        for (var i = 0; i < 6; i++)
        {
            var (x, y) = (-11.4f + 3.46f * i, 5.4f - 0.5f * i);
            Add(Thread(x, y + 7.85f)).Alpha = 0.35f;
            Add(Drop(x, y, 1.9f)).Alpha = 0.45f;
        }
        Add(Thread(9.36f, 11.2f));
        mirrored.Scale = new(1, -0.6f);
        // Its starting height of 0 lies above the water at -4.7, so it must stay unseen until Fall
        // has placed it.
        mirrored.Alpha = 0;
        AddAll(mirrored, ring, last);
        Add(Title);
    }

    public Label Title { get; } = new($"7 {Texts.Days}\n<size=55>00:00:00</size>", 2.5f) { Font = Font.Title, TextColour = Palette.Gold, LineHeight = 1, Position = new(-0.6f, -2.2f, 0) };

    static Sprite Thread(float x, float y) => new("seven-thread", 1.5f, 14.06f) { Position = new(x, y, 0) };
    static Sprite Drop(float x, float y, float width) => new("seven-drop", width, width * 1.375f) { Position = new(x, y, 0) };

    /// <summary>It is in the water after a second.</summary>
    public Coroutine LastOneFalls() => Start(Fall());

    Steps Fall()
    {
        // The drop moves in a coroutine of its own; waiting for that directly would leave the
        // mirrored drop standing still.
        for (var falling = Start(VisualEffect.Fall(last, Water)); falling.IsRunning;)
        {
            mirrored.Y = 2 * Water - last.Y;
            mirrored.Alpha = 0.3f;
            yield return Step;
        }
        last.IsHidden = mirrored.IsHidden = true;
        SoundManager.PlaySound(SfxId.Rain, "drop");
        yield return Start(VisualEffect.ChangeScaleElastic(ring, 0, 1, 0.12f));
    }
}
