namespace VellowMere;

/// <summary>The nine relics. EMPTY means none, UNSELECTED that the player has not chosen yet.</summary>
public enum RelicKind { UNSELECTED = -2, EMPTY, DUSTY_DIARY, RED_RING, OLD_WATCH, LUCKY_COIN, DEVIL_STATUE, BROKEN_DAGGER, GAUNTLET, GLASS_BALL, RED_CANDLE }

/// <summary>A relic at a certain level, in a slot of the bag (-1: none).</summary>
public sealed record RelicData(RelicKind Kind, int Level = 1, int Slot = -1)
{
    /// <summary>Name of the picture in assets/pictures, without "relic-".</summary>
    public string Picture { get; init; } = "";
    public string Name { get; init; } = "";
    public string Description { get; init; } = "";
    /// <summary>Strength against each portrait, mostly in per cent.</summary>
    public int[] EffectValues { get; init; } = [0, 0, 0];
    /// <summary>Size of the sparks when the relic acts against each portrait.</summary>
    public float[] PortraitFactors { get; init; } = [0, 0, 0];
    /// <summary>Base price of upgrades and repairs in red fragments.</summary>
    public int BaseCost { get; init; } = 1;
}

/// <summary>Effects, prices and chances of the nine relics. The player can take one into a battle.</summary>
public static class Relics
{
    /// <summary>What relics of one kind have in common. New ones have a random level below `LevelBound`, but at least 1.</summary>
    sealed record RelicDefinition(
        string Picture,
        Func<string> Name,
        Func<int, int[]> EffectsAtLevel,
        int LevelBound,
        int BaseCost,
        float[] PortraitFactors,
        Func<int[], string> Description);

    static readonly Dictionary<RelicKind, RelicDefinition> definitions = new()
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

    public static int KindCount => definitions.Count;
    public const int CracksToBreak = 4;
    /// <summary>Whether a saved relic is valid, for example of a known kind.</summary>
    public static bool IsValid(BagRelic relic) => relic is { Cracks: < CracksToBreak, Level: > 0 } && definitions.ContainsKey(relic.Kind);

    /// <summary>The relics in the bag, with texts in the current language. Created on each call.</summary>
    public static RelicData[] InvenRelicData =>
        [.. Game.RelSv.Inven.Select((relic, slot) => relic.Kind == RelicKind.EMPTY
            ? InitializeRelicEmptyData(slot)
            : InitializeSingleRelicData((int)relic.Kind, relic.Level, slot))];

    /// <summary>Returns the strength of a relic against a portrait, mostly in per cent; 0 if the relic is not in use.</summary>
    public static int GetEffectValue(RelicKind kind, PortraitId portraitId) =>
        Game.RelicForNxtPuz.Kind == kind ? Game.RelicForNxtPuz.EffectValues[(int)portraitId] : 0;

    /// <summary>Selects the relic in a slot of the bag for the next battle; -1: none.</summary>
    public static void UseInNextBattle(int slot) => Game.RelicForNxtPuz = slot >= 0 ? InvenRelicData[slot] : InitializeRelicUnselectedData();

    /// <summary>Returns the data of a relic for a slot of the bag, without putting it there. Level 0 means a random level.</summary>
    public static RelicData InitializeSingleRelicData(int kind, int level, int slot)
    {
        if (!definitions.TryGetValue((RelicKind)kind, out var definition))
        {
            World.Current.ReportError($"Error: there is no relic {kind}");
            return InitializeRelicEmptyData(slot);
        }
        if (level == 0) level = RollNewRelicLevel(definition.LevelBound);
        var values = definition.EffectsAtLevel(level);
        return new((RelicKind)kind, level, slot)
        {
            Picture = definition.Picture,
            Name = definition.Name(),
            Description = definition.Description(values),
            EffectValues = values,
            PortraitFactors = definition.PortraitFactors,
            BaseCost = definition.BaseCost,
        };
    }

    /// <summary>Creates a random relic and puts it into the bag. If the bag is full, the relic's slot is -1.</summary>
    public static RelicData AddRandomRelic()
    {
        var freeSlot = Game.RelSv.Inven.FindIndex(relic => relic.Kind == RelicKind.EMPTY);
        var found = InitializeSingleRelicData(World.Current.Random.Next(KindCount), level: 0, freeSlot);
        Game.RelSv.StartInven = true;
        if (found.Slot >= 0) PutIntoBag(found, found.Slot);
        return found;
    }

    /// <summary>Puts a found relic into a slot, in place of what is there. Slot -1 leaves the relic behind.</summary>
    public static void PutIntoBag(RelicData foundRelic, int slot)
    {
        if (slot >= 0) Game.RelSv.Inven[slot] = new(foundRelic.Kind) { Level = foundRelic.Level };
        Game.StorySv?.RelicFound = false;
        Game.SaveLocalGameData(SaveSection.RELIC);
    }

    /// <summary>Rolls a level below the bound, but at least 1. Low levels are more likely.</summary>
    static int RollNewRelicLevel(int levelBound)
    {
        var weight = levelBound - 1;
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

    /// <summary>Returns the data of an empty slot.</summary>
    public static RelicData InitializeRelicEmptyData(int slot) => new(RelicKind.EMPTY, Slot: slot);
    /// <summary>Returns a placeholder: no relic has been chosen yet.</summary>
    public static RelicData InitializeRelicUnselectedData() => new(RelicKind.UNSELECTED);

    public static int GetUpgradeCost(RelicData relic)
    {
        var cost = Game.DemoMode ? Balance.RoundToInt(relic.BaseCost * 0.66f) : relic.BaseCost;
        return (int)(MathF.Pow(1.9f, relic.Level) * cost * (1 + Meditation.GetEffectValue(MediKind.RELIC_UPGRADE) * -0.01f));
    }

    public static int GetRepairCost(RelicData relic) => Balance.RoundToInt(MathF.Pow(1.9f, relic.Level) * relic.BaseCost * 0.16f);

    /// <summary>Rolls whether a battle cracks the used relic and whether it brings a new one. The victory that unlocks relics always brings one.</summary>
    public static (bool Cracks, bool Found) RollOutcome(bool hasWon)
    {
        var first = Thresholds.StartAllLvlRelic;
        if (Game.TotalLevel < first) return default;
        var relic = Game.RelicForNxtPuz;
        var cracks = relic.Kind >= 0 && RollPercent() <= RelicDamageChangeManager(hasWon);
        var breaks = cracks && Game.RelSv.Inven[relic.Slot].Cracks + 1 == CracksToBreak;
        var candle = breaks ? 0 : GetEffectValue(RelicKind.RED_CANDLE, Game.ProSv.SelectedPort);
        var lucky = RollPercent() <= Math.Min(99, RelicChanceManager(hasWon) + candle);
        return (cracks, Game.TotalLevel == first ? hasWon : lucky);
    }

    static int RollPercent() => World.Current.Random.Next(100);

    /// <summary>Returns the highest random number (0 to 99) that brings a relic after a battle. The relic RED_CANDLE adds to it.</summary>
    public static int RelicChanceManager(bool hasWon) => Meditation.GetEffectValue(MediKind.RELIC_CHANCE) + (hasWon ? 29 : 59);
    /// <summary>Returns the highest random number (0 to 99) that cracks the used relic.</summary>
    public static int RelicDamageChangeManager(bool hasWon) => hasWon ? 90 : 60;

    /// <summary>Returns the strength of the relic in use against the selected portrait, mostly in per cent.</summary>
    public static int GetRelicValuable() => Game.RelicForNxtPuz.EffectValues[(int)Game.ProSv.SelectedPort];
}
