namespace VellowMere;

/// <summary>From the fall to the merge.</summary>
public partial class Grid
{
    const float StartFallSpeed = 0.12f, FallAcceleration = 1.2f, MaxFallSpeed = 1;

    /// <summary>Lets the blocks fall until none can, all at one speed that grows with each step.
    /// Locks the player's input and does not give it back.</summary>
    public Steps DropBlocks(IEnumerable<Block> blocks)
    {
        DroppingBlock.DisableUserKeyInputMode(InputLockMode.Normal);
        var falling = blocks.ToList();
        for (var speed = StartFallSpeed; ; speed = MathF.Min(speed * FallAcceleration, MaxFallSpeed))
        {
            var moved = false;
            foreach (var block in falling)
            {
                var falls = MoveDown(block, speed);
                moved |= falls;
                if (falls) block.ShowFall(speed);
                else if (IsSupported(block)) Land(block);
            }
            if (!moved)
                foreach (var block in falling) Land(block);         // who came before its ground in the list
            yield return Step;
            if (!moved) yield break;
        }
    }

    /// <summary>Or on others that do.</summary>
    bool IsSupported(Block block)
    {
        if (block.Row == 0) return true;
        for (var x = block.Column; x <= block.Right; x++)
            if (Cells[x, block.Row - 1] is { IsFalling: false }) return true;
        return false;
    }

    /// <summary>Dust flies from the lower corners that are free.</summary>
    void Land(Block block)
    {
        if (!block.IsFalling || !IsOnBoard(block)) return;
        var force = block.Land(blockBelow: block.Row > 0 ? Cells[block.Column, block.Row - 1] : null);
        if (force == 0) return;
        foreach (var side in (ReadOnlySpan<int>)[-1, 1])
        {
            var next = side < 0 ? block.Column - 1 : block.Right + 1;
            if (next is >= 0 and < W && Cells[next, block.Row] != null) continue;
            var corner = new Vector3(side * (block.Width / 2 - 0.15f), 0.12f - block.Height / 2, 0);
            VisualEffect.PlayParticleAnimation(block.Position + corner, Particles.LandingDust(block, force)).Rotation = -74 * side;
        }
    }

    /// <summary>So many rows are full or closed by what lies in them. What hangs or falls above does not count.</summary>
    public int GetColumnHeight(int column)
    {
        var row = OverflowRow;
        while (row > 0 && Cells[column, row - 1] is null or { IsFalling: true }) row--;
        return row;
    }

    bool MoveDown(Block block, float distance)
    {
        if (!IsOnBoard(block)) return false;
        if (!IsFreeBelow(block))
        {
            block.SnapToCell();
            return false;
        }
        block.Y -= distance;
        var row = RoundToCell(block.Y - block.CentreOffset.Y);
        if (row == block.Row) return true;
        UpdateGridCell(block, null);
        block.Row = row;
        UpdateGridCell(block, block);
        return true;
    }

    bool IsFreeBelow(Block block)
    {
        if (block.Row == 0) return false;
        for (var x = block.Column; x <= block.Right; x++)
            if (Cells[x, block.Row - 1] != null) return false;
        return true;
    }

    /// <summary>What has come to rest merges. False when it stands too high; nothing may follow then.</summary>
    public bool SettleAndMerge(IReadOnlyList<Block> landed)
    {
        BattleSounds.PlayLanding(landed);
        CameraShake.ShakeCamera(0.1f, 0.4f);
        if (CheckFullGameOver(landed)) return false;
        MergeBlocks();
        return true;
    }

    /// <summary>True when one of the landed blocks stands too high; the battle is lost then.</summary>
    public bool CheckFullGameOver(IEnumerable<Block> landed)
    {
        if (!landed.Any(block => block.Top >= OverflowRow)) return false;
        Referee.BoardFull();
        return true;
    }

    /// <summary>The whole board one row higher; the bottom row is free then.</summary>
    public void PushBlocksUp()
    {
        foreach (var block in Blocks.Reverse().ToList())
        {
            UpdateGridCell(block, null);
            block.Row++;
            UpdateGridCell(block, block);
            block.SnapToCell();
        }
    }
}
