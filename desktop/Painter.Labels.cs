/*
 * Draws a label from the glyph runs of its layout, in a space where one unit is the font size and
 * y points down. The first Paint builds that space on the matrix already set, then calls
 * PaintText, directly or by way of PaintOutlined, which strokes the same runs first so that the
 * letters lie on top. Both end in the Paint for a single run, and they share one paint object,
 * whose style must be Fill again afterwards.
 */
using SkiaSharp;

namespace VellowMere.Desktop;

sealed partial class Painter
{
    static readonly Colour paperRed = Colour.FromHex("#97202c");

    void Paint(SKCanvas canvas, Label label)
    {
        if (label.Text == "") return;
        var layout = typesetter.GetLayout(label);
        var left = label.Align switch { Align.Left => 0, Align.Right => -layout.Width, _ => -layout.Width / 2 };
        canvas.Scale(label.FontSize, -label.FontSize);
        // With PivotY 1 the top of the text lies on the label's position; with 0 the shift is the
        // whole height, so its bottom does.
        canvas.Translate(left, -layout.Height * (1 - label.PivotY));
        var alpha = ToSKColor(ToClampedVector(label.TextColour * label.Tint)).Alpha;
        if (label.OutlineWidth > 0) PaintOutlined(canvas, label, layout, alpha);
        else PaintText(canvas, label, layout, alpha);
    }

    /// <summary>Fades outline and letters together: otherwise the outline would shine through the letters.</summary>
    void PaintOutlined(SKCanvas canvas, Label label, Typesetter.Layout layout, byte alpha)
    {
        if (alpha < 255)
        {
            paint.Color = SKColors.White.WithAlpha(alpha);
            canvas.SaveLayer(SKRect.Inflate(SKRect.Create(layout.Width, layout.Height), 0.5f, 0.5f), paint);
        }
        paint.Style = SKPaintStyle.Stroke;
        paint.StrokeJoin = SKStrokeJoin.Round;
        foreach (var glyphRun in layout.GlyphRuns)
        {
            if (glyphRun.WordIndex >= label.VisibleWordCount) break;
            // Half of a stroke lies under the letter, hence the 2. Dividing by the scale that
            // Paint applies to the run keeps the outline equally thick around large and small
            // words.
            paint.StrokeWidth = 2 * label.OutlineWidth * Fonts.Face.EmSize / glyphRun.RelativeSize;
            Paint(canvas, glyphRun, backgroundColour);
        }
        paint.Style = SKPaintStyle.Fill;
        PaintText(canvas, label, layout, 255);
        if (alpha < 255) canvas.Restore();
    }

    void PaintText(SKCanvas canvas, Label label, Typesetter.Layout layout, byte alpha)
    {
        var onPaper = label.TextColour is { R: < 0.3f, G: < 0.3f, B: < 0.3f };
        foreach (var glyphRun in layout.GlyphRuns)
        {
            if (glyphRun.WordIndex >= label.VisibleWordCount) break;
            var colour = glyphRun.Colour ?? label.TextColour;
            // A word coloured (0.8, 0.4, 0.2) becomes (0.52, 0.26, 0.13); words without a colour
            // of their own are dark already.
            if (onPaper && glyphRun.Colour != null) colour = DarkenForPaper(colour);
            Paint(canvas, glyphRun, ToSKColor(ToClampedVector(colour * label.Tint)).WithAlpha(alpha));
        }
    }

    /// <summary>Returns a darker colour for coloured words on light paper. Red replaces white and black.</summary>
    static Colour DarkenForPaper(Colour colour) =>
        colour is { G: > 0.9f } or { R: < 0.1f, G: < 0.1f, B: < 0.1f }
            ? paperRed : new(colour.R * 0.65f, colour.G * 0.65f, colour.B * 0.65f);

    void Paint(SKCanvas canvas, Typesetter.GlyphRun glyphRun, SKColor colour)
    {
        canvas.Save();
        canvas.Translate(glyphRun.X, glyphRun.Y);
        canvas.Scale(glyphRun.RelativeSize / Fonts.Face.EmSize);
        paint.Color = colour;
        canvas.DrawText(glyphRun.Glyphs, 0, 0, paint);
        canvas.Restore();
    }
}
