/*
 * Turns a label's marked-up text into placed text blobs and caches the result. Of looks the
 * setting up by its Look; if there is none, Set builds it from the lines of Break, which in turn
 * gets its pieces of one typeface from Parts. Font size stays out of the setting: Of divides the
 * wrap width by it, and Measure multiplies the result by it.
 */
using System.Numerics;
using System.Text;
using SkiaSharp;
using Font = VellowMere.Engine.Font;

namespace VellowMere.Desktop;

/// <summary>Sets labels in lines: the same setting measures and draws them.</summary>
sealed class Letters : ITextMeasurer
{
    const int MostKept = 3000;

    /// <summary>Letters of one look and of the word of this number, from x and the baseline y on. All sizes are for letters one unit high.</summary>
    public readonly record struct Piece(SKTextBlob Letters, float X, float Y, float Size, Colour? Colour, int Word);
    public sealed record Setting(Piece[] Pieces, float Width, float Height);
    readonly record struct Look(string Text, Font Font, Align Align, float Wrap, float Pitch);

    readonly Fonts fonts = new();
    readonly Dictionary<Look, Setting> settings = [];

    public Vector2 Measure(Label label)
    {
        var s = Of(label);
        return new Vector2(s.Width, s.Height) * label.FontSize;
    }

    public Setting Of(Label label)
    {
        // Wrap is in multiples of the font size, so a width of 6 at size 0.5 and one of 12 at size
        // 1 share a setting.
        var look = new Look(label.Text, label.Font, label.Align, label.WrapWidth / label.FontSize, label.LineHeight);
        if (settings.TryGetValue(look, out var known)) return known;
        if (settings.Count >= MostKept)
        {
            // Blobs hold native memory and are freed here. Settings handed out earlier can no
            // longer be drawn, so fetch them anew through Of.
            foreach (var piece in settings.Values.SelectMany(old => old.Pieces)) piece.Letters.Dispose();
            settings.Clear();
        }
        return settings[look] = Set(look);
    }

    /// <summary>A word, or what a change of look or typeface leaves of it, with the blanks that follow.</summary>
    record struct Part(Fonts.Face Face, string Text, TextRun Run, float Width, float Inked, bool EndsWord);

    sealed class Line
    {
        public readonly List<Part> Parts = [];
        public float Width, Inked, Size;
        public void Add(Part p)
        {
            Parts.Add(p);
            // Must precede the change of Width, as it needs the width in front of this part. Inked
            // leaves out the blanks at the line's end.
            Inked = Width + p.Inked;
            Width += p.Width;
            Size = Math.Max(Size, p.Run.RelativeSize);
        }
    }

    Setting Set(Look look)
    {
        // Break returns at least one line, so Max has a value even for empty text.
        var lines = Break(look);
        var width = lines.Max(l => l.Width);
        var pieces = new List<Piece>();
        var (y, word, begun) = (0f, 0, false);
        // Blanks alone take no word number, so the numbers have no gaps.
        void EndWord()
        {
            if (begun) word++;
            begun = false;
        }
        foreach (var line in lines)
        {
            // The largest run sets the height; a line without parts counts as size 1. A pitch of
            // 1.2 and a size of 1.5 give 1.8.
            var height = look.Pitch * (line.Size > 0 ? line.Size : 1);
            var x = look.Align switch { Align.Left => 0, Align.Right => width - line.Width, _ => (width - line.Width) / 2 };
            foreach (var part in line.Parts)
            {
                if (part.Inked > 0) pieces.Add(new(Blob(part), x, y + height / 2 + 0.3f * line.Size, part.Run.RelativeSize, part.Run.Colour, word));
                begun |= part.Inked > 0;
                if (part.EndsWord) EndWord();
                x += part.Width;
            }
            // A line's last word may have no blank after it, and so no part that ends it.
            EndWord();
            y += height;
        }
        return new([.. pieces], width, y);
    }

    static SKTextBlob Blob(Part part)
    {
        var (glyphs, places, _) = part.Face.Shape(part.Text);
        // Build returns null if nothing was added, so Set calls this only for parts with ink.
        using var builder = new SKTextBlobBuilder();
        builder.AddPositionedRun(glyphs, part.Face.Font, places);
        return builder.Build()!;
    }

    List<Line> Break(Look look)
    {
        var lines = new List<Line> { new() };
        var word = new List<Part>();
        void EndWord()
        {
            var line = lines[^1];
            // The word's trailing blanks need not fit: with a wrap of 10, a line of 6 takes a word
            // 4.5 wide of which 4 is inked. A word wider than the wrap stays whole on its own
            // line. A wrap of 0 turns breaking off.
            if (look.Wrap > 0 && line.Parts.Count > 0 && line.Width + word.Sum(p => p.Width) - (word.Count > 0 ? word[^1].Width - word[^1].Inked : 0) > look.Wrap + 0.001f)
            {
                line.Width = line.Inked;                        // the blank at a broken line's end takes no room
                lines.Add(line = new());
            }
            foreach (var p in word) line.Add(p);
            word.Clear();
        }
        foreach (var run in Markup.Parse(look.Text))
        {
            // Starts anew for each run, so a change of look within a word neither breaks the line
            // nor splits the word.
            var first = true;
            foreach (var text in run.Text.Split('\n'))
            {
                if (!first) { EndWord(); lines.Add(new()); }
                first = false;
                foreach (var part in Parts(text, run, look.Font))
                {
                    word.Add(part);
                    if (part.EndsWord) EndWord();
                }
            }
        }
        EndWord();
        return lines;
    }

    IEnumerable<Part> Parts(string text, TextRun run, Font font)
    {
        var from = 0;
        Fonts.Face? face = null;
        for (var at = 0; at < text.Length;)
        {
            Rune.DecodeFromUtf16(text.AsSpan(at), out var rune, out var length);
            var blank = rune.Value == ' ';
            // A blank keeps the typeface before it, so "ab cd" gives "ab ", which ends a word, and
            // "cd", which does not.
            var next = blank && face != null ? face : fonts.For(font, run.Bold, rune.Value);
            var wordBegins = at > from && !blank && text[at - 1] == ' ';
            if (at > from && (next != face || wordBegins))
            {
                yield return Measured(face!, text[from..at], run, wordBegins);
                from = at;
            }
            face = next;
            at += length;
        }
        if (face != null) yield return Measured(face, text[from..], run, text[^1] == ' ');
    }

    static Part Measured(Fonts.Face face, string text, TextRun run, bool endsWord)
    {
        var ink = text.TrimEnd(' ');
        var width = face.Shape(text).Width / Fonts.Face.Em * run.RelativeSize;
        return new(face, text, run, width, ink.Length == text.Length ? width : face.Shape(ink).Width / Fonts.Face.Em * run.RelativeSize, endsWord);
    }
}
