/*
 * Turns each value of Lesson into a named preview, so a new value gets one without an entry here.
 * Load sends two lessons to the window they explain, where the visit itself begins the lesson, and
 * the others to a battle on which the lesson is then played.
 */
namespace VellowMere;

/// <summary>Previews of the lessons: `./look "lesson ore"`.</summary>
static class LessonPreviews
{
    public static IEnumerable<(string Name, Action<PreviewOptions> Show)> All =>
        Enum.GetValues<Lesson>().Select(lesson => (GetName(lesson), (Action<PreviewOptions>)(_ => Load(lesson))));

    /// <summary>Returns "portrait life" for <see cref="Lesson.PortraitLife"/>.</summary>
    static string GetName(Lesson lesson) =>
        string.Concat($"{lesson}".Select((c, i) => i > 0 && char.IsUpper(c) ? $" {c}" : $"{c}")).ToLowerInvariant();

    static void Load(Lesson lesson)
    {
        // A first visit begins its lesson only if the last victory unlocked the window, so the
        // victory count is exactly the threshold.
        switch (lesson)
        {
            case Lesson.BiggerStones: FeaturePreviews.LoadFirstVisit(FeatureButton.Stones(), Thresholds.StartAllLvlStones); break;
            case Lesson.Meditation: FeaturePreviews.LoadFirstVisit(FeatureButton.Meditation(), Thresholds.StartAllLvlMedi); break;
            default: LoadBattle(lesson); break;
        }
    }

    /// <summary>
    /// The record has to be written before the battle loads, and the lesson is added once the
    /// battle stands at its first turn.
    /// </summary>
    static void LoadBattle(Lesson lesson)
    {
        Game.RecSv.RecordsStageComplete[0] = 1;                 // otherwise the battle would open lessons by itself
        var (portrait, level) = lesson switch
        {
            Lesson.Controls or Lesson.PortraitLife => (PortraitId.Chris, 0),
            Lesson.PurpleJewel => (PortraitId.Old, 0),
            Lesson.BlackStone => (PortraitId.Knight, 0),
            _ => (PortraitId.Chris, 2),
        };
        var grid = BattlePreviews.LoadFirstTurn(portrait, level);
        grid.DroppingBlock.DisableUserKeyInputMode(InputLockMode.Normal);
        World.Current.Add(Lessons.Create(lesson)).Play();
    }
}
