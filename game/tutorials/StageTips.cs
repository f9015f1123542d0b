/*
 * Answers which lesson, if there is one, belongs to a battle's portrait, level and piece number;
 * Find asks for one piece, HasTips for the battle as a whole, and both read the same table.
 */
namespace VellowMere;

/// <summary>Which lessons appear in battles, by portrait, its level, and the number of the player's piece (from 0).</summary>
public static class StageTips
{
    /// <summary>
    /// A key that comes twice keeps the later tip without an error.
    /// </summary>
    static readonly Dictionary<(PortraitId Against, int Level, int Piece), Tip> tips = new()
    {
        [(PortraitId.Chris, 0, 0)] = Tip.Controls,
        [(PortraitId.Chris, 0, 4)] = Tip.PortraitLife,
        [(PortraitId.Chris, 1, 0)] = Tip.PortraitAttacks,
        [(PortraitId.Chris, 1, 3)] = Tip.GrayStones,
        [(PortraitId.Chris, 1, 5)] = Tip.HeroLife,
        [(PortraitId.Chris, 2, 4)] = Tip.NextAttack,
        [(PortraitId.Chris, Thresholds.StartLvlChrisSplBlk, 0)] = Tip.Ore,
        [(PortraitId.Old, 0, 0)] = Tip.PurpleJewel,
        [(PortraitId.Knight, 0, 0)] = Tip.BlackStone,
    };

    /// <summary>
    /// All three parts must match: Chris at level 0 gives Controls for piece 0, but null for piece
    /// 1.
    /// </summary>
    public static Tip? Find(PortraitId portraitId, int level, int pieceIndex) => tips.TryGetValue((portraitId, level, pieceIndex), out var lesson) ? lesson : null;
    public static bool HasTips(PortraitId portraitId, int level) => tips.Keys.Any(at => (at.Against, at.Level) == (portraitId, level));
}
