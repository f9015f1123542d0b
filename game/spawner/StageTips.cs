namespace VellowMere;

/// What the first run explains over the board.
public enum StageTip { Controls, PortraitLife, PortraitAttacks, GrayStones, HeroLife, NextAttack, PurpleJewel, BlackStone, Ore }

public static class StageTips
{
    /// The tip that belongs to a piece of a stage; pieces count from 0.
    public static StageTip? Due(PortraitId portrait, int level, int piece) => (portrait, level, piece) switch
    {
        (PortraitId.Chris, 0, 0) => StageTip.Controls,
        (PortraitId.Chris, 0, 4) => StageTip.PortraitLife,
        (PortraitId.Chris, 1, 0) => StageTip.PortraitAttacks,
        (PortraitId.Chris, 1, 3) => StageTip.GrayStones,
        (PortraitId.Chris, 1, 5) => StageTip.HeroLife,
        (PortraitId.Chris, 2, 4) => StageTip.NextAttack,
        (PortraitId.Chris, 13, 0) => StageTip.Ore,
        (PortraitId.Old, 0, 0) => StageTip.PurpleJewel,
        (PortraitId.Knight, 0, 0) => StageTip.BlackStone,
        _ => null,
    };
}
