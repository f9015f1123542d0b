namespace VellowMere;

/// <summary>The game's logo. The view can zoom into a drop in its "o".</summary>
public class TitleLogo : Node
{
    const float Width = 14, Height = 5.9f;
    static readonly Vector2 dropPivot = new(0.6143f, 0.4902f);
    static readonly Vector2 restPosition = new(0, 0.3f);

    public TitleLogo()
    {
        Position = new(-4.9f, 2.94f);
        Add(TitleWordMere);
        Add(TitleWordVellow);
        TitleWordVellow.Add(new Node
        {
            Rotation = -91,
            UniformScale = 0.0052f,
            Children =
            {
                new Sprite("title-depth", 44, 44) { IsDrawnAsVector = true },
                new Sprite("title-heart", 16, 16) { IsDrawnAsVector = true },
                Silhouette,
            },
        });
    }

    public Sprite TitleWordVellow { get; } = new("title-word-vellow", Width, Height) { Pivot = dropPivot, Position = restPosition };
    public Sprite TitleWordMere { get; } = new("title-word-mere", Width, Height) { Pivot = dropPivot, Position = restPosition };

    /// <summary>A man at a window in the drop of the "o". Too small to see before <see cref="PlayZoomIntoDrop"/>.</summary>
    public Sprite Silhouette { get; } = new("man-behind", 5, 6.1f) { Y = -2.6f, Tint = Palette.Ink, IsDrawnAsVector = true };

    /// <summary>Zooms into the drop in the "o" for 6 s. Darkens the logo, whose bright edges would flash past.</summary>
    public Coroutine PlayZoomIntoDrop()
    {
        TitleWordVellow.IsDrawnAsVector = true;
        TitleWordVellow.Tint = new(0.9f, 0.9f, 0.9f);
        return Start(VisualEffect.ChangePosRotScal(TitleWordVellow, Viewport.Centre + new Vector2(0, -0.9f), new(210), 100, 0.02f));
    }
}
