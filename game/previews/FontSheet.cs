/*
 * Builds one sheet of labels that mix scripts, sizes, markup, outlines and wrapping, so that a
 * change to text drawing shows at a glance. Build takes the plain background from Previews and
 * adds the labels to it; the caller loads the result as a scene.
 */
namespace VellowMere;

/// <summary>Fonts, text sizes and colours side by side.</summary>
static class FontSheet
{
    const string EnglishText = "A long line is broken where the balloon ends, and every line of it begins at the left, as one would write a letter.";
    const string KoreanText = "나는 오래전부터 너를 기다리고 있었다. 이제 네 이름을 걸고 겨루자.";

    /// <summary>
    /// The body runs at each read, so every sheet gets labels of its own. The last label checks a
    /// tiny text size under strong enlargement: 0.05 * 100 = 5.
    /// </summary>
    static Label[] Lines =>
    [
        new("Vellow Mere 1234567890", 1.6f) { Position = new(7.5f, 13), Font = Font.Title, TextColour = Palette.Gold, OutlineWidth = 0.09f },
        new("I had a name, and it was taken from me. Office, fjord, waffle: 10 of 17.") { Position = new(7.5f, 11) },
        new("Ich hatte einen Namen. Er wurde mir geraubt, süß und grässlich: 10 von 17.") { Position = new(7.5f, 10) },
        new("나에게는 이름이 있었다. 그 이름을 빼앗겼다: 17개 중 10개.") { Position = new(7.5f, 9) },
        new("<color=red>Red</color>, <b>strong</b>, <size=150>large</size> and <color=#7fb4c6>cold</color>; 3 < 5")
            { Position = new(7.5f, 7.5f), OutlineWidth = 0.08f },
        new(EnglishText, 0.6f) { Position = new(-5, 6), Align = Align.Left, PivotY = 1, WrapWidth = 10 },
        new(KoreanText, 0.6f) { Position = new(20, 6), Align = Align.Right, PivotY = 1, WrapWidth = 8 },
        new("gM", 0.05f) { Position = new(7.5f, 1.5f), UniformScale = 100, Tint = Colour.FromHex("#5a8fd0") },
    ];

    public static Node Build()
    {
        var sheet = Previews.EmptySheet();
        foreach (var line in Lines) sheet.Add(line);
        return sheet;
    }
}
