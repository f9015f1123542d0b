using System.Numerics;
using System.Text;

namespace VellowMere.Engine;

public enum Font { Speech, Title, Numbers }
public enum Align { Left, Centre, Right }

/// <summary>Words. Understands &lt;color=red>, &lt;color=#1E90FF>, &lt;size=80> (per cent) and &lt;b>.</summary>
public class Label(string text = "", float size = 0.66f) : Drawable
{
    public string Text { get; set; } = text;
    /// <summary>Only so many of its words are seen, each where it stands when all are.</summary>
    public int VisibleWordCount { get; set; } = int.MaxValue;
    /// <summary>The height of a line's letters in units.</summary>
    public float FontSize { get; set; } = size;
    /// <summary>The text's own colour; Tint multiplies it.</summary>
    public Colour TextColour { get; set; } = Colour.White;
    public Font Font { get; init; } = Font.Speech;
    public Align Align { get; init; } = Align.Centre;
    /// <summary>Part of the whole text's height that stands below Place.</summary>
    public float PivotY { get; init; } = 0.5f;
    /// <summary>Lines longer than this are broken; 0 never.</summary>
    public float WrapWidth { get; set; }
    public float LineHeight { get; init; } = 1.2f;
    /// <summary>A dark rim as part of the letter size, for words over pictures.</summary>
    public float OutlineWidth { get; init; }

    /// <summary>Width and height in own units, right in the step in which the text is changed.</summary>
    public Vector2 TextSize => World.TextMeasurer.Measure(this);

    /// <summary>Sets the letters in this size, or as much smaller as the room asks.</summary>
    public void ShrinkToFit(float letters, float width, float height = float.PositiveInfinity)
    {
        FontSize = letters;
        var size = TextSize;
        FontSize *= MathF.Min(1, MathF.Min(width / size.X, height / size.Y));
    }

    /// <summary>The same, with long lines broken where that leaves much larger letters.</summary>
    public void WrapToFit(float letters, float width, float height)
    {
        WrapWidth = 0;
        ShrinkToFit(letters, width, height);
        var unbroken = FontSize;
        WrapWidth = width;
        ShrinkToFit(letters, width, height);
        if (FontSize > unbroken * 1.2f) BalanceLines(width);
        else (WrapWidth, FontSize) = (0, unbroken);
    }

    /// <summary>Breaks lines longer than this, so that all become about as long as each other and no word stands alone.</summary>
    public void BalanceLines(float longest)
    {
        const float less = 0.97f;
        WrapWidth = longest;
        for (var height = TextSize.Y; TextSize.Y <= height && WrapWidth > longest / 2;) WrapWidth *= less;
        WrapWidth /= less;
    }
}

/// <summary>One line that the player types; he cannot colour it.</summary>
public class TextField(float size) : Label("", size)
{
    public int MaxLength { get; init; } = 20;

    internal void InsertText(string typed)
    {
        foreach (var letter in typed.EnumerateRunes())
        {
            if (letter.Value == '\b') Text = string.Concat(Text.EnumerateRunes().SkipLast(1));
            else if (!Rune.IsControl(letter) && letter.Value != '<' && Text.EnumerateRunes().Count() < MaxLength) Text += letter;
        }
    }
}

public interface ITextMeasurer { Vector2 Measure(Label label); }

/// <summary>Stands in where no fonts are loaded.</summary>
sealed class ApproximateTextMeasurer : ITextMeasurer
{
    public Vector2 Measure(Label l)
    {
        var wrap = l.WrapWidth > 0 ? l.WrapWidth : float.PositiveInfinity;
        var lines = Markup.StripTags(l.Text).Split('\n').Select(x => x.Length * l.FontSize * 0.45f).ToArray();
        return new(MathF.Min(wrap, lines.Max()), lines.Sum(x => MathF.Max(1, MathF.Ceiling(x / wrap))) * l.FontSize * l.LineHeight);
    }
}
