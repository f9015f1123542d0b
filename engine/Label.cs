using System.Numerics;
using System.Text;

namespace VellowMere.Engine;

public enum Font { Speech, Title, Numbers }
public enum Align { Left, Centre, Right }

/// <summary>A text that can contain &lt;color=red>, &lt;color=#1E90FF>, &lt;size=80> (per cent) and &lt;b>.</summary>
public class Label(string text = "", float fontSize = 0.66f) : Drawable
{
    public string Text { get; set; } = text;
    /// <summary>Number of words shown. The others keep their space.</summary>
    public int VisibleWordCount { get; set; } = int.MaxValue;
    /// <summary>In units. Capital letters are two thirds as high.</summary>
    public float FontSize { get; set; } = fontSize;
    /// <summary>Colour of text without a colour tag.</summary>
    public Colour TextColour { get; set; } = Colour.White;
    public Font Font { get; init; } = Font.Speech;
    public Align Align { get; init; } = Align.Centre;
    /// <summary>Point of the text at <see cref="Node.Position"/>, from 0 (lower edge) to 1 (upper edge).</summary>
    public float PivotY { get; init; } = 0.5f;
    /// <summary>Maximum line width in units. 0 never wraps.</summary>
    public float WrapWidth { get; set; }
    /// <summary>Line spacing, relative to the font size.</summary>
    public float LineHeight { get; init; } = 1.2f;
    /// <summary>Width of the dark outline, relative to the font size.</summary>
    public float OutlineWidth { get; init; }

    /// <summary>Width and height of the text in units.</summary>
    public Vector2 TextSize => World.TextMeasurer.Measure(this);

    /// <summary>Sets the font size to `maxFontSize`, or smaller if the text would not fit.</summary>
    public void ShrinkToFit(float maxFontSize, float width, float height = float.PositiveInfinity)
    {
        FontSize = maxFontSize;
        var size = TextSize;
        FontSize *= MathF.Min(1, MathF.Min(width / size.X, height / size.Y));
    }

    /// <summary>Works like <see cref="ShrinkToFit"/>, but wraps the text if that allows a clearly larger font.</summary>
    public void WrapToFit(float maxFontSize, float width, float height)
    {
        WrapWidth = 0;
        ShrinkToFit(maxFontSize, width, height);
        var unbroken = FontSize;
        WrapWidth = width;
        ShrinkToFit(maxFontSize, width, height);
        if (FontSize > unbroken * 1.2f) BalanceLines(width);
        else (WrapWidth, FontSize) = (0, unbroken);
    }

    /// <summary>Wraps the text into lines of similar width.</summary>
    public void BalanceLines(float maxWidth)
    {
        const float shrink = 0.97f;
        WrapWidth = maxWidth;
        for (var height = TextSize.Y; TextSize.Y <= height && WrapWidth > maxWidth / 2;) WrapWidth *= shrink;
        WrapWidth /= shrink;
    }
}

public class TextField(float fontSize) : Label("", fontSize)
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

/// <summary>Estimates text sizes where no fonts are loaded.</summary>
sealed class ApproximateTextMeasurer : ITextMeasurer
{
    public Vector2 Measure(Label label)
    {
        var wrap = label.WrapWidth > 0 ? label.WrapWidth : float.PositiveInfinity;
        var lines = Markup.StripTags(label.Text).Split('\n').Select(x => x.Length * label.FontSize * 0.45f).ToArray();
        return new(MathF.Min(wrap, lines.Max()), lines.Sum(x => MathF.Max(1, MathF.Ceiling(x / wrap))) * label.FontSize * label.LineHeight);
    }
}
