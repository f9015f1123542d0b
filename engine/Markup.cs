using System.Globalization;

namespace VellowMere.Engine;

/// <summary>A piece of text in one look. Size is a share of the label's; a null colour is the label's ink.</summary>
public readonly record struct Run(string Text, Colour? Colour, float Size, bool Bold);

/// <summary>Reads &lt;color=red>, &lt;size=80> and &lt;b>; anything else in angle brackets is text.</summary>
public static class Markup
{
    static readonly Dictionary<string, Colour> names = new()
    {
        ["red"] = Colour.Hex("#e8483a"), ["white"] = Colour.Hex("#fff6dc"), ["black"] = Colour.Hex("#0b0807"), ["yellow"] = Colour.Hex("#f0d48a"),
        ["blue"] = Colour.Hex("#5a8fd0"), ["green"] = Colour.Hex("#6fae7f"), ["purple"] = Colour.Hex("#b98ff2"), ["gray"] = Colour.Hex("#85877f"), ["grey"] = Colour.Hex("#85877f"),
        ["orange"] = Colour.Hex("#ff9a30"), ["cyan"] = Colour.Hex("#7fb4c6"), ["brown"] = Colour.Hex("#77511f"),
    };

    /// <summary>Without its tags.</summary>
    public static string Plain(string text) => string.Concat(Parse(text).Select(r => r.Text));

    /// <summary>How many words there are, tags apart.</summary>
    public static int Words(string text) => Plain(text).Split([' ', '\n'], StringSplitOptions.RemoveEmptyEntries).Length;

    /// <summary>The tags that a part of a text leaves open, to begin the next part with.</summary>
    public static string LeftOpen(string text)
    {
        var looks = new Stack<(string Tag, Run Before)>();
        Parse(text, looks);
        return string.Concat(looks.Reverse().Select(look => $"<{look.Tag}>"));
    }

    public static List<Run> Parse(string text) => Parse(text, new());

    static List<Run> Parse(string text, Stack<(string Tag, Run Before)> looks)
    {
        var runs = new List<Run>();
        var look = new Run("", null, 1, false);
        for (int at = 0, from = 0; ; at++)
        {
            var end = at < text.Length && text[at] == '<' ? text.IndexOf('>', at) : -1;
            if (at < text.Length && end < 0) continue;
            var tag = end < 0 ? "" : text[(at + 1)..end];
            var next = end < 0 ? look : Apply(tag, look, looks);
            if (next is null) continue;
            if (at > from) runs.Add(look with { Text = text[from..at] });
            if (at >= text.Length) return runs;
            look = next.Value;
            from = end + 1;
            at = end;
        }
    }

    static Run? Apply(string tag, Run look, Stack<(string Tag, Run Before)> looks)
    {
        if (tag.StartsWith('/'))
            return looks.TryPeek(out var open) && open.Tag.Split('=')[0] == tag[1..] ? looks.Pop().Before : null;
        var name = tag.Split('=')[0];
        var value = tag[Math.Min(tag.Length, name.Length + 1)..].Trim('"');
        Run? next = name switch
        {
            "b" => look with { Bold = true },
            "color" when value.Length >= 7 && value[0] == '#' && value[1..7].All(char.IsAsciiHexDigit) => look with { Colour = Colour.Hex(value[..7]) },
            "color" when names.TryGetValue(value, out var c) => look with { Colour = c },
            "size" when float.TryParse(value, CultureInfo.InvariantCulture, out var s) => look with { Size = s / 100 },
            _ => null,
        };
        if (next != null) looks.Push((tag, look));
        return next;
    }
}
