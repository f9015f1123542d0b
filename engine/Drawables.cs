using System.Numerics;
using System.Text;

namespace VellowMere.Engine;

/// <summary>Red, green, blue and opacity. Kept as set, also outside 0 to 1, and clamped when drawn.</summary>
public readonly record struct Colour(float R, float G, float B, float A = 1)
{
    public static readonly Colour White = new(1, 1, 1), Black = new(0, 0, 0), Red = new(1, 0, 0), Clear = new(1, 1, 1, 0);

    /// <summary>"#f0d48a"</summary>
    public static Colour Hex(string code)
    {
        var n = Convert.ToInt32(code.TrimStart('#'), 16);
        return new((n >> 16 & 255) / 255f, (n >> 8 & 255) / 255f, (n & 255) / 255f);
    }
    public static Colour operator *(Colour a, Colour b) => new(a.R * b.R, a.G * b.G, a.B * b.B, a.A * b.A);
}

/// <summary>Whatever the painter draws.</summary>
public abstract class Drawable : Node
{
    /// <summary>Multiplies what is drawn; its A fades it.</summary>
    public Colour Tint { get; set; } = Colour.White;
    public float Alpha { get => Tint.A; set => Tint = Tint with { A = value }; }
    /// <summary>Adds its light to what is behind it.</summary>
    public bool Glows { get; init; }
}

/// <summary>A picture of the given size in units, or as large as all that is seen. A negative scale mirrors it.</summary>
public class Sprite(string picture, float width = Engine.Picture.Width, float height = Engine.Picture.Height) : Drawable
{
    /// <summary>The file's name in assets/pictures without ending; "" is a plain rectangle.</summary>
    public string Picture { get; set; } = picture;
    public float Width { get; set; } = width;
    public float Height { get; set; } = height;
    /// <summary>The point of the picture that stands at Place; (0, 0) is its lower left corner.</summary>
    public Vector2 Pivot { get; init; } = new(0.5f, 0.5f);
    /// <summary>Stretches the picture in nine parts: corners of this size, in the file's own dots of 128 a unit, keep their shape. 0 stretches it whole.</summary>
    public float Corners { get; init; }
    /// <summary>Drawn afresh each time, not as an image that is kept: for what grows too fast.</summary>
    public bool FromLines { get; set; }
    /// <summary>0 the picture, 1 all white; combines with the tint.</summary>
    public float Flash { get; set; }
}

/// <summary>A plane in one colour between two edges that run smoothly through their points, in own units. Move the points, and it bends.</summary>
public class Ribbon(int points) : Drawable
{
    public Vector2[] Left { get; } = new Vector2[points];
    public Vector2[] Right { get; } = new Vector2[points];
}

/// <summary>What is below it is drawn only within its rectangle.</summary>
public class Mask(float width, float height) : Node
{
    public float Width { get; set; } = width;
    public float Height { get; set; } = height;
}

public enum Font { Speech, Title, Numbers }
public enum Align { Left, Centre, Right }

/// <summary>Words. Understands &lt;color=red>, &lt;color=#1E90FF>, &lt;size=80> (per cent) and &lt;b>.</summary>
public class Label(string text = "", float size = 0.66f) : Drawable
{
    public string Text { get; set; } = text;
    /// <summary>Only so many of its words are seen, each where it stands when all are.</summary>
    public int ShownWords { get; set; } = int.MaxValue;
    /// <summary>The height of a line's letters in units.</summary>
    public float LetterSize { get; set; } = size;
    /// <summary>The text's own colour; Tint multiplies it.</summary>
    public Colour Ink { get; set; } = Colour.White;
    public Font Font { get; init; } = Font.Speech;
    public Align Align { get; init; } = Align.Centre;
    /// <summary>Part of the whole text's height that stands below Place.</summary>
    public float Below { get; init; } = 0.5f;
    /// <summary>Lines longer than this are broken; 0 never.</summary>
    public float WrapWidth { get; set; }
    public float LinePitch { get; init; } = 1.2f;
    /// <summary>A dark rim as part of the letter size, for words over pictures.</summary>
    public float Outline { get; init; }

    /// <summary>Width and height in own units, right in the step in which the text is changed.</summary>
    public Vector2 TextSize => World.Text.Measure(this);

    /// <summary>Sets the letters in this size, or as much smaller as the room asks.</summary>
    public void Fit(float letters, float width, float height = float.PositiveInfinity)
    {
        LetterSize = letters;
        var size = TextSize;
        LetterSize *= MathF.Min(1, MathF.Min(width / size.X, height / size.Y));
    }

    /// <summary>The same, with long lines broken where that leaves much larger letters.</summary>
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

    /// <summary>Breaks lines longer than this, so that all become about as long as each other and no word stands alone.</summary>
    public void EvenOut(float longest)
    {
        const float less = 0.97f;
        WrapWidth = longest;
        for (var height = TextSize.Y; TextSize.Y <= height && WrapWidth > longest / 2;) WrapWidth *= less;
        WrapWidth /= less;
    }
}

/// <summary>One line that the player types; he cannot colour it.</summary>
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

/// <summary>Stands in where no fonts are loaded.</summary>
sealed class RoughMeasure : ITextMeasure
{
    public Vector2 Measure(Label l)
    {
        var wrap = l.WrapWidth > 0 ? l.WrapWidth : float.PositiveInfinity;
        var lines = Markup.Plain(l.Text).Split('\n').Select(x => x.Length * l.LetterSize * 0.45f).ToArray();
        return new(MathF.Min(wrap, lines.Max()), lines.Sum(x => MathF.Max(1, MathF.Ceiling(x / wrap))) * l.LetterSize * l.LinePitch);
    }
}
