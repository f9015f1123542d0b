namespace VellowMere;

/// <summary>What stands on the toy theatre's stage.</summary>
static class Props
{
    /// <summary>The height at which most of it stands.</summary>
    public const float Middle = -1.2f;
    /// <summary>They are only toys: how loud they are.</summary>
    public const double Softly = 0.4;

    public static Sprite Light(float x = 0, float y = Middle, float width = 12) => new("glow-candle", width, width) { Position = new(x, y, 0), DrawOrder = -1 };

    /// <summary>Its name ends with its width and height in cells.</summary>
    public static Sprite Stone(string name, float x, float y, float cell) => new(name, (name[^3] - '0') * cell, (name[^1] - '0') * cell) { Position = new(x, y, 0) };

    public static Sprite Arrow(float x, float y, float width, float turn = -90) => new("arrow", width, 1.5f * width) { Position = new(x, y, 0), Rotation = turn };
    public static Sprite Fragment(float x, float y) => new("fragment-red", 1.7f, 1.7f) { Position = new(x, y, 0) };
    public static Label Sign(string text, float x, float y) => new(text, 1) { Position = new(x, y, 0), Font = Font.Numbers, TextColour = Palette.Gold };

    /// <summary>Four small ones, and the big one that they become, which is the last.</summary>
    public static Sprite[] Merging(string kind, float x = 0) =>
    [
        Stone($"{kind}-1x1", x - 5, Middle + 0.62f, 1.2f), Stone($"{kind}-1x1", x - 3.76f, Middle + 0.62f, 1.2f),
        Stone($"{kind}-1x1", x - 5, Middle - 0.62f, 1.2f), Stone($"{kind}-1x1", x - 3.76f, Middle - 0.62f, 1.2f),
        Arrow(x - 0.2f, Middle, 1.7f), Stone($"{kind}-2x2", x + 4.2f, Middle, 1.7f),
    ];
}
