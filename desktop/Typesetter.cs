/*
 * Turns a label's text into lines of glyph runs at a font size of 1, so that one layout serves
 * labels that differ merely in scale. A look into the cache comes first. On a miss, BreakLines
 * gathers the segments of SplitIntoSegments into words and the words into lines, and CreateLayout
 * then gives them their places. The cache owns the text blobs and disposes of them when it is
 * full, so use a Layout before the next Measure or GetLayout, and don't keep it.
 */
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
    /// <summary>A text broken into lines, measured at a font size of 1.</summary>
    public sealed record Layout(GlyphRun[] GlyphRuns, float Width, float Height);
    /// <summary>
    /// WrapWidth is counted in font sizes here: 200 at size 20 and 400 at size 40 both give 10 and
    /// share a layout.
    /// </summary>
    readonly record struct LayoutKey(string Text, Font Font, Align Align, float WrapWidth, float LineHeight);

    readonly Fonts fonts = new();
    readonly Dictionary<LayoutKey, Layout> cachedLayouts = [];

    public Vector2 Measure(Label label)
    {
        var layout = GetLayout(label);
        return new Vector2(layout.Width, layout.Height) * label.FontSize;
    }

    public Layout GetLayout(Label label)
    {
        var key = new LayoutKey(label.Text, label.Font, label.Align, label.WrapWidth / label.FontSize, label.LineHeight);
        if (cachedLayouts.TryGetValue(key, out var cached)) return cached;
        if (cachedLayouts.Count >= MaxCachedLayouts)
        {
            // The blobs hold native memory, so they are disposed of before the cache forgets them.
            // Layouts handed out earlier can't be drawn after this.
            foreach (var glyphRun in cachedLayouts.Values.SelectMany(old => old.GlyphRuns)) glyphRun.Glyphs.Dispose();
            cachedLayouts.Clear();
        }
        return cachedLayouts[key] = CreateLayout(key);
    }

    /// <summary>A word with the spaces after it, or a part of one if its style changes. `InkWidth` leaves out the spaces.</summary>
    record struct Segment(Fonts.Face Face, string Text, TextRun Run, float Width, float InkWidth, bool EndsWord);

    sealed class Line
    {
        public readonly List<Segment> Segments = [];
        public float Width, InkWidth, RelativeSize;
        public void Add(Segment segment)
        {
            Segments.Add(segment);
            // This must come before Width grows. With Width 3, a segment 2 wide with 1.5 of ink
            // gives InkWidth 4.5 and Width 5: just the last segment's spaces are left out.
            InkWidth = Width + segment.InkWidth;
            Width += segment.Width;
            RelativeSize = Math.Max(RelativeSize, segment.Run.RelativeSize);
        }
    }

    Layout CreateLayout(LayoutKey key)
    {
        var lines = BreakLines(key);
        // BreakLines returns at least one line, even for an empty text, so Max has something to
        // work on.
        var width = lines.Max(l => l.Width);
        var glyphRuns = new List<GlyphRun>();
        var y = 0f;
        var wordIndex = 0;
        var hasLetters = false;
        // Spaces without letters use up no index, and a word keeps one index across its changes of
        // style.
        void EndWord()
        {
            if (hasLetters) wordIndex++;
            hasLetters = false;
        }
        foreach (var line in lines)
        {
            // A line without segments has a relative size of 0 and gets the height of plain text.
            // With LineHeight 1.2 and size 1, the first baseline is at 0.6 + 0.3 = 0.9.
            var height = key.LineHeight * (line.RelativeSize > 0 ? line.RelativeSize : 1);
            // Lines are aligned within the widest line, not within the wrap width.
            var x = key.Align switch { Align.Left => 0, Align.Right => width - line.Width, _ => (width - line.Width) / 2 };
            var baseline = y + height / 2 + 0.3f * line.RelativeSize;
            foreach (var segment in line.Segments)
            {
                if (segment.InkWidth > 0)
                    glyphRuns.Add(new(BuildTextBlob(segment), x, baseline, segment.Run.RelativeSize, segment.Run.Colour, wordIndex));
                hasLetters |= segment.InkWidth > 0;
                if (segment.EndsWord) EndWord();
                x += segment.Width;
            }
            EndWord();
            y += height;
        }
        return new([.. glyphRuns], width, y);
    }

    /// <summary>
    /// Positions go in as Shape gives them, not scaled by RelativeSize as the widths are, so
    /// whoever draws the run must do that.
    /// </summary>
    static SKTextBlob BuildTextBlob(Segment segment)
    {
        var (glyphs, positions, _) = segment.Face.Shape(segment.Text);
        using var builder = new SKTextBlobBuilder();
        builder.AddPositionedRun(glyphs, segment.Face.Font, positions);
        return builder.Build()!;
    }

    /// <summary>
    /// Segments wait in `word` until one ends it, so a word is never broken where its style
    /// changes. A word wider than the wrap width stays whole and sticks out.
    /// </summary>
    List<Line> BreakLines(LayoutKey key)
    {
        var lines = new List<Line> { new() };
        var word = new List<Segment>();
        void EndWord()
        {
            var line = lines[^1];
            // Spaces after the word needn't fit: a line of 6 and a word of 4.3 with 0.3 of space
            // make 10, which fits into 10. The small tolerance absorbs rounding, and a wrap width
            // of 0 means no wrapping.
            var spaceWidth = word.Count > 0 ? word[^1].Width - word[^1].InkWidth : 0;
            var newWidth = line.Width + word.Sum(p => p.Width) - spaceWidth;
            if (key.WrapWidth > 0 && line.Segments.Count > 0 && newWidth > key.WrapWidth + 0.001f)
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
                // The waiting word belongs to the line before the break, so it is placed first.
                // "a\n\nb" gives three lines, the middle one without segments.
                if (!first) { EndWord(); lines.Add(new()); }
                first = false;
                foreach (var segment in SplitIntoSegments(text, run, key.Font))
                {
                    word.Add(segment);
                    if (segment.EndsWord) EndWord();
                }
            }
        }
        // The last word may have no space after it, so nothing else has placed it yet.
        EndWord();
        return lines;
    }

    /// <summary>
    /// Cuts where a letter follows a space or the face changes: "to  be" gives "to  ", which ends
    /// its word, and "be", which doesn't.
    /// </summary>
    IEnumerable<Segment> SplitIntoSegments(string text, TextRun run, Font font)
    {
        var from = 0;
        Fonts.Face? face = null;
        for (var at = 0; at < text.Length;)
        {
            Rune.DecodeFromUtf16(text.AsSpan(at), out var rune, out var length);
            var isSpace = rune.Value == ' ';
            // A space stays with the face before it, so that it doesn't cut a word from its
            // spaces.
            var next = isSpace && face != null ? face : fonts.FindFace(font, run.IsBold, rune.Value);
            var startsWord = at > from && !isSpace && text[at - 1] == ' ';
            if (at > from && (next != face || startsWord))
            {
                yield return MeasureSegment(face!, text[from..at], run, startsWord);
                from = at;
            }
            face = next;
            at += length;
        }
        if (face != null) yield return MeasureSegment(face, text[from..], run, text[^1] == ' ');
    }

    /// <summary>
    /// Text with spaces at its end is shaped a second time without them, and the difference is the
    /// width of the spaces.
    /// </summary>
    static Segment MeasureSegment(Fonts.Face face, string text, TextRun run, bool endsWord)
    {
        var trimmed = text.TrimEnd(' ');
        var width = face.Shape(text).Width / Fonts.Face.EmSize * run.RelativeSize;
        var inkWidth = trimmed.Length == text.Length ? width : face.Shape(trimmed).Width / Fonts.Face.EmSize * run.RelativeSize;
        return new(face, text, run, width, inkWidth, endsWord);
    }
}
