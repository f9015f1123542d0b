namespace VellowMere;

/// <summary>A jewel: one object, whether it covers one cell or sixteen. Its place is the middle of its rectangle.</summary>
public partial class Block : Sprite
{
    /// <summary>Of all jewels; while one explodes it is drawn over its neighbours.</summary>
    public const int NormalDrawOrder = 2, BlastDrawOrder = 7;
    /// <summary>From a block's own picture to what covers it in the dark.</summary>
    internal const int CrackDrawOrder = 1, CoverDrawOrder = 3;

    /// <summary>Big jewels light up the board behind them.</summary>
    readonly Sprite? glow;

    public Block(BlockColor color, BlockShape shape = BlockShape.B1x1)
        : base($"{color.ToString().ToLowerInvariant()}-{shape.Width()}x{shape.Height()}", shape.Width(), shape.Height())
    {
        (Color, Shape, DrawOrder, Layer) = (color, shape, NormalDrawOrder, Engine.Layer.Blocks);
        if (color == BlockColor.Gray && IsBig)
            Add(GrayStoneTimer = new(MathF.Min(Width, Height)));
        if (color is BlockColor.Red or BlockColor.Purple && IsBig)
        {
            Add(new BigBlock(this));
            Add(glow = new Sprite(color == BlockColor.Red ? "glow-red" : "glow-violet", Width * 2.2f, Height * 2.2f)
            {
                Layer = Engine.Layer.Background, DrawOrder = 14, IsAdditive = true,
            });
        }
    }

    public BlockColor Color { get; }
    public BlockShape Shape { get; }
    public bool IsBig => Shape != BlockShape.B1x1;

    /// <summary>The lower left cell; true as long as the block is on the board.</summary>
    public int Column { get; internal set; }
    public int Row { get; internal set; }
    public int Right => Column + Shape.Width() - 1;
    public int Top => Row + Shape.Height() - 1;

    /// <summary>From the middle of the lower left cell to the middle of the block.</summary>
    public Vector2 CentreOffset => new((Shape.Width() - 1) * 0.5f, (Shape.Height() - 1) * 0.5f);
    Vector3 CellPosition => new(Column + CentreOffset.X, Row + CentreOffset.Y, 0);
    internal void SnapToCell() => Position = CellPosition;
    /// <summary>Trembles where it stands, also if it trembles already.</summary>
    public Coroutine StartShake(float duration) => Start(VisualEffect.Shake(this, CellPosition, duration, 0.2f));

    // ---- blind mode

    Sprite? cover;

    public bool IsCovered => cover != null;
    /// <summary>What the player sees of it.</summary>
    public Sprite VisibleSprite => cover ?? this;

    /// <summary>All stones look alike.</summary>
    public void Cover(float rate)
    {
        cover ??= Add(new Sprite($"blind-{Width}x{Height}", Width, Height) { DrawOrder = CoverDrawOrder });
        Start(VisualEffect.ChangeAlphaElastic(cover, 0, 1, rate));
        Start(VisualEffect.ChangeAlphaElastic(this, 1, 0, rate));
        glow?.IsHidden = true;
    }

    public void Uncover(float rate)
    {
        if (cover == null) return;
        Alpha = 1;
        glow?.IsHidden = false;
        Start(VisualEffect.FadeOutAndDestroy(cover, rate));
        cover = null;
    }

    /// <summary>A blast has reached it: from black to red. A cover gives away no more than that.</summary>
    public void GlowRed(float red)
    {
        if (cover == null) Tint = new(red, 0.24f * red, 0.18f * red);
        else cover.Flash = red * 0.4f;
    }

    // ---- health and weapons

    public int Health { get; internal set; }
    public int MaxHealth { get; internal set; }

    /// <summary>The chain that the portrait has put round it, or null.</summary>
    public Node? Chained { get; set; }

    Sprite? cracks;

    /// <summary>Redder and more cracked with each wound; where the end is near, fire shows in the cracks.</summary>
    public void UpdateDamageLook()
    {
        var left = (float)Health / MaxHealth;
        Tint = new(1, left, left);
        if (left == 1 || Color is not (BlockColor.Gray or BlockColor.Black)) return;
        var picture = $"damage-{Width}x{Height}-{(left > 0.67f ? 1 : left > 0.34f ? 2 : 3)}";
        if (cracks?.Picture == picture) return;
        cracks?.Destroy();
        cracks = Add(new Sprite(picture, Width, Height) { DrawOrder = CrackDrawOrder });
        cracks.Start(VisualEffect.Flash(cracks, 0.2f));
    }

    /// <summary>On big gray blocks: how many ticks are left before they shoot; null until the first one.</summary>
    public GrayStoneTimer? GrayStoneTimer { get; }
    internal int? TicksLeft { get; set; }
}
