namespace VellowMere;

/// <summary>Blocks come onto the board here, and leave it.</summary>
public partial class Grid
{
    /// <summary>The blocks of a group where they belong, one big or several single ones; not yet on the board.</summary>
    public static List<Block> CreateBlocks(BlockGroupData data)
    {
        if (data.IsMerged || data.Shape == BlockShape.B1x1)
            return [new Block(data.Colors[0], data.Shape) { Position = new(data.Centre, 0) }];
        return [.. data.Colors
            .Select((color, i) => (color, At: new Vector3(data.X + i % data.Width, data.Y + i / data.Width, 0)))
            .Where(cell => cell.color != BlockColor.None)
            .Select(cell => new Block(cell.color) { Position = cell.At })];
    }

    /// <summary>The same as one piece round the middle of its box, to be moved and turned together.</summary>
    public static BlockGroup CreateGroup(BlockGroupData data)
    {
        var middle = new Vector3(data.Centre, 0);
        var group = new BlockGroup { Position = middle };
        foreach (var block in CreateBlocks(data))
        {
            block.Position -= middle;
            group.Add(block);
        }
        return group;
    }

    /// <summary>Puts a block on the board, upright in the cells that it hangs over, with full health.</summary>
    public void Register(Block block)
    {
        block.Reparent(this);
        (block.Rotation, block.Scale) = (0, Vector2.One);
        (block.Column, block.Row) = (RoundToCell(block.X - block.CentreOffset.X), RoundToCell(block.Y - block.CentreOffset.Y));
        block.SnapToCell();
        block.Health = block.MaxHealth = GetBlockMaxHealth(block);
        UpdateGridCell(block, block);
        if (block.GrayStoneTimer != null) stones.Add(block);
    }

    /// <summary>For blocks that have just come.</summary>
    public void RegisterAndFlash(IEnumerable<Block> blocks)
    {
        foreach (var block in blocks)
        {
            Register(block);
            FlashDiverseBlock(block);
        }
    }

    public void Remove(Block block)
    {
        if (IsOnBoard(block)) UpdateGridCell(block, null);
        block.Destroy();
    }

    /// <summary>Another colour for a block, in the same cells.</summary>
    public void Recolor(Block block, BlockColor color)
    {
        Remove(block);
        RegisterAndFlash([new Block(color, block.Shape) { Position = block.Position }]);
    }

    public bool IsOnBoard(Block block) => Cells[block.Column, block.Row] == block;

    static int RoundToCell(float coordinate) => (int)MathF.Floor(coordinate + 0.5f);

    static int GetBlockMaxHealth(Block block) => block.Color switch
    {
        BlockColor.Gray => block.Shape.GrayHealth(),
        BlockColor.Black => (block.IsBig ? 10 : 5) - Meditation.GetEffectValue(MediKind.BLACK_STONE),
        _ => 1,
    };

    /// <summary>The stage's own blocks, after the opening. They stand where they are drawn, and merge with the first landing.</summary>
    public void PlaceStageBlocks()
    {
        var portrait = Game.ProSv.SelectedPort;
        RegisterAndFlash(StageBlockLayouts.GetStageBlockData(portrait, Game.GetLevel(portrait)).SelectMany(CreateBlocks));
    }

    /// <summary>Marks a block that has just come. In blind mode it shows its colour for a moment and sinks back into the dark.</summary>
    public void FlashDiverseBlock(Block block)
    {
        if (IsBlind) block.Cover(0.2f);
        else block.Start(VisualEffect.Flash(block, 0.1f));
    }

    /// <summary>In blind mode nothing is told.</summary>
    public void ColorDamagedBlock(Block block)
    {
        if (!IsBlind) block.UpdateDamageLook();
    }
}
