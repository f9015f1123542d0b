using SkiaSharp;

namespace VellowMere.Desktop;

/// <summary>Labels, with their rims and colours.</summary>
sealed partial class Painter
{
    static readonly Colour redOnPaper = Colour.FromHex("#97202c");

    void Paint(SKCanvas canvas, Label label)
    {
        if (label.Text == "") return;
        var text = letters.Of(label);
        var left = label.Align switch { Align.Left => 0, Align.Right => -text.Width, _ => -text.Width / 2 };
        canvas.Scale(label.FontSize, -label.FontSize);
        canvas.Translate(left, -text.Height * (1 - label.PivotY));
        var alpha = Dots(Clamped(label.TextColour * label.Tint)).Alpha;
        if (label.OutlineWidth > 0) PaintOutlined(canvas, label, text, alpha);
        else PaintInk(canvas, label, text, alpha);
    }

    /// <summary>Rim and letters fade as one: a rim must not shine through its letters.</summary>
    void PaintOutlined(SKCanvas canvas, Label label, Letters.Setting text, byte alpha)
    {
        if (alpha < 255)
        {
            paint.Color = SKColors.White.WithAlpha(alpha);
            canvas.SaveLayer(SKRect.Inflate(SKRect.Create(text.Width, text.Height), 0.5f, 0.5f), paint);
        }
        paint.Style = SKPaintStyle.Stroke;
        paint.StrokeJoin = SKStrokeJoin.Round;
        foreach (var piece in text.Pieces)
        {
            if (piece.Word >= label.VisibleWordCount) break;
            paint.StrokeWidth = 2 * label.OutlineWidth * Fonts.Face.Em / piece.Size;
            Paint(canvas, piece, ink);
        }
        paint.Style = SKPaintStyle.Fill;
        PaintInk(canvas, label, text, 255);
        if (alpha < 255) canvas.Restore();
    }

    void PaintInk(SKCanvas canvas, Label label, Letters.Setting text, byte alpha)
    {
        var onPaper = label.TextColour is { R: < 0.3f, G: < 0.3f, B: < 0.3f };
        foreach (var piece in text.Pieces)
        {
            if (piece.Word >= label.VisibleWordCount) break;
            var colour = piece.Colour is not { } c ? label.TextColour : onPaper ? OnPaper(c) : c;
            Paint(canvas, piece, Dots(Clamped(colour * label.Tint)).WithAlpha(alpha));
        }
    }

    /// <summary>Among dark words, bright colours are too pale, and white or black ones would not stand out: these become red.</summary>
    static Colour OnPaper(Colour c) =>
        c is { G: > 0.9f } or { R: < 0.1f, G: < 0.1f, B: < 0.1f } ? redOnPaper : new(c.R * 0.65f, c.G * 0.65f, c.B * 0.65f);

    void Paint(SKCanvas canvas, Letters.Piece piece, SKColor colour)
    {
        canvas.Save();
        canvas.Translate(piece.X, piece.Y);
        canvas.Scale(piece.Size / Fonts.Face.Em);
        paint.Color = colour;
        canvas.DrawText(piece.Letters, 0, 0, paint);
        canvas.Restore();
    }
}
