/*
 * Holds the table of the twelve meditations and turns a kind and a level into what it is worth,
 * what it costs and what its text says. Medi reads the level from the save and gives the effect in
 * force, while InitializeSingleMediData describes whatever level it is handed. The price and timer
 * rules of the same class build on these rows.
 */
namespace VellowMere;

/// <summary>
/// The number of a kind is its index in the saved levels, its entry in the saved timers, its place
/// on the clock and its turn to unlock. Reordering would give saved levels to other abilities.
/// </summary>
public enum MediKind
{
    HERO_HEALTH, HERO_ATTACK, RED_FRAG, MEDI_UPGRADE, PURPLE_STONE, BLACK_STONE,
    MIX_STONE, RELIC_UPGRADE, COMBO_MULTIPLER, REVIVAL, RELIC_CHANCE, PORT_HEAL,
}

/// <summary>A meditation at its level.</summary>
public sealed record MediInfo(MediKind Kind, int Level)
{
    /// <summary>In assets/pictures, without "medi-".</summary>
    public required string Picture { get; init; }
    public int MaxLevel { get; init; }
    /// <summary>What it does now and what it would do one level up.</summary>
    public required string Description { get; init; }
    /// <summary>It costs blue fragments, not red ones.</summary>
    public bool Blue { get; init; }
    public int BaseCost { get; init; }
    /// <summary>
    /// The price is multiplied by this per level: HERO_ATTACK costs 1055 at level 0, 2110 at level
    /// 1 and 4220 at level 2, before what MEDI_UPGRADE takes off.
    /// </summary>
    public float CostGrowth { get; init; }
}

/// <summary>The twelve meditations, what they do and how long they take.</summary>
public static partial class Meditations
{
    const bool Red = false, Blue = true;

    /// <summary>
    /// Value turns a level into the effect; Description gets that effect for this level and for the
    /// next.
    /// </summary>
    sealed record MediRow(string Picture, Func<int, int> Value, int MaxLevel, bool Blue, int BaseCost, float Growth, Func<object, object, string> Description);

    /// <summary>
    /// A kind without a row would throw when looked up. At level 0 the effects are 0, except
    /// REVIVAL with 150. COMBO_MULTIPLER shows ten times its value: at level 2 the text gets 20 and
    /// 30.
    /// </summary>
    static readonly Dictionary<MediKind, MediRow> mediTable = new()
    {
        [MediKind.HERO_HEALTH] = new("health", l => 5 * l, 100, Red, 90, 1.028f, Texts.YourHealthPointsIncrease),
        [MediKind.HERO_ATTACK] = new("attack", l => 10 * l, 10, Red, 1055, 2, Texts.YourBulletDamageIncreases),
        [MediKind.RED_FRAG] = new("fragments", l => 6 * l, 4, Blue, 994, 2.25f, Texts.WhenClearingTheStage),
        [MediKind.MEDI_UPGRADE] = new("calm", l => 6 * l, 4, Blue, 1446, 2.25f, Texts.TheMeditationSkillUpgrade),
        [MediKind.PURPLE_STONE] = new("purple", l => 10 * l, 3, Red, 1342, 2, Texts.ThePurpleStoneS),
        [MediKind.BLACK_STONE] = new("black", l => l, 2, Red, 1366, 2, Texts.TheBlackStoneS),
        [MediKind.MIX_STONE] = new("ore", l => 7 * l, 3, Red, 1356, 2, Texts.IncreasesTheChanceThat),
        [MediKind.RELIC_UPGRADE] = new("forge", l => 6 * l, 4, Blue, 1451, 2.25f, Texts.TheRelicUpgradeCost),
        [MediKind.COMBO_MULTIPLER] = new("combo", l => l, 4, Blue, 2022, 2.25f, (now, next) => Texts.TheComboDamageMultipler((int)now * 10, (int)next * 10)),
        [MediKind.REVIVAL] = new("revival", l => 23 * l + 150, 4, Blue, 1479, 2.25f, Texts.TheAdditionalHealthPoints),
        [MediKind.RELIC_CHANCE] = new("find", l => 10 * l, 2, Red, 977, 2, Texts.IncreasesTheChanceOf),
        [MediKind.PORT_HEAL] = new("portrait", l => 20 * l, 2, Red, 1581, 2, Texts.ReducesYourEnemyS),
    };

    /// <summary>
    /// Also the upper limit for kind numbers in a loaded save, so the rows must cover 0 to Kinds -
    /// 1.
    /// </summary>
    public static int Kinds => mediTable.Count;
    public static int MaxLevel(int kind) => mediTable[(MediKind)kind].MaxLevel;

    /// <summary>What a meditation is worth at its level.</summary>
    public static int Medi(MediKind kind) => mediTable[kind].Value(Game.MedSv.MediLvl[(int)kind]);

    /// <summary>
    /// HERO_HEALTH at level 3 gets a text with 15 and 20.
    /// </summary>
    public static MediInfo InitializeSingleMediData(int kind, int level)
    {
        var t = mediTable[(MediKind)kind];
        return new((MediKind)kind, level)
        {
            Picture = t.Picture, MaxLevel = t.MaxLevel, Description = t.Description(t.Value(level), t.Value(level + 1)),
            Blue = t.Blue, BaseCost = t.BaseCost, CostGrowth = t.Growth,
        };
    }
}
