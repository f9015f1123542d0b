using System.Numerics;
using System.Text;

namespace VellowMere.Engine;

/// Red, green, blue and opacity. Kept as set, also outside 0 to 1, and clamped when drawn.
public readonly record struct Colour(float R, float G, float B, float A = 1)
{
    public static readonly Colour White = new(1, 1, 1), Black = new(0, 0, 0), Red = new(1, 0, 0), Clear = new(1, 1, 1, 0);

    /// "#f0d48a"
    public static Colour Hex(string code)
    {
        var n = Convert.ToInt32(code.TrimStart('#'), 16);
        return new((n >> 16 & 255) / 255f, (n >> 8 & 255) / 255f, (n & 255) / 255f);
    }
    public static Colour operator *(Colour a, Colour b) => new(a.R * b.R, a.G * b.G, a.B * b.B, a.A * b.A);
}

/// Whatever the painter draws.
public abstract class Drawable : Node
{
    /// Multiplies what is drawn; its A fades it.
    public Colour Tint { get; set; } = Colour.White;
    public float Alpha { get => Tint.A; set => Tint = Tint with { A = value }; }
    /// Adds its light to what is behind it.
    public bool Glows { get; init; }
}

/// A picture of the given size in units. A negative scale mirrors it.
public class Sprite(string picture, float width, float height) : Drawable
{
    /// The file's name in assets/pictures without ending; "" is a plain rectangle.
    public string Picture { get; set; } = picture;
    public float Width { get; set; } = width;
    public float Height { get; set; } = height;
    /// The point of the picture that stands at Place; (0, 0) is its lower left corner.
    public Vector2 Pivot { get; init; } = new(0.5f, 0.5f);
    /// Stretches the picture in nine parts: corners of this size, in the file's own dots of 128 a unit, keep their shape. 0 stretches it whole.
    public float Corners { get; init; }
    /// Drawn afresh each time, not as an image that is kept: for what grows too fast.
    public bool FromLines { get; set; }
    /// 0 the picture, 1 all white; combines with the tint.
    public float Flash { get; set; }
}

/// A plane in one colour between two edges that run smoothly through their points, in own units. Move the points, and it bends.
public class Ribbon(int points) : Drawable
{
    public Vector2[] Left { get; } = new Vector2[points];
    public Vector2[] Right { get; } = new Vector2[points];
}

/// What is below it is drawn only within its rectangle.
public class Mask(float width, float height) : Node
{
    public float Width { get; set; } = width;
    public float Height { get; set; } = height;
}

public enum Font { Speech, Title, Numbers }
public enum Align { Left, Centre, Right }

/// Words. Understands <color=red>, <color=#1E90FF>, <size=80> (per cent) and <b>.
public class Label(string text = "", float size = 0.66f) : Drawable
{
    public string Text { get; set; } = text;
    /// Only so many of its words are seen, each where it stands when all are.
    public int ShownWords { get; set; } = int.MaxValue;
    /// The height of a line's letters in units.
    public float LetterSize { get; set; } = size;
    /// The text's own colour; Tint multiplies it.
    public Colour Ink { get; set; } = Colour.White;
    public Font Font { get; init; } = Font.Speech;
    public Align Align { get; init; } = Align.Centre;
    /// Part of the whole text's height that stands below Place.
    public float Below { get; init; } = 0.5f;
    /// Lines longer than this are broken; 0 never.
    public float WrapWidth { get; set; }
    public float LinePitch { get; init; } = 1.2f;
    /// A dark rim as part of the letter size, for words over pictures.
    public float Outline { get; init; }

    /// Width and height in own units, right in the step in which the text is changed.
    public Vector2 TextSize => World.Text.Measure(this);

    /// Sets the letters in this size, or as much smaller as the room asks.
    public void Fit(float letters, float width, float height = float.PositiveInfinity)
    {
        LetterSize = letters;
        var size = TextSize;
        LetterSize *= MathF.Min(1, MathF.Min(width / size.X, height / size.Y));
    }

    /// The same, with long lines broken where that leaves much larger letters.
    public void FitBroken(float letters, float width, float height)
    {
        WrapWidth = 0;
        Fit(letters, width, height);
        var unbroken = LetterSize;
        WrapWidth = width;
        Fit(letters, width, height);
        if (LetterSize > unbroken * 1.2f) EvenOut(width);
        else (WrapWidth, LetterSize) = (0, unbroken);
    }

    /// Breaks lines longer than this, so that all become about as long as each other and no word stands alone.
    public void EvenOut(float longest)
    {
        const float less = 0.97f;
        WrapWidth = longest;
        for (var height = TextSize.Y; TextSize.Y <= height && WrapWidth > longest / 2;) WrapWidth *= less;
        WrapWidth /= less;
    }
}

/// One line that the player types; he cannot colour it.
public class TextEntry(float size) : Label("", size)
{
    public int MostLetters { get; init; } = 20;

    internal void Type(string typed)
    {
        foreach (var letter in typed.EnumerateRunes())
        {
            if (letter.Value == '\b') Text = string.Concat(Text.EnumerateRunes().SkipLast(1));
            else if (!Rune.IsControl(letter) && letter.Value != '<' && Text.EnumerateRunes().Count() < MostLetters) Text += letter;
        }
    }
}

public interface ITextMeasure { Vector2 Measure(Label label); }

/// Stands in where no fonts are loaded.
sealed class RoughMeasure : ITextMeasure
{
    public Vector2 Measure(Label l)
    {
        var wrap = l.WrapWidth > 0 ? l.WrapWidth : float.PositiveInfinity;
        var lines = Markup.Plain(l.Text).Split('\n').Select(x => x.Length * l.LetterSize * 0.45f).ToArray();
        return new(MathF.Min(wrap, lines.Max()), lines.Sum(x => MathF.Max(1, MathF.Ceiling(x / wrap))) * l.LetterSize * l.LinePitch);
    }
}
