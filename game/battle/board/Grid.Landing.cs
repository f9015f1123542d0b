namespace VellowMere;

/// <summary>This part lets blocks fall and land.</summary>
public partial class Grid
{
    const float StartFallSpeed = 0.12f, FallAcceleration = 1.2f, MaxFallSpeed = 1;

    /// <summary>Lets the blocks fall until none can fall further. Locks the player's input and leaves it locked.</summary>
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
                foreach (var block in falling) Land(block);     // these were checked before the block below them had landed
            yield return Step;
            if (!moved) yield break;
        }
    }

    bool IsSupported(Block block)
    {
        if (block.Row == 0) return true;
        for (var x = block.Column; x <= block.Right; x++)
            if (Cells[x, block.Row - 1] is { IsFalling: false }) return true;
        return false;
    }

    void Land(Block block)
    {
        if (!block.IsFalling || !IsOnBoard(block)) return;
        var force = block.Land(blockBelow: block.Row > 0 ? Cells[block.Column, block.Row - 1] : null);
        if (force == 0) return;
        foreach (var side in (ReadOnlySpan<int>)[-1, 1])
        {
            var next = side < 0 ? block.Column - 1 : block.Right + 1;
            if (next is >= 0 and < Width && Cells[next, block.Row] != null) continue;
            var corner = new Vector2(side * (block.Width / 2 - 0.15f), 0.12f - block.Height / 2);
            VisualEffect.PlayParticleAnimation(block.Position + corner, Particles.LandingDust(block.Shape, force)).Rotation = -74 * side;
        }
    }

    /// <summary>Returns how many cells high the landed blocks of a column reach.</summary>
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

    /// <summary>Merges blocks after a landing. Returns false and ends the battle if a landed block reaches above the play field.</summary>
    public bool SettleAndMerge(IReadOnlyList<Block> landedBlocks)
    {
        BattleSounds.PlayLanding(landedBlocks);
        CameraShake.ShakeCamera(0.1f, 0.4f);
        if (CheckFullGameOver(landedBlocks)) return false;
        MergeBlocks();
        return true;
    }

    /// <summary>Returns whether a landed block reaches above the play field, and ends the battle if so.</summary>
    public bool CheckFullGameOver(IEnumerable<Block> landedBlocks)
    {
        if (!landedBlocks.Any(block => block.Top >= OverflowRow)) return false;
        Referee.BoardFull();
        return true;
    }

    /// <summary>Moves all blocks up by one row.</summary>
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
