namespace VellowMere;

/// <summary>What one sees of a stone's weight: light behind it while it falls, and how it gives when it lands. Only its picture does.</summary>
public partial class Block
{
    /// <summary>A step each, as a part of the most.</summary>
    static readonly float[] squashAmounts = [0.6f, 1, 1, 0.75f, 0.35f, -0.1f, -0.4f, -0.45f, -0.25f, -0.08f, 0];
    const float MaxSquash = 0.12f;

    Sprite? trail;
    Coroutine? squashRoutine;
    float fallStartY;
    /// <summary>So much below its place its upper edge is drawn.</summary>
    float sinkDepth;

    /// <summary>Until it lies still, and all that it lies on.</summary>
    public bool IsFalling { get; private set; }

    internal void ShowFall(float speed)
    {
        if (!IsFalling) (IsFalling, fallStartY) = (true, Y + speed);
        const float seen = 0.2f, longest = 3.2f;
        if (speed < seen) return;
        trail ??= Add(new Sprite("trail", Width * 0.86f, 1) { Y = Height * 0.1f, DrawOrder = -1, Pivot = new(0.5f, 0), Tint = TrailColour });
        trail.Scale = new(1, Height * 0.4f + MathF.Min(speed * 3.6f, longest));
        trail.Alpha = MathF.Min(speed, 0.75f);
    }

    Colour TrailColour => IsCovered ? Palette.Wood : Color switch
    {
        BlockColor.Red => Palette.Garnet,
        BlockColor.Purple => Palette.Amethyst,
        BlockColor.Black => Palette.Storm,
        _ => Palette.Stone,
    };

    /// <summary>Returns how hard it has landed, 0 to 1; after less than half a cell not at all.</summary>
    internal float Land(Block? blockBelow)
    {
        IsFalling = false;
        trail?.Start(VisualEffect.FadeOutAndDestroy(trail, 0.35f));
        trail = null;
        var way = fallStartY - Y;
        if (way < 0.5f) return 0;
        var force = MathF.Min(1, 0.4f + way / 12);
        Restart(ref squashRoutine, Squash(force, blockBelow));
        return force;
    }

    /// <summary>Broad and low, a little too tall, and still. Its foot stays on the ground, and sinks with it.</summary>
    Steps Squash(float force, Block? blockBelow)
    {
        foreach (var part in squashAmounts)
        {
            var by = part * force * MaxSquash / MathF.Sqrt(MathF.Min(Width, Height));
            var ground = blockBelow?.sinkDepth ?? 0;
            sinkDepth = ground + by * Height;
            RenderTransform = new(1 + 0.7f * by, 0, 0, 1 - by, 0, -ground - by * Height / 2);
            yield return Step;
        }
        (sinkDepth, RenderTransform) = (0, Matrix3x2.Identity);
    }

    /// <summary>Smaller stones have become one: a jewel bursts open, a gravestone closes. A step each, as a part of the size of two by two.</summary>
    static readonly float[] opening = [-0.2f, -0.06f, 0.1f, 0.18f, 0.19f, 0.15f, 0.09f, 0.03f, -0.02f, -0.04f, -0.03f, -0.01f, 0],
        closing = [0.17f, 0.15f, 0.1f, 0.03f, -0.04f, -0.06f, -0.05f, -0.02f, 0];

    internal void PlayMerge()
    {
        var isJewel = Color is BlockColor.Red or BlockColor.Purple;
        Restart(ref squashRoutine, VisualEffect.PlayKeyframes(this, isJewel ? opening : closing, size => RenderTransform = Matrix3x2.CreateScale(1 + size * 4 / (Width + Height))));
        if (!IsCovered) VisualEffect.PlayParticleAnimation(Position, Particles.MergeSparks(this));
    }
}
