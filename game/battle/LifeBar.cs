namespace VellowMere;

/// <summary>A health bar in its frame. It begins with a knob and runs to the right.</summary>
public class LifeBar : Node
{
    /// <summary>X of the left end of the bar.</summary>
    public const float FillStart = 0.52f;

    readonly Sprite background = CreateFill("gauge-ground", 0);
    readonly Sprite frame = new("gauge-frame", 0, 0.625f) { Position = new(0.31f, 0), Pivot = new(0, 0.5f), NineSliceBorder = 36, DrawOrder = 3 };

    static Sprite CreateFill(string picture, int order) =>
        new(picture, 0, 0.31f) { Position = new(FillStart, 0), Pivot = new(0, 0.5f), DrawOrder = order };

    public LifeBar()
    {
        var knob = new Sprite("gauge-knob", 0.625f, 0.625f) { Position = new(0.31f, 0), DrawOrder = 4 };
        AddAll(background, BackFill, FrontFill, frame, knob);
    }

    /// <summary>The bar for the current health. Its X scale is the health ratio.</summary>
    public Sprite FrontFill { get; } = CreateFill("gauge-fill", 2);
    /// <summary>The bar behind <see cref="FrontFill"/>, for health that is being lost or added.</summary>
    public Sprite BackFill { get; } = CreateFill("gauge-fill", 1);

    public float Length
    {
        get => FrontFill.Width;
        set
        {
            BackFill.Width = FrontFill.Width = value;
            background.Width = value + 0.12f;
            frame.Width = value + 0.46f;
        }
    }
}
