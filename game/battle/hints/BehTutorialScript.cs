namespace VellowMere;

/// <summary>What the player has to do next in a scripted battle: drop a piece, or tap a big jewel. (X, Y) is the lower left cell of the target.</summary>
public sealed record TutorialBlockStep(BlockShape Shape, int Orientation, int X, int Y, Vector2 TextPosition, Func<string> Text)
{
    /// <summary>Hint after the first tap on the jewel. The second tap makes it explode.</summary>
    public Func<string>? TapAgainText { get; init; }
    /// <summary>Hint in slow motion, while the jewel explodes.</summary>
    public Func<string>? ExplosionText { get; init; }

    /// <summary>Whether to drop a piece. False: to tap a jewel.</summary>
    public bool IsDrop => Shape != BlockShape.B2x2;
    /// <summary>Cells above the board that the piece must fill when it is dropped.</summary>
    public IEnumerable<(int X, int Y)> StartCells =>
        PieceShapes.GetCells(Shape, Orientation).Select(cell => (X + cell % 2, Grid.OverflowRow + cell / 2));
}

/// <summary>A block that the portrait throws in a scripted battle. X is its left column, its orientation 0 to 3.</summary>
public readonly record struct PortraitBlockStep(BlockShape Shape, int Orientation, int X);

/// <summary>Pieces and hints of a battle that teaches the game ("behaviour tutorial"). Only the first three battles against the lady have one.</summary>
public sealed record BehTutorialScript(TutorialBlockStep[] PlayerSteps, PortraitBlockStep[] PortraitSteps)
{
    const BlockShape TwoBlocks = BlockShape.I2x2, ThreeBlocks = BlockShape.L2x2, BigJewel = BlockShape.B2x2;

    /// <summary>Returns the script, which is empty if the battle has none.</summary>
    public static BehTutorialScript Get(PortraitId portraitId, int level) =>
        portraitId == PortraitId.Chris && level < stages.Length ? stages[level] : new([], []);

    static readonly BehTutorialScript[] stages =
    [
        new(
            [
                new(ThreeBlocks, 3, 11, 0, new(9.6f, 6.6f), () => Texts.SpinDropTheBlocks),
                new(TwoBlocks, 0, 6, 3, new(7.9f, 6.3f), () => Texts.SpinDropTheBlocks),
                new(ThreeBlocks, 3, 7, 3, new(9.1f, 6), () => Texts.GatherSmallRedJewels),
                new(BigJewel, 0, 7, 3, new(9.6f, 8.75f), () => Texts.BigJewelsAreDestroyable)
                {
                    TapAgainText = () => $"{Texts.TouchItOnceAgain}\n{Texts.EveryFlashingBlocksWill}",
                    ExplosionText = () => Texts.IfAGrayBlock,
                },
            ],
            []),
        new(
            [
                new(ThreeBlocks, 1, 4, 1, new(6, 4), () => Texts.SpinDropTheBlocks),
                new(TwoBlocks, 0, 9, 1, new(9.6f, 9.2f), () => Texts.SpinDropTheBlocks),
                new(TwoBlocks, 0, 8, 2, new(9.6f, 9.2f), () => Texts.SpinDropTheBlocks),
            ],
            [new(TwoBlocks, 1, 11), new(TwoBlocks, 1, 2), new(ThreeBlocks, 1, 6), new(ThreeBlocks, 1, 1)]),
        new(
            [
                new(ThreeBlocks, 2, 6, 0, new(8, 9.5f), () => Texts.SpinDropTheBlocks),
                new(ThreeBlocks, 3, 4, 2, new(6, 6.5f), () => Texts.SpinDropTheBlocks),
                new(ThreeBlocks, 3, 4, 3, new(6, 7.2f), () => Texts.SpinDropTheBlocks),
                new(BigJewel, 0, 4, 3, new(6, 7.5f), () => Texts.TheJewelsWithinIts)
                {
                    TapAgainText = () => Texts.TouchItOnceAgain,
                    ExplosionText = () => Texts.StrongerOrMoreExplosions,
                },
            ],
            [new(TwoBlocks, 3, 7), new(TwoBlocks, 3, 9), new(TwoBlocks, 3, 8)]),
    ];
}
