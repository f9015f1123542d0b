namespace VellowMere;

/// After a battle, the relic that was in it may crack, and another one may lie in the corridor.
///     yield return Start(RelicOutcome.RelicProcess(this, won: false));
public static class RelicOutcome
{
    /// What a victory brings was drawn when it was won, and stands in the records until it has been given.
    public static Steps RelicProcess(Node scene, bool won)
    {
        var (cracks, found) = won && Game.DueStory is { } due ? (due.RelicCracks, due.RelicFound) : Draw(won);
        if (cracks) yield return scene.Add(new RelicWindow(RelicWindowMode.Damage)).Open();
        if (found) yield return scene.Add(new RelicWindow(RelicWindowMode.Found)).Open();
    }

    /// The first victory with which there are relics always brings one.
    public static (bool Cracks, bool Found) Draw(bool won)
    {
        var first = Thresholds.StartAllLvlRelic;
        if (Game.AllLevels < first) return default;
        var cracks = Game.RelicForNxtPuz.Kind >= 0 && Dice() <= Relics.RelicDamageChangeManager(won);
        var lucky = Dice() <= RelicChanceCapped(Relics.RelicChanceManager(won));
        return (cracks, Game.AllLevels == first ? won : lucky);
    }

    static int Dice() => World.Current.Random.Next(100);

    static int RelicChanceCapped(int chance) => Math.Min(99, chance + Relics.RelicValue(RelicKind.RED_CANDLE, Game.ProSv.SelectedPort));
}
