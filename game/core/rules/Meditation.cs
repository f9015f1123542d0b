namespace VellowMere;

/// <summary>The abilities that meditation improves. Saved files contain these numbers.</summary>
public enum MediKind
{
    HERO_HEALTH, HERO_ATTACK, RED_FRAG, MEDI_UPGRADE, PURPLE_STONE, BLACK_STONE,
    MIX_STONE, RELIC_UPGRADE, COMBO_MULTIPLER, REVIVAL, RELIC_CHANCE, PORT_HEAL,
}

/// <summary>An ability at a certain level, with its texts and prices.</summary>
public sealed record MediInfo(MediKind Kind, int Level)
{
    /// <summary>Name of the picture in assets/pictures, without "medi-".</summary>
    public required string Picture { get; init; }
    public int MaxLevel { get; init; }
    /// <summary>Text about the effect at this level and at the next one.</summary>
    public required string Description { get; init; }
    public bool CostsBlueFragments { get; init; }
    /// <summary>Price of the first upgrade.</summary>
    public int BaseCost { get; init; }
    /// <summary>Factor by which each upgrade costs more than the one before.</summary>
    public float CostGrowth { get; init; }
}

/// <summary>The twelve meditations, abilities that the player upgrades for fragments.</summary>
public static partial class Meditation
{
    const bool RedFragments = false, BlueFragments = true;

    sealed record MediDefinition(
        string Picture,
        Func<int, int> EffectAtLevel,
        int MaxLevel,
        bool CostsBlueFragments,
        int BaseCost,
        float CostGrowth,
        Func<object, object, string> Description);

    static readonly Dictionary<MediKind, MediDefinition> definitions = new()
    {
        [MediKind.HERO_HEALTH] = new("health", l => 5 * l, 100, RedFragments, 90, 1.028f, Texts.YourHealthPointsIncrease),
        [MediKind.HERO_ATTACK] = new("attack", l => 10 * l, 10, RedFragments, 1055, 2, Texts.YourBulletDamageIncreases),
        [MediKind.RED_FRAG] = new("fragments", l => 6 * l, 4, BlueFragments, 994, 2.25f, Texts.WhenClearingTheStage),
        [MediKind.MEDI_UPGRADE] = new("calm", l => 6 * l, 4, BlueFragments, 1446, 2.25f, Texts.TheMeditationSkillUpgrade),
        [MediKind.PURPLE_STONE] = new("purple", l => 10 * l, 3, RedFragments, 1342, 2, Texts.ThePurpleStoneS),
        [MediKind.BLACK_STONE] = new("black", l => l, 2, RedFragments, 1366, 2, Texts.TheBlackStoneS),
        [MediKind.MIX_STONE] = new("ore", l => 7 * l, 3, RedFragments, 1356, 2, Texts.IncreasesTheChanceThat),
        [MediKind.RELIC_UPGRADE] = new("forge", l => 6 * l, 4, BlueFragments, 1451, 2.25f, Texts.TheRelicUpgradeCost),
        [MediKind.COMBO_MULTIPLER] = new("combo", l => l, 4, BlueFragments, 2022, 2.25f, (now, next) => Texts.TheComboDamageMultipler((int)now * 10, (int)next * 10)),
        [MediKind.REVIVAL] = new("revival", l => 23 * l + 150, 4, BlueFragments, 1479, 2.25f, Texts.TheAdditionalHealthPoints),
        [MediKind.RELIC_CHANCE] = new("find", l => 10 * l, 2, RedFragments, 977, 2, Texts.IncreasesTheChanceOf),
        [MediKind.PORT_HEAL] = new("portrait", l => 20 * l, 2, RedFragments, 1581, 2, Texts.ReducesYourEnemyS),
    };

    public static int KindCount => definitions.Count;
    public static int GetMaxLevel(int kind) => definitions[(MediKind)kind].MaxLevel;

    /// <summary>Returns the effect of an ability at its current level. The unit depends on the ability.</summary>
    public static int GetEffectValue(MediKind kind) => definitions[kind].EffectAtLevel(Game.MedSv.MediLvl[(int)kind]);

    /// <summary>Returns an ability as it is at a certain level.</summary>
    public static MediInfo InitializeSingleMediData(int kind, int level)
    {
        var definition = definitions[(MediKind)kind];
        return new((MediKind)kind, level)
        {
            Picture = definition.Picture,
            MaxLevel = definition.MaxLevel,
            Description = definition.Description(definition.EffectAtLevel(level), definition.EffectAtLevel(level + 1)),
            CostsBlueFragments = definition.CostsBlueFragments,
            BaseCost = definition.BaseCost,
            CostGrowth = definition.CostGrowth,
        };
    }
}
