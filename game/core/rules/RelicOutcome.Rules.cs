namespace VellowMere;

/// <summary>This part decides what a battle does to relics.</summary>
public static partial class RelicOutcome
{
    /// <summary>Rolls whether the used relic cracks and whether a new one is found. The victory that unlocks relics always brings one.</summary>
    public static (bool Cracks, bool Found) RollOutcome(bool hasWon)
    {
        var first = Thresholds.StartAllLvlRelic;
        if (Game.TotalLevel < first) return default;
        var relic = Game.RelicForNxtPuz;
        var cracks = relic.Kind >= 0 && RollPercent() <= Relics.RelicDamageChangeManager(hasWon);
        var breaks = cracks && Game.RelSv.Inven[relic.Slot].Cracks + 1 == Relics.CracksToBreak;
        var candle = breaks ? 0 : Relics.GetEffectValue(RelicKind.RED_CANDLE, Game.ProSv.SelectedPort);
        var lucky = RollPercent() <= Math.Min(99, Relics.RelicChanceManager(hasWon) + candle);
        return (cracks, Game.TotalLevel == first ? hasWon : lucky);
    }

    static int RollPercent() => World.Current.Random.Next(100);
}
