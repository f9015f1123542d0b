namespace VellowMere;

/// <summary>The bar of a life in its frame. It runs to the right from a drop, which stands at 0,0.</summary>
public class LifeBar : Node
{
    public const float FillStart = 0.52f;

    readonly Sprite background = CreateFill("gauge-ground", 0);
    readonly Sprite frame = new("gauge-frame", 0, 0.625f) { Position = new(0.31f, 0, 0), Pivot = new(0, 0.5f), NineSliceBorder = 36, DrawOrder = 3 };

    static Sprite CreateFill(string picture, int order) => new(picture, 0, 0.31f) { Position = new(FillStart, 0, 0), Pivot = new(0, 0.5f), DrawOrder = order };

    public LifeBar()
    {
        var knob = new Sprite("gauge-knob", 0.625f, 0.625f) { Position = new(0.31f, 0, 0), DrawOrder = 4 };
        AddAll(background, Back, Front, frame, knob);
    }

    /// <summary>The front tells the truth; what is darker behind it has just been lost, or is just coming back.</summary>
    public Sprite Front { get; } = CreateFill("gauge-fill", 2);
    public Sprite Back { get; } = CreateFill("gauge-fill", 1);

    /// <summary>Of a full life.</summary>
    public float Length
    {
        get => Front.Width;
        set
        {
            Back.Width = Front.Width = value;
            background.Width = value + 0.12f;
            frame.Width = value + 0.46f;
        }
    }
}
