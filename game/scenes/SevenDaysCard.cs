/*
 * Hangs six faint drops in a descending row, and a larger seventh that can be let go. The
 * constructor lays out the still picture; PlayLastDrop then starts a coroutine that follows the
 * drop down to WaterY, moves its reflection to match, and ends with the ripple opening. Nothing
 * here brings the drops back afterwards, so a card can show the fall once.
 */
namespace VellowMere;

/// <summary>The title "7 Days" over the lake, with a red drop on a thread for each day.</summary>
class SevenDaysCard : Node
{
    const float WaterY = -4.7f;

    readonly Sprite lastDrop = CreateDrop(9.36f, 3.1f, 2.3f), reflection = CreateDrop(9.36f, 0, 2.3f);
    readonly Sprite ripple = new("seven-ring", 8, 1.54f) { Position = new(9.36f, WaterY), UniformScale = 0 };

    public SevenDaysCard()
    {
        Add(new ScreenCover());
        Add(new Sprite("seven-mere", Viewport.Width, 5) { Y = -6 });
        // The last drop hangs one step beyond this row: -11.4 + 3.46 * 6 = 9.36. A change to the
        // spacing has to reach that number too.
        for (var i = 0; i < 6; i++)
        {
            var (x, y) = (-11.4f + 3.46f * i, 5.4f - 0.5f * i);
            Add(CreateThread(x, y + 7.85f)).Alpha = 0.35f;
            Add(CreateDrop(x, y, 1.9f)).Alpha = 0.45f;
        }
        Add(CreateThread(9.36f, 11.2f));
        reflection.Scale = new(1, -0.6f);
        reflection.Alpha = 0;
        AddAll(reflection, ripple, lastDrop);
        Add(Title);
    }

    public Label Title { get; } = new($"7 {Texts.Days}\n<size=55>00:00:00</size>", 2.5f)
    {
        Font = Font.Title,
        TextColour = Palette.Gold,
        LineHeight = 1,
        Position = new(-0.6f, -2.2f),
    };

    static Sprite CreateThread(float x, float y) => new("seven-thread", 1.5f, 14.06f) { Position = new(x, y) };
    static Sprite CreateDrop(float x, float y, float width) => new("seven-drop", width, width * 1.375f) { Position = new(x, y) };

    /// <summary>Lets the seventh drop fall, which reaches the lake after 1 s.</summary>
    public Coroutine PlayLastDrop() => Start(PlayLastDropSteps());

    Steps PlayLastDropSteps()
    {
        for (var falling = Start(VisualEffect.Fall(lastDrop, WaterY)); falling.IsRunning;)
        {
            // Mirrored about the water line: with the drop at 3.1 this gives -9.4 - 3.1 = -12.5,
            // and both meet at -4.7.
            reflection.Y = 2 * WaterY - lastDrop.Y;
            reflection.Alpha = 0.3f;
            yield return Step;
        }
        lastDrop.IsHidden = reflection.IsHidden = true;
        SoundManager.PlaySound(SfxId.Rain, "drop");
        yield return Start(VisualEffect.ChangeScaleElastic(ripple, 0, 1, 0.12f));
    }
}
