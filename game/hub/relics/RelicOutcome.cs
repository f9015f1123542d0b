namespace VellowMere;

/// <summary>After a battle, the relic that was in it may crack, and another one may lie in the corridor. <code>
///     yield return Start(RelicOutcome.RelicProcess(this, won: false)); </code></summary>
public static class RelicOutcome
{
    /// <summary>What a victory brings was drawn when it was won, and stands in the records until it has been given.</summary>
    public static Steps RelicProcess(Node scene, bool won)
    {
        var (cracks, found) = won && Game.DueStory is { } due ? (due.RelicCracks, due.RelicFound) : Draw(won);
        if (cracks && Game.RelicForNxtPuz.Kind >= 0) yield return scene.Add(new RelicWindow(RelicWindowMode.Damage)).Open();
        if (found) yield return scene.Add(new RelicWindow(RelicWindowMode.Found)).Open();
    }

    /// <summary>The first victory with which there are relics always brings one.</summary>
    public static (bool Cracks, bool Found) Draw(bool won)
    {
        var first = Thresholds.StartAllLvlRelic;
        if (Game.AllLevels < first) return default;
        var relic = Game.RelicForNxtPuz;
        var cracks = relic.Kind >= 0 && Dice() <= Relics.RelicDamageChangeManager(won);
        var candle = cracks && Game.RelSv.Inven[relic.Slot].Cracks + 1 == Relics.Broken ? 0 : Relics.RelicValue(RelicKind.RED_CANDLE, Game.ProSv.SelectedPort);
        var lucky = Dice() <= Math.Min(99, Relics.RelicChanceManager(won) + candle);
        return (cracks, Game.AllLevels == first ? won : lucky);
    }

    static int Dice() => World.Current.Random.Next(100);
}
