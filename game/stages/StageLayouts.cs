namespace VellowMere;

/// One block that stands on the board when a stage begins; (X, Y) is its lower left cell.
public readonly record struct StageBlockSpec(BlockShape Shape, BlockColor Color, int X, int Y);

/// The boards on which the battles begin, drawn in assets/stages.
public static class StageLayouts
{
    public static int Levels(PortraitId portrait) => portrait == PortraitId.Chris ? 43 : 40;

    public static IReadOnlyList<StageBlockSpec> Of(PortraitId portrait, int level) => throw new NotImplementedException();
}
