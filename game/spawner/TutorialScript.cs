namespace VellowMere;

/// Points a way on the board; 0 degrees is up, 90 left.
public readonly record struct TutorialArrow(float Angle, float X, float Y);

/// What the player has to do next. (X, Y) is the lower left cell of the place to which the piece belongs, or of the big jewel to tap.
public sealed record TutorialBlockStep(BlockShape Shape, int Orientation, int X, int Y, Vector2 TextAt, Func<string> Text, params TutorialArrow[] Arrows)
{
    /// Shown when the big jewel was tapped once, and when it explodes.
    public Func<string>? TapAgain { get; init; }
    public Func<string>? Explodes { get; init; }

    public bool IsPiece => Shape != BlockShape.B2x2;
    /// From which the piece has to fall.
    public IEnumerable<(int X, int Y)> Cells =>
        PieceShapes.Cells(Shape, Orientation).Select(cell => (X + cell % 2, Grid.OverflowRow + cell / 2));
}

/// A block of the portrait, and its left column.
public readonly record struct PortraitBlockStep(BlockShape Shape, int Orientation, int X);

/// The lady's first three stages: what both sides get and what the player is told.
public sealed record TutorialScript(TutorialBlockStep[] Player, PortraitBlockStep[] Portrait)
{
    const BlockShape Two = BlockShape.I2x2, Three = BlockShape.L2x2, Jewel = BlockShape.B2x2;
    const float Up = 0, Left = 90, Down = 180, DownRight = 225, Right = 270;

    public static TutorialScript For(PortraitId portrait, int level) =>
        portrait == PortraitId.Chris && level < stages.Length ? stages[level] : new([], []);

    static readonly TutorialScript[] stages =
    [
        new(
            [
                new(Three, 3, 11, 0, new(9.6f, 6.6f), () => Texts.SpinDropTheBlocks, new(Right, 9.5f, 12.5f), new(Down, 11.5f, 10.5f)),
                new(Two, 0, 6, 3, new(7.9f, 6.3f), () => Texts.SpinDropTheBlocks, new(Left, 8.5f, 12.5f), new(Down, 6.5f, 10.5f)),
                new(Three, 3, 7, 3, new(9.1f, 6), () => Texts.GatherSmallRedJewels, new(Right, 4.5f, 12.5f), new(Down, 7.5f, 10.5f)),
                new(Jewel, 0, 7, 3, new(9.6f, 8.75f), () => Texts.BigJewelsAreDestroyable, new TutorialArrow(DownRight, 5.7f, 5.3f))
                {
                    TapAgain = () => $"{Texts.TouchItOnceAgain}\n{Texts.EveryFlashingBlocksWill}",
                    Explodes = () => Texts.IfAGrayBlock,
                },
            ],
            []),
        new(
            [
                new(Three, 1, 4, 1, new(6, 4), () => Texts.SpinDropTheBlocks, new(Left, 6, 12.5f), new(Down, 4.5f, 10.5f)),
                new(Two, 0, 9, 1, new(9.6f, 9.2f), () => Texts.SpinDropTheBlocks, new(Right, 7.5f, 12.5f), new(Down, 9.5f, 10.5f)),
                new(Two, 0, 8, 2, new(9.6f, 9.2f), () => Texts.SpinDropTheBlocks, new(Left, 11.5f, 12.5f), new(Down, 8.5f, 10.5f)),
            ],
            [new(Two, 1, 11), new(Two, 1, 2), new(Three, 1, 6), new(Three, 1, 1)]),
        new(
            [
                new(Three, 2, 6, 0, new(8, 9.5f), () => Texts.SpinDropTheBlocks, new(Left, 9.5f, 12.5f), new(Down, 6.5f, 10.5f)),
                new(Three, 3, 4, 2, new(6, 6.5f), () => Texts.SpinDropTheBlocks, new(Left, 8.5f, 12.5f), new(Down, 4.5f, 10.5f)),
                new(Three, 3, 4, 3, new(6, 7.2f), () => Texts.SpinDropTheBlocks, new TutorialArrow(Down, 4.5f, 10.5f)),
                new(Jewel, 0, 4, 3, new(6, 7.5f), () => Texts.TheJewelsWithinIts, new TutorialArrow(DownRight, 2.7f, 5.3f))
                {
                    TapAgain = () => Texts.TouchItOnceAgain,
                    Explodes = () => Texts.StrongerOrMoreExplosions,
                },
            ],
            [new(Two, 3, 7), new(Two, 3, 9), new(Two, 3, 8)]),
    ];
}
