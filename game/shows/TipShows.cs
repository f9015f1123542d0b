/*
 * Makes one preview per lesson, named after its enum value in lower-case words. Load sends two
 * lessons to the first visit of a feature window and the others to a prepared battle, where the
 * lesson is created and played directly.
 */
namespace VellowMere;

/// <summary>Previews of the lessons: `./look "tip ore"`.</summary>
static class TipShows
{
    /// <summary>
    /// The options are ignored, since the lesson alone decides portrait and level.
    /// </summary>
    public static IEnumerable<(string Name, Action<ShowOptions> Show)> All => Enum.GetValues<Tip>().Select(lesson => (GetName(lesson), (Action<ShowOptions>)(_ => Load(lesson))));

    /// <summary>Returns "portrait life" for <see cref="Tip.PortraitLife"/>.</summary>
    static string GetName(Tip tip) => string.Concat($"{tip}".Select((c, i) => i > 0 && char.IsUpper(c) ? $" {c}" : $"{c}")).ToLowerInvariant();

    static void Load(Tip tip)
    {
        switch (tip)
        {
            // The threshold is passed as the victory count over the first portrait, with 0 for the
            // other two, so the button is tested exactly at its limit.
            case Tip.BiggerStones: FeatureShows.LoadFirstVisit(FeatureButton.Stones(), Thresholds.StartAllLvlStones); break;
            case Tip.Meditation: FeatureShows.LoadFirstVisit(FeatureButton.Meditation(), Thresholds.StartAllLvlMedi); break;
            default: LoadBattle(tip); break;
        }
    }

    static void LoadBattle(Tip tip)
    {
        Game.RecSv.RecordsStageComplete[0] = 1;                 // otherwise the battle would open lessons by itself
        // PurpleJewel, for example, gets Old at level 0, while a lesson not named here falls back
        // to Chris at level 2.
        var (portrait, level) = tip switch
        {
            Tip.Controls or Tip.PortraitLife => (PortraitId.Chris, 0),
            Tip.PurpleJewel => (PortraitId.Old, 0),
            Tip.BlackStone => (PortraitId.Knight, 0),
            _ => (PortraitId.Chris, 2),
        };
        var grid = BattleShows.LoadFirstTurn(portrait, level);
        // Needs the grid of the loaded battle, and comes before the lesson so that the piece's key
        // input is already off when it starts.
        grid.DroppingBlock.DisableUserKeyInputMode(InputLockMode.Normal);
        World.Current.Add(Tips.Create(tip)).Play();
    }
}
