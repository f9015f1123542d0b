namespace VellowMere;

public enum RelicKind { UNSELECTED = -2, EMPTY, DUSTY_DIARY, RED_RING, OLD_WATCH, LUCKY_COIN, DEVIL_STATUE, BROKEN_DAGGER, GAUNTLET, GLASS_BALL, RED_CANDLE }

/// <summary>A relic at its level. Arrays hold one entry for each portrait.</summary>
public sealed record RelicData(RelicKind Kind, int Level = 1, int Slot = -1)
{
    /// <summary>In assets/pictures, without "relic-".</summary>
    public string Picture { get; init; } = "";
    public string Name { get; init; } = "";
    public string Description { get; init; } = "";
    public int[] EffectValues { get; init; } = [0, 0, 0];
    /// <summary>How large the flash is when it acts against a portrait.</summary>
    public float[] PortraitFactors { get; init; } = [0, 0, 0];
    public int BaseCost { get; init; } = 1;
}

/// <summary>The nine relics, what they cost and how often they are found.</summary>
public static class Relics
{
    /// <summary>What a relic does against each portrait, and the level that a found one stays below.</summary>
    sealed record RelicRow(string Picture, Func<string> Name, Func<int, int[]> Values, int LevelBound, int BaseCost, float[] Factors, Func<int[], string> Description);

    static readonly Dictionary<RelicKind, RelicRow> relicTable = new()
    {
        [RelicKind.DUSTY_DIARY] = new("diary", () => Texts.DustyDiary, l => [6 * l, 3 * l, 0], 3, 100, [1, 0.5f, 0], v => Texts.VsTheLadyPortrait3(v[0], v[1])),
        [RelicKind.RED_RING] = new("ring", () => Texts.RedRing, l => [0, 2 * l, l], 4, 50, [0, 2, 1], v => Texts.VsTheElderPortrait(v[1], v[2])),
        [RelicKind.OLD_WATCH] = new("watch", () => Texts.OldWatch, l => [l - l / 2, 0, l], 1, 500, [0.5f, 0, 1], v => Texts.VsTheKnightPortrait3(v[2], v[0])),
        [RelicKind.LUCKY_COIN] = new("coin", () => Texts.LuckyCoin, l => [2 * l, 0, l], 5, 25, [1, 0, 0.5f], v => Texts.VsTheLadyPortrait2(v[0], v[2])),
        [RelicKind.DEVIL_STATUE] = new("devil", () => Texts.DevilStatue, l => [0, l - l / 2, l], 1, 500, [0, 1, 2], v => Texts.VsTheKnightPortrait2(v[2], v[1])),
        [RelicKind.BROKEN_DAGGER] = new("dagger", () => Texts.BrokenDagger, l => [l, 2 * l, 0], 3, 100, [0.5f, 1, 0], v => Texts.VsTheElderPortrait2(v[1], v[0])),
        [RelicKind.GAUNTLET] = new("gauntlet", () => Texts.Gauntlet, l => [2 * l, l, 0], 4, 50, [1, 0.5f, 0], v => Texts.VsTheLadyPortrait(v[0], v[1])),
        [RelicKind.GLASS_BALL] = new("ball", () => Texts.GlassBall, l => [0, 2 * l, l], 6, 15, [0, 1, 0.5f], v => Texts.VsTheElderPortrait3(v[1], v[2])),
        [RelicKind.RED_CANDLE] = new("candle", () => Texts.RedCandle, l => [2 * l, 0, 4 * l], 5, 25, [1, 0, 2], v => Texts.VsTheKnightPortrait(v[2], v[0])),
    };

    public static int Kinds => relicTable.Count;
    /// <summary>So many cracks are its end.</summary>
    public const int Broken = 4;
    /// <summary>A newer game's file may know more of them.</summary>
    public static bool Exists(BagRelic relic) => relic is { Cracks: < Broken, Level: > 0 } && relicTable.ContainsKey(relic.Kind);

    /// <summary>The bag, slot by slot, as the records and the language are now.</summary>
    public static RelicData[] InvenRelicData =>
        [.. Game.RelSv.Inven.Select((relic, i) => relic.Kind == RelicKind.EMPTY ? InitializeRelicEmptyData(i) : InitializeSingleRelicData((int)relic.Kind, relic.Level, i))];

    /// <summary>What a relic is worth against a portrait; 0 if it is not the one in use.</summary>
    public static int RelicValue(RelicKind kind, PortraitId port) =>
        Game.RelicForNxtPuz.Kind == kind ? Game.RelicForNxtPuz.EffectValues[(int)port] : 0;

    /// <summary>Into the next battle; -1: none.</summary>
    public static void TakeAlong(int slot) => Game.RelicForNxtPuz = slot >= 0 ? InvenRelicData[slot] : InitializeRelicUnselectedData();

    /// <summary>Level 0: a relic just found, which draws its level.</summary>
    public static RelicData InitializeSingleRelicData(int kind, int level, int slot)
    {
        if (!relicTable.TryGetValue((RelicKind)kind, out var t))
        {
            World.Current.ReportError($"Error: there is no relic {kind}");
            return InitializeRelicEmptyData(slot);
        }
        if (level == 0) level = FirstLevel(t.LevelBound);
        var values = t.Values(level);
        return new((RelicKind)kind, level, slot)
        {
            Picture = t.Picture, Name = t.Name(), Description = t.Description(values), EffectValues = values, PortraitFactors = t.Factors, BaseCost = t.BaseCost,
        };
    }

    /// <summary>One lay in the corridor, and is in the bag by now; its slot is -1 if there was no place.</summary>
    public static RelicData Find()
    {
        var found = InitializeSingleRelicData(World.Current.Random.Next(Kinds), level: 0, slot: Game.RelSv.Inven.FindIndex(relic => relic.Kind == RelicKind.EMPTY));
        Game.RelSv.StartInven = true;
        if (found.Slot >= 0) Keep(found, found.Slot);
        return found;
    }

    /// <summary>In place of what lies there; -1: it is left where it was.</summary>
    public static void Keep(RelicData found, int slot)
    {
        if (slot >= 0) Game.RelSv.Inven[slot] = new(found.Kind) { Level = found.Level };
        Game.DueStory?.RelicFound = false;
        Game.SaveLocalGameData(SaveSection.RELIC);
    }

    /// <summary>1 to below the bound, low levels more often than high ones.</summary>
    static int FirstLevel(int bound)
    {
        var weight = bound - 1;
        if (weight == 0) return 1;
        var unit = 100f / (weight * (weight + 1) / 2);
        float rest = World.Current.Random.Next(100);
        var level = 0;
        do
        {
            rest -= unit * weight--;
            level++;
        } while (rest >= 0);
        return level;
    }

    public static RelicData InitializeRelicEmptyData(int slot) => new(RelicKind.EMPTY, Slot: slot);
    public static RelicData InitializeRelicUnselectedData() => new(RelicKind.UNSELECTED);

    public static int GetUpgradeCost(RelicData relic)
    {
        var cost = Game.DemoMode ? Balance.Nearest(relic.BaseCost * 0.66f) : relic.BaseCost;
        return (int)(MathF.Pow(1.9f, relic.Level) * cost * (1 + Meditations.Medi(MediKind.RELIC_UPGRADE) * -0.01f));
    }

    public static int GetRepairCost(RelicData relic) => Balance.Nearest(MathF.Pow(1.9f, relic.Level) * relic.BaseCost * 0.16f);

    /// <summary>Per cent, after a battle won or lost.</summary>
    public static int RelicChanceManager(bool won) => Meditations.Medi(MediKind.RELIC_CHANCE) + (won ? 29 : 59);
    public static int RelicDamageChangeManager(bool won) => won ? 90 : 60;

    /// <summary>What the relic in use does against the portrait of the moment.</summary>
    public static int GetRelicValuable() => Game.RelicForNxtPuz.EffectValues[(int)Game.ProSv.SelectedPort];
}
