namespace VellowMere;

/// <summary>This part creates blocks, puts them on the board and removes them.</summary>
public partial class Grid
{
    /// <summary>Creates blocks at their positions, but doesn't put them on the board yet.</summary>
    public static List<Block> CreateBlocks(BlockGroupData data)
    {
        if (data.IsMerged || data.Shape == BlockShape.B1x1)
            return [new Block(data.Colors[0], data.Shape) { Position = data.Centre }];
        return [.. data.Colors
            .Select((color, i) => (color, At: new Vector2(data.X + i % data.Width, data.Y + i / data.Width)))
            .Where(cell => cell.color != BlockColor.None)
            .Select(cell => new Block(cell.color) { Position = cell.At })];
    }

    /// <summary>Creates blocks as one piece, which moves and turns as a whole.</summary>
    public static BlockGroup CreateGroup(BlockGroupData data)
    {
        var middle = data.Centre;
        var group = new BlockGroup { Position = middle };
        foreach (var block in CreateBlocks(data))
        {
            block.Position -= middle;
            group.Add(block);
        }
        return group;
    }

    /// <summary>Puts a block on the board, in the cells nearest to its position, with full health.</summary>
    public void Register(Block block)
    {
        block.Reparent(this);
        (block.Rotation, block.Scale) = (0, Vector2.One);
        (block.Column, block.Row) = (RoundToCell(block.X - block.CentreOffset.X), RoundToCell(block.Y - block.CentreOffset.Y));
        block.SnapToCell();
        block.Health = block.MaxHealth = GetBlockMaxHealth(block);
        UpdateGridCell(block, block);
        if (block.GrayStoneTimer != null) bigGrayBlocks.Add(block);
    }

    /// <summary>Puts new blocks on the board. They flash, or are covered if <see cref="IsBlind"/>.</summary>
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

    /// <summary>Replaces a block with a new one of another colour.</summary>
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

    /// <summary>Puts the stage's first blocks on the board. They merge only with the next landing.</summary>
    public void PlaceStageBlocks()
    {
        var portrait = Game.ProSv.SelectedPort;
        RegisterAndFlash(StageBlockLayouts.GetStageBlockData(portrait, Game.GetLevel(portrait)).SelectMany(CreateBlocks));
    }

    /// <summary>Lets a block flash, or covers its colour if <see cref="IsBlind"/>.</summary>
    public void FlashDiverseBlock(Block block)
    {
        if (IsBlind) block.Cover(0.2f);
        else block.Start(VisualEffect.Flash(block, 0.1f));
    }

    /// <summary>Shows a block's damage, unless <see cref="IsBlind"/>.</summary>
    public void ColorDamagedBlock(Block block)
    {
        if (!IsBlind) block.UpdateDamageLook();
    }
}
