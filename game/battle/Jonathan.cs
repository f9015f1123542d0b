namespace VellowMere;

/// <summary>The hero's figure beside the board.</summary>
public class Jonathan : Figure
{
    /// <summary>His origin in the pictures of his body.</summary>
    static readonly Vector2 pivot = new(0.7275f, 0.5373f);
    const float BodyWidth = 6.25f, BodyHeight = 8.375f;

    readonly Sprite hand = new("hero-hand", 3.125f, 2.5f) { Name = "hand", Place = new(0, -3.5f, 0), Order = 1 };
    readonly Sprite cape = new("hero-cape", BodyWidth, BodyHeight) { Pivot = pivot, Order = 2 };
    readonly Sprite eyeShade = new("hero-blind", 2.66f, 1.33f) { Place = new(-0.96f, 1.8f, 0), Order = 3, Hidden = true };

    public Jonathan() : base("hero", BodyWidth, BodyHeight, hoverSpeed: 4, hoverHeight: 0.05f)
    {
        Pivot = pivot;
        foreach (var part in (Sprite[])[hand, cape, eyeShade]) Add(part);
    }

    protected override IEnumerable<Sprite> Body => [this, hand, cape];

    /// <summary>Holds out the next piece.</summary>
    public bool HandIsOut { set => hand.Hidden = !value; }

    public void EyeShadeOn() => eyeShade.Hidden = false;
    public void EyeShadeOff() => eyeShade.Hidden = true;
}
