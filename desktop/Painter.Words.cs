/*
 * Puts the words of a label on the canvas, run by run, up to its VisibleWordCount. Paint moves and
 * scales the canvas so that the layout fits the label, and works out one opacity for the whole
 * label. With an outline, PaintOutlined draws strokes and letters in two passes over the runs;
 * otherwise PaintText is enough. The matrix stays changed afterwards, so the caller must set it
 * anew for the next item.
 */
using SkiaSharp;

namespace VellowMere.Desktop;

/// <summary>Draws labels.</summary>
sealed partial class Painter
{
    static readonly Colour paperRed = Colour.FromHex("#97202c");

    void Paint(SKCanvas canvas, Label label)
    {
        if (label.Text == "") return;
        var text = letters.GetLayout(label);
        var left = label.Align switch { Align.Left => 0, Align.Right => -text.Width, _ => -text.Width / 2 };
        // The minus turns y downwards, as the layout and Skia's glyphs need it.
        canvas.Scale(label.FontSize, -label.FontSize);
        canvas.Translate(left, -text.Height * (1 - label.PivotY));
        // Taken before any word's own colour is looked at, so coloured words fade like the others.
        var alpha = ToSKColor(ToClampedVector(label.TextColour * label.Tint)).Alpha;
        if (label.OutlineWidth > 0) PaintOutlined(canvas, label, text, alpha);
        else PaintText(canvas, label, text, alpha);
    }

    /// <summary>Fades outline and letters together: otherwise the outline would shine through the letters.</summary>
    void PaintOutlined(SKCanvas canvas, Label label, Typesetter.Layout text, byte alpha)
    {
        if (alpha < 255)
        {
            paint.Color = SKColors.White.WithAlpha(alpha);
            canvas.SaveLayer(SKRect.Inflate(SKRect.Create(text.Width, text.Height), 0.5f, 0.5f), paint);
        }
        paint.Style = SKPaintStyle.Stroke;
        paint.StrokeJoin = SKStrokeJoin.Round;
        foreach (var piece in text.GlyphRuns)
        {
            // Runs must be in the order of their words, because the first hidden one ends the
            // loop.
            if (piece.WordIndex >= label.VisibleWordCount) break;
            paint.StrokeWidth = 2 * label.OutlineWidth * Fonts.Face.EmSize / piece.RelativeSize;
            Paint(canvas, piece, backgroundColour);
        }
        paint.Style = SKPaintStyle.Fill;
        // Full opacity, because the layer fades the letters when it is restored; passing alpha
        // would fade them twice.
        PaintText(canvas, label, text, 255);
        if (alpha < 255) canvas.Restore();
    }

    void PaintText(SKCanvas canvas, Label label, Typesetter.Layout text, byte alpha)
    {
        // Judged by the text colour before the tint, so a dark tint alone does not darken coloured
        // words.
        var onPaper = label.TextColour is { R: < 0.3f, G: < 0.3f, B: < 0.3f };
        foreach (var piece in text.GlyphRuns)
        {
            if (piece.WordIndex >= label.VisibleWordCount) break;
            var colour = piece.Colour is not { } c ? label.TextColour : onPaper ? DarkenForPaper(c) : c;
            Paint(canvas, piece, ToSKColor(ToClampedVector(colour * label.Tint)).WithAlpha(alpha));
        }
    }

    /// <summary>Makes the colour of a tag readable among dark words. White and black become red, to stand out.</summary>
    static Colour DarkenForPaper(Colour colour) =>
        colour is { G: > 0.9f } or { R: < 0.1f, G: < 0.1f, B: < 0.1f } ? paperRed : new(colour.R * 0.65f, colour.G * 0.65f, colour.B * 0.65f);

    void Paint(SKCanvas canvas, Typesetter.GlyphRun piece, SKColor colour)
    {
        // Without saving, the shift and scale of one run would add to those of the next.
        canvas.Save();
        canvas.Translate(piece.X, piece.Y);
        canvas.Scale(piece.RelativeSize / Fonts.Face.EmSize);
        paint.Color = colour;
        canvas.DrawText(piece.Glyphs, 0, 0, paint);
        canvas.Restore();
    }
}
