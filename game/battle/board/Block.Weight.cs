namespace VellowMere;

/// <summary>This part shows a block's weight: a trail while it falls, a squashed picture when it lands.</summary>
public partial class Block
{
    /// <summary>Squash in each fixed step after a landing, as a share of <see cref="MaxSquash"/>.</summary>
    static readonly float[] squashAmounts = [0.6f, 1, 1, 0.75f, 0.35f, -0.1f, -0.4f, -0.45f, -0.25f, -0.08f, 0];
    const float MaxSquash = 0.12f;

    Sprite? trail;
    Coroutine? squashRoutine;
    float fallStartY;
    /// <summary>How far squashing lowers the upper edge of the block.</summary>
    float sinkDepth;

    /// <summary>Whether the block has begun to fall and not landed yet.</summary>
    public bool IsFalling { get; private set; }

    internal void ShowFall(float speed)
    {
        if (!IsFalling) (IsFalling, fallStartY) = (true, Y + speed);
        const float minVisibleSpeed = 0.2f, maxLength = 3.2f;
        if (speed < minVisibleSpeed) return;
        trail ??= Add(new Sprite("trail", Width * 0.86f, 1) { Y = Height * 0.1f, DrawOrder = -1, Pivot = new(0.5f, 0), Tint = TrailColour });
        trail.Scale = new(1, Height * 0.4f + MathF.Min(speed * 3.6f, maxLength));
        trail.Alpha = MathF.Min(speed, 0.75f);
    }

    Colour TrailColour => IsCovered ? Palette.Wood : Color switch
    {
        BlockColor.Red => Palette.Garnet,
        BlockColor.Purple => Palette.Amethyst,
        BlockColor.Black => Palette.Storm,
        _ => Palette.Stone,
    };

    /// <summary>Squashes the block where it has landed. Returns the force of the impact from 0 to 1.</summary>
    internal float Land(Block? blockBelow)
    {
        IsFalling = false;
        trail?.Start(VisualEffect.FadeOutAndDestroy(trail, 0.35f));
        trail = null;
        var distance = fallStartY - Y;
        if (distance < 0.5f) return 0;
        var force = MathF.Min(1, 0.4f + distance / 12);
        Restart(ref squashRoutine, Squash(force, blockBelow));
        return force;
    }

    /// <summary>Squashes the block's picture, which stays on the block below.</summary>
    Steps Squash(float force, Block? blockBelow)
    {
        foreach (var share in squashAmounts)
        {
            var squash = share * force * MaxSquash / MathF.Sqrt(MathF.Min(Width, Height));
            var ground = blockBelow?.sinkDepth ?? 0;
            sinkDepth = ground + squash * Height;
            RenderTransform = new(1 + 0.7f * squash, 0, 0, 1 - squash, 0, -ground - squash * Height / 2);
            yield return Step;
        }
        sinkDepth = 0;
        RenderTransform = Matrix3x2.Identity;
    }

    /// <summary>Change of size in each fixed step after a merge: 0.1 is 10 % larger.</summary>
    static readonly float[] jewelMergeKeyframes = [-0.2f, -0.06f, 0.1f, 0.18f, 0.19f, 0.15f, 0.09f, 0.03f, -0.02f, -0.04f, -0.03f, -0.01f, 0],
        stoneMergeKeyframes = [0.17f, 0.15f, 0.1f, 0.03f, -0.04f, -0.06f, -0.05f, -0.02f, 0];

    internal void PlayMerge()
    {
        var isJewel = Color is BlockColor.Red or BlockColor.Purple;
        Restart(ref squashRoutine, VisualEffect.PlayKeyframes(this, isJewel ? jewelMergeKeyframes : stoneMergeKeyframes, ChangeSize));
        if (!IsCovered) VisualEffect.PlayParticleAnimation(Position, Particles.MergeSparks(Color, Shape));

        void ChangeSize(float change) => RenderTransform = Matrix3x2.CreateScale(1 + change * 4 / (Width + Height));
    }
}
