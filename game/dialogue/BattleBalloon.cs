/*
 * Wraps the text first, then builds the balloon around its measured size, with the tail at a fixed
 * right edge.
 */
namespace VellowMere;

/// <summary>The portrait's speech balloon during a battle.</summary>
public class BattleBalloon : Node
{
    const float BorderScale = 2;
    const float RightEdge = 5.9f;

    public BattleBalloon(string text)
    {
        Layer = Engine.Layer.Foreground;
        var words = new Label(text) { TextColour = Palette.Ink, DrawOrder = 1 };
        words.WrapToFit(0.95f, 11, 4.1f);
        var (width, height) = (MathF.Max(4, words.TextSize.X) + 1.7f, words.TextSize.Y + 1.1f);
        // Longer text widens the balloon to the left only; the narrowest is 5.7 wide, centred at
        // 3.05.
        words.X = RightEdge - width / 2;
        Add(new Sprite("balloon", width / BorderScale, height / BorderScale) { X = words.X, NineSliceBorder = 40, UniformScale = BorderScale });
        Add(new Sprite("balloon-tail", 3, 2.25f) { Position = new(RightEdge, height * 0.2f), Pivot = new(0.9375f, 0.5f), Rotation = 180 });
        Add(words);
    }
}
