/*
 * Splits marked-up text into runs of one style each. The private Parse scans the text once, gets
 * the style after each tag from ApplyTag, and keeps the open tags, each with the style before it,
 * on a stack that its caller supplies. Stripping tags and counting words use the resulting runs,
 * while GetOpenTags reads what is left on the stack.
 */
using System.Globalization;

namespace VellowMere.Engine;

/// <summary>Part of a text in one style. A null colour stands for <see cref="Label.TextColour"/>.</summary>
public readonly record struct TextRun(string Text, Colour? Colour, float RelativeSize, bool IsBold);

/// <summary>Parses the tags that <see cref="Label"/> describes. Unknown tags stay in the text.</summary>
public static class Markup
{
    static readonly Dictionary<string, Colour> namedColours = new()
    {
        ["red"] = Colour.FromHex("#e8483a"),
        ["white"] = Colour.FromHex("#fff6dc"),
        ["black"] = Colour.FromHex("#0b0807"),
        ["yellow"] = Colour.FromHex("#f0d48a"),
        ["blue"] = Colour.FromHex("#5a8fd0"),
        ["green"] = Colour.FromHex("#6fae7f"),
        ["purple"] = Colour.FromHex("#b98ff2"),
        ["gray"] = Colour.FromHex("#85877f"),
        ["grey"] = Colour.FromHex("#85877f"),
        ["orange"] = Colour.FromHex("#ff9a30"),
        ["cyan"] = Colour.FromHex("#7fb4c6"),
        ["brown"] = Colour.FromHex("#77511f"),
    };

    public static string StripTags(string text) => string.Concat(Parse(text).Select(r => r.Text));

    /// <summary>
    /// A tag inside a word does not split it, because the runs are joined before the text is split.
    /// </summary>
    public static int CountWords(string text) => StripTags(text).Split([' ', '\n'], StringSplitOptions.RemoveEmptyEntries).Length;

    /// <summary>Returns the tags that are still open at the end of a text, to repeat them in its next part.</summary>
    public static string GetOpenTags(string text)
    {
        var openTags = new Stack<(string Tag, TextRun Previous)>();
        Parse(text, openTags);
        // A stack enumerates from the top, so Reverse puts the outermost tag first: with size=80
        // opened inside b, b comes first.
        return string.Concat(openTags.Reverse().Select(open => $"<{open.Tag}>"));
    }

    public static List<TextRun> Parse(string text) => Parse(text, new());

    static List<TextRun> Parse(string text, Stack<(string Tag, TextRun Previous)> openTags)
    {
        var runs = new List<TextRun>();
        var style = new TextRun("", null, 1, false);
        // The pending run starts at `from`. The scan goes one position past the last character,
        // where `end` is -1, to add the last run and return.
        for (int at = 0, from = 0; ; at++)
        {
            var end = at < text.Length && text[at] == '<' ? text.IndexOf('>', at) : -1;
            if (at < text.Length && end < 0) continue;
            var tag = end < 0 ? "" : text[(at + 1)..end];
            var next = end < 0 ? style : ApplyTag(tag, style, openTags);
            // After an invalid tag `from` stays, so its characters remain in the pending run.
            if (next is null) continue;
            if (at > from) runs.Add(style with { Text = text[from..at] });
            if (at >= text.Length) return runs;
            style = next.Value;
            from = end + 1;
            at = end;
        }
    }

    /// <summary>Returns the style after a tag, or null if the tag is invalid.</summary>
    static TextRun? ApplyTag(string tag, TextRun style, Stack<(string Tag, TextRun Previous)> openTags)
    {
        // Only the innermost open tag can be closed. Closing it restores the style from before it,
        // so a size nested in another replaces it and does not multiply.
        if (tag.StartsWith('/'))
            return openTags.TryPeek(out var open) && open.Tag.Split('=')[0] == tag[1..] ? openTags.Pop().Previous : null;
        var name = tag.Split('=')[0];
        // Min keeps the range valid for a tag without "=", whose value is then empty.
        var value = tag[Math.Min(tag.Length, name.Length + 1)..].Trim('"');
        TextRun? next = name switch
        {
            "b" => style with { IsBold = true },
            "color" when value.Length >= 7 && value[0] == '#' && value[1..7].All(char.IsAsciiHexDigit) =>
                style with { Colour = Colour.FromHex(value[..7]) },
            "color" when namedColours.TryGetValue(value, out var c) => style with { Colour = c },
            "size" when float.TryParse(value, CultureInfo.InvariantCulture, out var s) => style with { RelativeSize = s / 100 },
            _ => null,
        };
        if (next != null) openTags.Push((tag, style));
        return next;
    }
}
