namespace VellowMere;

public static class StageTips
{
    /// The tip that belongs to a piece of a stage; pieces count from 0.
    public static Tip? Due(PortraitId portrait, int level, int piece) => (portrait, level, piece) switch
    {
        (PortraitId.Chris, 0, 0) => Tip.Controls,
        (PortraitId.Chris, 0, 4) => Tip.PortraitLife,
        (PortraitId.Chris, 1, 0) => Tip.PortraitAttacks,
        (PortraitId.Chris, 1, 3) => Tip.GrayStones,
        (PortraitId.Chris, 1, 5) => Tip.HeroLife,
        (PortraitId.Chris, 2, 4) => Tip.NextAttack,
        (PortraitId.Chris, 13, 0) => Tip.Ore,
        (PortraitId.Old, 0, 0) => Tip.PurpleJewel,
        (PortraitId.Knight, 0, 0) => Tip.BlackStone,
        _ => null,
    };
}
