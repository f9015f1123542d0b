namespace VellowMere;

/// <summary>The piece that the player moves, turns and drops.</summary>
public partial class DroppingBlock : Node
{
    const float ShakeStrength = 0.2f;

    BlockGroup? piece;
    Shackles? chainImage;
    /// <summary>Whether the iron chain round the piece will prevent the next drop.</summary>
    bool chainHolds = true;
    Coroutine? commandRoutine;

    public DroppingBlock() => KeyPressed = HandleKey;

    Grid Grid => field ??= World.Find<Grid>()!;

    // ---- commands

    /// <summary>Whether the piece can't be turned, because the portrait has chained it.</summary>
    public bool SpinLock => Grid.SpinLockStay > 0;
    /// <summary>The last preview of a jewel's blast, perhaps closed by now, or null.</summary>
    public BlastPreview? Preview { get; set; }

    bool HandleKey(Key key)
    {
        if (!UpdateEnable || Game.MenSv.VirtualKeypad) return false;
        switch (key)
        {
            case Key.Left: LeftArrowKeyDown(); return true;
            case Key.Right: RightArrowKeyDown(); return true;
            case Key.Up: UpArrowKeyDown(); return true;
            case Key.Down: DownArrowKeyDown(); return true;
            case Key.Enter or Key.Space: EnterKeyTarget?.Press(); return true;
            default: return false;
        }
    }

    /// <summary>The jewel that the Enter key taps: the nearest one sideways, or the upper one of several.</summary>
    BigBlock? EnterKeyTarget => Grid.Blocks
        .Select(block => block.Find<BigBlock>())
        .OfType<BigBlock>()
        .Where(jewel => jewel.CanBePressed)
        .OrderBy(jewel => MathF.Max(0, MathF.Abs(jewel.WorldPosition.X - X) - jewel.HitArea!.Value.Width / 2))
        .ThenByDescending(jewel => jewel.WorldPosition.Y)
        .FirstOrDefault();

    /// <summary>Marks the jewel that the Enter key taps, unless all colours are hidden: the mark would reveal a jewel.</summary>
    void UpdateEnterKeyHint() => Grid.EnterKeyHint.ShowAt(Grid.IsBlind || Game.MenSv.VirtualKeypad ? null : EnterKeyTarget?.Jewel);

    bool InputBusy => areKeysBlocked || piece == null || commandRoutine is { IsRunning: true };

    /// <summary>Moves the piece one column to the left.</summary>
    public void LeftArrowKeyDown() => Move(-1);
    /// <summary>Moves the piece one column to the right.</summary>
    public void RightArrowKeyDown() => Move(1);

    void Move(int columns)
    {
        if (InputBusy) return;
        Preview?.Close();
        var isFree = X + columns >= Grid.MinXDropBlk && X + columns <= Grid.MaxXDropBlk;
        Restart(ref stretchRoutine, VisualEffect.PlayKeyframes(this, lagDistances, part => Stretch(columns, isFree ? part : -0.5f * part)));
        if (!isFree) return;
        X += columns;
        BattleSounds.PlayPieceMove(X);
        Grid.Guideline.X += columns;
        Grid.Spawner.X += columns;        // the next piece arrives where this one was left
        UpdateEnterKeyHint();
    }

    /// <summary>Stretches a piece that moves sideways: how many cells its rear edge lags behind, in each fixed step after the move.</summary>
    static readonly float[] lagDistances = [0.5f, 0.3f, 0.14f, 0.03f, -0.05f, -0.03f, 0];
    Coroutine? stretchRoutine;

    void Stretch(int direction, float amount)
    {
        var turn = Rotation * MathF.PI / 180;                   // the piece stretches along the board, however it is turned
        var stretch = Matrix3x2.CreateScale(1 + amount / 2, 1 - amount / 8) * Matrix3x2.CreateTranslation(-direction * amount / 2, 0);
        RenderTransform = Matrix3x2.CreateRotation(turn) * stretch * Matrix3x2.CreateRotation(-turn);
    }

    /// <summary>Turns the piece by a quarter.</summary>
    public void UpArrowKeyDown()
    {
        if (InputBusy) return;
        Preview?.Close();
        if (SpinLock)
        {
            BattleSounds.PlayRefusal();
            commandRoutine = ShakeBlock(0.2f);
            return;
        }
        BattleSounds.PlayPieceTurn();
        commandRoutine = Start(VisualEffect.SpinQuarter(this, [.. piece!.Blocks]));
    }

    /// <summary>Drops the piece.</summary>
    public void DownArrowKeyDown()
    {
        if (InputBusy) return;
        if (Grid.Spawner.Tutorial.RefusesDrop(piece!))
        {
            Grid.Spawner.Tutorial.HighlightTarget();
            BattleSounds.PlayRefusal();
            ShakeBlock(0.2f);
            return;
        }
        Preview?.Close();
        if (chainImage != null && chainHolds)
        {
            chainHolds = false;
            BattleSounds.PlayRefusal();
            commandRoutine = ShakeBlock(0.2f);
            return;
        }
        if (chainImage != null) chainHolds = true;
        Grid.Spawner.Tutorial.OnPieceDropped();
        commandRoutine = Start(Land());
    }

    Coroutine ShakeBlock(float duration) => piece!.Start(VisualEffect.Shake(piece, Vector2.Zero, duration, ShakeStrength));

    /// <summary>Whether the piece covers this column of the board.</summary>
    public bool IsAbove(int column)
    {
        if (piece == null) return false;
        foreach (var block in piece.Children)                   // called in every step, so without allocations
            if (block is Block && (int)MathF.Round(block.WorldPosition.X) == column) return true;
        return false;
    }

    // ---- throw and landing

    /// <summary>Gives the player control of a new piece.</summary>
    public void SetPiece(BlockGroup newPiece)
    {
        Rotation = 0;
        WorldPosition = newPiece.WorldPosition;
        piece = Add(newPiece);
        piece.Position = Vector2.Zero;
        FlashPiece();
    }

    void FlashPiece()
    {
        foreach (var block in piece!.Blocks) Grid.FlashDiverseBlock(block);
    }

    Steps Land()
    {
        if (chainImage != null)
        {
            VisualEffect.PlayParticleAnimation(WorldPosition, Particles.ChainExplosion);
            FlashPiece();
            chainImage = null;
        }
        var landing = piece!;
        var blocks = landing.Blocks.ToList();
        piece = null;
        landing.Position = Vector2.Zero;
        foreach (var block in blocks) Grid.Register(block);
        landing.Destroy();
        Grid.TurnLight.TurnOffLight();
        yield return Start(Grid.DropBlocks(blocks));
        if (Grid.SettleAndMerge(blocks)) Grid.Christina.PortraitAttack(PlayerMove.Drop);
    }

    // ---- the portrait's chain

    /// <summary>Binds the piece with an iron chain. Only every second attempt to drop a chained piece succeeds.</summary>
    public void GetChained(SpinLockSkill attack) => piece?.Start(ChainedFlash(piece, attack));

    Steps ChainedFlash(BlockGroup target, SpinLockSkill attack)
    {
        chainImage = target.Add(new Shackles(2, attack)
        {
            Position = target.Centre,
            Layer = Engine.Layer.Blocks,
            DrawOrder = Block.NormalDrawOrder + Shackles.ChainDrawOrder,
        });
        yield return chainImage.Start(chainImage.Close());
        FlashPiece();
        ShakeBlock(0.4f);
    }
}
