namespace VellowMere;

/// <summary>Pictures and texts for lesson pages.</summary>
static class PageElements
{
    /// <summary>Height of the middle of a page, below the text.</summary>
    public const float CentreY = -1.2f;
    /// <summary>Volume of the first sound on a page.</summary>
    public const double StartVolume = 0.4;

    public static Sprite CandleLight(float x = 0, float y = CentreY, float width = 12) =>
        new("glow-candle", width, width) { Position = new(x, y), DrawOrder = -1 };

    /// <summary>Creates a block from a picture such as `gray-2x2`, whose name ends with the size in cells.</summary>
    public static Sprite Stone(string name, float x, float y, float cellSize) =>
        new(name, (name[^3] - '0') * cellSize, (name[^1] - '0') * cellSize) { Position = new(x, y) };

    public static Sprite Arrow(float x, float y, float width, float rotation = -90) =>
        new("arrow", width, 1.5f * width) { Position = new(x, y), Rotation = rotation };
    public static Sprite RedFragment(float x, float y) => new("fragment-red", 1.7f, 1.7f) { Position = new(x, y) };
    public static Label Caption(string text, float x, float y) =>
        new(text, 1) { Position = new(x, y), Font = Font.Numbers, TextColour = Palette.Gold };

    /// <summary>Creates four small blocks, an arrow, and last the big block that they merge into.</summary>
    public static Sprite[] MergeExample(string colour, float x = 0) =>
    [
        Stone($"{colour}-1x1", x - 5, CentreY + 0.62f, 1.2f), Stone($"{colour}-1x1", x - 3.76f, CentreY + 0.62f, 1.2f),
        Stone($"{colour}-1x1", x - 5, CentreY - 0.62f, 1.2f), Stone($"{colour}-1x1", x - 3.76f, CentreY - 0.62f, 1.2f),
        Arrow(x - 0.2f, CentreY, 1.7f), Stone($"{colour}-2x2", x + 4.2f, CentreY, 1.7f),
    ];
}
