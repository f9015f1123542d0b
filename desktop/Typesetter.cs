using System.Numerics;
using System.Text;
using SkiaSharp;
using Font = VellowMere.Engine.Font;

namespace VellowMere.Desktop;

/// <summary>Arranges texts in lines, for measuring and for drawing them.</summary>
sealed class Typesetter : ITextMeasurer
{
    const int MaxCachedLayouts = 3000;

    /// <summary>Letters of the same word and style. X and Y are the start of the baseline, for a font size of 1.</summary>
    public readonly record struct GlyphRun(SKTextBlob Glyphs, float X, float Y, float RelativeSize, Colour? Colour, int WordIndex);
    /// <summary>A text in lines, for a font size of 1.</summary>
    public sealed record Layout(GlyphRun[] GlyphRuns, float Width, float Height);
    readonly record struct LayoutKey(string Text, Font Font, Align Align, float WrapWidth, float LineHeight);

    readonly Fonts fonts = new();
    readonly Dictionary<LayoutKey, Layout> cachedLayouts = [];

    public Vector2 Measure(Label label)
    {
        var s = GetLayout(label);
        return new Vector2(s.Width, s.Height) * label.FontSize;
    }

    public Layout GetLayout(Label label)
    {
        var look = new LayoutKey(label.Text, label.Font, label.Align, label.WrapWidth / label.FontSize, label.LineHeight);
        if (cachedLayouts.TryGetValue(look, out var known)) return known;
        if (cachedLayouts.Count >= MaxCachedLayouts)
        {
            foreach (var piece in cachedLayouts.Values.SelectMany(old => old.GlyphRuns)) piece.Glyphs.Dispose();
            cachedLayouts.Clear();
        }
        return cachedLayouts[look] = CreateLayout(look);
    }

    /// <summary>A word with the spaces after it, or a part of one if its style changes.</summary>
    record struct Segment(Fonts.Face Face, string Text, TextRun Run, float Width, float InkWidth, bool EndsWord);

    sealed class Line
    {
        public readonly List<Segment> Segments = [];
        public float Width, InkWidth, RelativeSize;
        public void Add(Segment segment)
        {
            Segments.Add(segment);
            InkWidth = Width + segment.InkWidth;
            Width += segment.Width;
            RelativeSize = Math.Max(RelativeSize, segment.Run.RelativeSize);
        }
    }

    Layout CreateLayout(LayoutKey key)
    {
        var lines = BreakLines(key);
        var width = lines.Max(l => l.Width);
        var pieces = new List<GlyphRun>();
        var (y, word, begun) = (0f, 0, false);
        void EndWord()
        {
            if (begun) word++;
            begun = false;
        }
        foreach (var line in lines)
        {
            var height = key.LineHeight * (line.RelativeSize > 0 ? line.RelativeSize : 1);
            var x = key.Align switch { Align.Left => 0, Align.Right => width - line.Width, _ => (width - line.Width) / 2 };
            foreach (var part in line.Segments)
            {
                if (part.InkWidth > 0) pieces.Add(new(BuildTextBlob(part), x, y + height / 2 + 0.3f * line.RelativeSize, part.Run.RelativeSize, part.Run.Colour, word));
                begun |= part.InkWidth > 0;
                if (part.EndsWord) EndWord();
                x += part.Width;
            }
            EndWord();
            y += height;
        }
        return new([.. pieces], width, y);
    }

    static SKTextBlob BuildTextBlob(Segment segment)
    {
        var (glyphs, places, _) = segment.Face.Shape(segment.Text);
        using var builder = new SKTextBlobBuilder();
        builder.AddPositionedRun(glyphs, segment.Face.Font, places);
        return builder.Build()!;
    }

    List<Line> BreakLines(LayoutKey key)
    {
        var lines = new List<Line> { new() };
        var word = new List<Segment>();
        void EndWord()
        {
            var line = lines[^1];
            if (key.WrapWidth > 0 && line.Segments.Count > 0 && line.Width + word.Sum(p => p.Width) - (word.Count > 0 ? word[^1].Width - word[^1].InkWidth : 0) > key.WrapWidth + 0.001f)
            {
                line.Width = line.InkWidth;                     // spaces at the end of a wrapped line have no width
                lines.Add(line = new());
            }
            foreach (var p in word) line.Add(p);
            word.Clear();
        }
        foreach (var run in Markup.Parse(key.Text))
        {
            var first = true;
            foreach (var text in run.Text.Split('\n'))
            {
                if (!first) { EndWord(); lines.Add(new()); }
                first = false;
                foreach (var part in SplitIntoSegments(text, run, key.Font))
                {
                    word.Add(part);
                    if (part.EndsWord) EndWord();
                }
            }
        }
        EndWord();
        return lines;
    }

    IEnumerable<Segment> SplitIntoSegments(string text, TextRun run, Font font)
    {
        var from = 0;
        Fonts.Face? face = null;
        for (var at = 0; at < text.Length;)
        {
            Rune.DecodeFromUtf16(text.AsSpan(at), out var rune, out var length);
            var blank = rune.Value == ' ';
            var next = blank && face != null ? face : fonts.FindFace(font, run.IsBold, rune.Value);
            var wordBegins = at > from && !blank && text[at - 1] == ' ';
            if (at > from && (next != face || wordBegins))
            {
                yield return MeasureSegment(face!, text[from..at], run, wordBegins);
                from = at;
            }
            face = next;
            at += length;
        }
        if (face != null) yield return MeasureSegment(face, text[from..], run, text[^1] == ' ');
    }

    static Segment MeasureSegment(Fonts.Face face, string text, TextRun run, bool endsWord)
    {
        var ink = text.TrimEnd(' ');
        var width = face.Shape(text).Width / Fonts.Face.EmSize * run.RelativeSize;
        return new(face, text, run, width, ink.Length == text.Length ? width : face.Shape(ink).Width / Fonts.Face.EmSize * run.RelativeSize, endsWord);
    }
}
