namespace VellowMere;

/// <summary>A block of one or more cells. Its position is the centre of its rectangle.</summary>
public partial class Block : Sprite
{
    public const int NormalDrawOrder = 2, BlastDrawOrder = 7;
    internal const int CrackDrawOrder = 1, CoverDrawOrder = 3;

    readonly Sprite? glow;

    public Block(BlockColor color, BlockShape shape = BlockShape.B1x1)
        : base($"{color.ToString().ToLowerInvariant()}-{shape.Width()}x{shape.Height()}", shape.Width(), shape.Height())
    {
        (Color, Shape) = (color, shape);
        (Layer, DrawOrder) = (Engine.Layer.Blocks, NormalDrawOrder);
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

    /// <summary>The first column of the block. Only valid on the board.</summary>
    public int Column { get; internal set; }
    /// <summary>The lowest row of the block.</summary>
    public int Row { get; internal set; }
    /// <summary>The last column of the block.</summary>
    public int Right => Column + Shape.Width() - 1;
    /// <summary>The highest row of the block.</summary>
    public int Top => Row + Shape.Height() - 1;

    /// <summary>Offset from the centre of the lower left cell to the centre of the block.</summary>
    public Vector2 CentreOffset => new((Shape.Width() - 1) * 0.5f, (Shape.Height() - 1) * 0.5f);
    Vector2 CellPosition => new(Column + CentreOffset.X, Row + CentreOffset.Y);
    internal void SnapToCell() => Position = CellPosition;
    public Coroutine StartShake(float seconds) => Start(VisualEffect.Shake(this, CellPosition, seconds, 0.2f));

    // ---- blind mode

    Sprite? cover;
    Coroutine? coverRoutine;

    /// <summary>Whether the block's colour is hidden from the player.</summary>
    public bool IsCovered => cover != null;
    /// <summary>The sprite that the player sees: the block or its cover.</summary>
    public Sprite VisibleSprite => cover ?? this;

    /// <summary>Fades in a cover that hides the block's colour. `rate`: share of the remaining way per fixed step.</summary>
    public void Cover(float rate)
    {
        cover ??= Add(new Sprite($"blind-{Width}x{Height}", Width, Height) { DrawOrder = CoverDrawOrder });
        Restart(ref coverRoutine, VisualEffect.EaseOut(this, 0, 1, rate, alpha => (cover.Alpha, Alpha) = (alpha, 1 - alpha)));
        glow?.IsHidden = true;
    }

    /// <summary>Fades out the cover that hides the block's colour. `rate`: share of the remaining way per fixed step.</summary>
    public void Uncover(float rate)
    {
        if (cover == null) return;
        coverRoutine?.Stop();
        Alpha = 1;
        glow?.IsHidden = false;
        Start(VisualEffect.FadeOutAndDestroy(cover, rate));
        cover = null;
    }

    /// <summary>Tints a hit block from black (0) to red (1), or brightens the cover that hides its colour.</summary>
    public void GlowRed(float redness)
    {
        if (cover == null) Tint = new(redness, 0.24f * redness, 0.18f * redness);
        else cover.Flash = redness * 0.4f;
    }

    // ---- health and shots

    public int Health { get; internal set; }
    public int MaxHealth { get; internal set; }

    /// <summary>The iron chain that keeps the block from merging or being set off, or null.</summary>
    public Node? Chained { get; set; }

    Sprite? cracks;

    /// <summary>Makes the block redder and more cracked, the less health it has left.</summary>
    public void UpdateDamageLook()
    {
        var left = (float)Health / MaxHealth;
        Tint = new(1, left, left);
        if (left == 1 || Color is not (BlockColor.Gray or BlockColor.Black)) return;
        var stage = left switch { > 0.67f => 1, > 0.34f => 2, _ => 3 };
        var picture = $"damage-{Width}x{Height}-{stage}";
        if (cracks?.Picture == picture) return;
        cracks?.Destroy();
        cracks = Add(new Sprite(picture, Width, Height) { DrawOrder = CrackDrawOrder });
        cracks.Start(VisualEffect.Flash(cracks, 0.2f));
    }

    /// <summary>On big gray blocks, the clock that counts down to their next shot. Null on others.</summary>
    public GrayStoneTimer? GrayStoneTimer { get; }
    internal int? TicksLeft { get; set; }
}
