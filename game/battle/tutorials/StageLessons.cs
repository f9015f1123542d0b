/*
 * Decides which lesson, if any, comes before a given piece in a stage. Find needs an exact match
 * of portrait, level and piece, while HasLessons ignores the piece.
 */
namespace VellowMere;

public static class StageLessons
{
    /// <summary>
    /// Index initialisers overwrite equal keys without an error, so a threshold of 1 would make Ore
    /// replace PortraitAttacks.
    /// </summary>
    static readonly Dictionary<(PortraitId Against, int Level, int Piece), Lesson> lessons = new()
    {
        [(PortraitId.Chris, 0, 0)] = Lesson.Controls,
        [(PortraitId.Chris, 0, 4)] = Lesson.PortraitLife,
        [(PortraitId.Chris, 1, 0)] = Lesson.PortraitAttacks,
        [(PortraitId.Chris, 1, 3)] = Lesson.GrayStones,
        [(PortraitId.Chris, 1, 5)] = Lesson.HeroLife,
        [(PortraitId.Chris, 2, 4)] = Lesson.NextAttack,
        [(PortraitId.Chris, Thresholds.StartLvlChrisSplBlk, 0)] = Lesson.Ore,
        [(PortraitId.Old, 0, 0)] = Lesson.PurpleJewel,
        [(PortraitId.Knight, 0, 0)] = Lesson.BlackStone,
    };

    /// <summary>Returns the lesson before the player's piece `pieceIndex` (from 0), or null.</summary>
    public static Lesson? Find(PortraitId portraitId, int level, int pieceIndex) =>
        lessons.TryGetValue((portraitId, level, pieceIndex), out var lesson) ? lesson : null;
    public static bool HasLessons(PortraitId portraitId, int level) => lessons.Keys.Any(at => (at.Against, at.Level) == (portraitId, level));
}
