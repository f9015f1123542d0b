using System.Globalization;

namespace VellowMere.Engine;

/// <summary>A piece of text in one look. Size is a share of the label's; a null colour is the label's ink.</summary>
public readonly record struct TextRun(string Text, Colour? Colour, float RelativeSize, bool Bold);

/// <summary>Reads &lt;color=red>, &lt;size=80> and &lt;b>; anything else in angle brackets is text.</summary>
public static class Markup
{
    static readonly Dictionary<string, Colour> namedColours = new()
    {
        ["red"] = Colour.FromHex("#e8483a"), ["white"] = Colour.FromHex("#fff6dc"), ["black"] = Colour.FromHex("#0b0807"), ["yellow"] = Colour.FromHex("#f0d48a"),
        ["blue"] = Colour.FromHex("#5a8fd0"), ["green"] = Colour.FromHex("#6fae7f"), ["purple"] = Colour.FromHex("#b98ff2"), ["gray"] = Colour.FromHex("#85877f"), ["grey"] = Colour.FromHex("#85877f"),
        ["orange"] = Colour.FromHex("#ff9a30"), ["cyan"] = Colour.FromHex("#7fb4c6"), ["brown"] = Colour.FromHex("#77511f"),
    };

    /// <summary>Without its tags.</summary>
    public static string StripTags(string text) => string.Concat(Parse(text).Select(r => r.Text));

    /// <summary>How many words there are, tags apart.</summary>
    public static int CountWords(string text) => StripTags(text).Split([' ', '\n'], StringSplitOptions.RemoveEmptyEntries).Length;

    /// <summary>The tags that a part of a text leaves open, to begin the next part with.</summary>
    public static string GetOpenTags(string text)
    {
        var looks = new Stack<(string Tag, TextRun Before)>();
        Parse(text, looks);
        return string.Concat(looks.Reverse().Select(look => $"<{look.Tag}>"));
    }

    public static List<TextRun> Parse(string text) => Parse(text, new());

    static List<TextRun> Parse(string text, Stack<(string Tag, TextRun Before)> looks)
    {
        var runs = new List<TextRun>();
        var look = new TextRun("", null, 1, false);
        for (int at = 0, from = 0; ; at++)
        {
            var end = at < text.Length && text[at] == '<' ? text.IndexOf('>', at) : -1;
            if (at < text.Length && end < 0) continue;
            var tag = end < 0 ? "" : text[(at + 1)..end];
            var next = end < 0 ? look : ApplyTag(tag, look, looks);
            if (next is null) continue;
            if (at > from) runs.Add(look with { Text = text[from..at] });
            if (at >= text.Length) return runs;
            look = next.Value;
            from = end + 1;
            at = end;
        }
    }

    static TextRun? ApplyTag(string tag, TextRun look, Stack<(string Tag, TextRun Before)> looks)
    {
        if (tag.StartsWith('/'))
            return looks.TryPeek(out var open) && open.Tag.Split('=')[0] == tag[1..] ? looks.Pop().Before : null;
        var name = tag.Split('=')[0];
        var value = tag[Math.Min(tag.Length, name.Length + 1)..].Trim('"');
        TextRun? next = name switch
        {
            "b" => look with { Bold = true },
            "color" when value.Length >= 7 && value[0] == '#' && value[1..7].All(char.IsAsciiHexDigit) => look with { Colour = Colour.FromHex(value[..7]) },
            "color" when namedColours.TryGetValue(value, out var c) => look with { Colour = c },
            "size" when float.TryParse(value, CultureInfo.InvariantCulture, out var s) => look with { RelativeSize = s / 100 },
            _ => null,
        };
        if (next != null) looks.Push((tag, look));
        return next;
    }
}
