namespace VellowMere;

/// <summary>Numbers behind the battles, such as health and turns. Calculate them with float: double gives other results.
/// `level` comes from <see cref="GameManager.GetLevelAfterOpening"/>, `previousLevel` takes the level before the last victory, and `withRelic: false` ignores the relic.</summary>
public static partial class Balance
{
    /// <summary>Rounds to the nearest integer, halves to the even one.</summary>
    public static int RoundToInt(float x) => (int)MathF.Round(x);
    static int IncreaseByPercent(int baseValue, int percent) => RoundToInt((percent * 0.01f + 1) * baseValue);
    static int DecreaseByPercent(int baseValue, int percent) => RoundToInt((percent * -0.01f + 1) * baseValue);

    /// <summary>Returns a portrait's health at the start of a battle.</summary>
    public static int PortHealthManager(PortraitId port, int level, bool isAwakeThisHour, bool previousLevel = false, bool withRelic = true)
    {
        if (Game.PortraitHealthOne) return 1;
        var before = previousLevel ? 1 : 0;
        if (port == PortraitId.Chris)
            switch (Game.GetLevel(port) - before)
            {
                case < 1: return 100;
                case 1: return 350;
                case 2: return 450;
            }
        var h = 550 + 33 * (Math.Clamp(level, 0, 60) - before);
        if (withRelic) h = DecreaseByPercent(h, Relics.GetEffectValue(RelicKind.BROKEN_DAGGER, port));
        if (Game.RecSv.Round >= 2) h = RoundToInt(MathF.Pow(1.5f, Game.RecSv.Round - 1) * h);
        if (isAwakeThisHour) h = RoundToInt(h * 1.6f);
        return Math.Max(h, 1);
    }

    /// <summary>Returns the hero's health at the start of a battle.</summary>
    public static int HeroHealthManager(PortraitId port)
    {
        if (Game.DemoMode && Game.GetLevel(PortraitId.Chris) > 2) return 1000;
        return IncreaseByPercent(900 + Meditation.GetEffectValue(MediKind.HERO_HEALTH), Relics.GetEffectValue(RelicKind.DUSTY_DIARY, port));
    }

    /// <summary>Returns the number of turns from one special attack to the next.</summary>
    public static int PortSpecialAtkNumManager(PortraitId port, int level, bool previousLevel = false, bool withRelic = true)
    {
        if (previousLevel) level--;
        var relicTurns = withRelic ? Relics.GetEffectValue(RelicKind.DEVIL_STATUE, port) : 0;
        return (level < 15 ? 6 : 5) + relicTurns;
    }

    /// <summary>Returns how many hits in one chain stun a portrait without the help of a relic.</summary>
    public static int OriginalEndurance(int level, bool previousLevel = false) =>
        (level - (previousLevel ? 1 : 0)) switch { < 15 => 16, <= 30 => 18, < 45 => 20, _ => 22 };

    /// <summary>Returns how many hits in one chain stun a portrait.</summary>
    public static int ComboEnduranceManager(PortraitId port, int level, bool previousLevel = false) =>
        Math.Max(DecreaseByPercent(OriginalEndurance(level, previousLevel), Relics.GetEffectValue(RelicKind.GAUNTLET, port)), 2);

    /// <summary>Returns in which of its turns after a stun the portrait attacks again, counted from 1.</summary>
    public static int StunStayManager() => 5;

    /// <summary>Returns up to which size gray blocks merge: an index of <see cref="Stones.MergeSizes"/>, at most `maxLevel`.</summary>
    public static int PortGaryBlkLvlManager(PortraitId port, int maxLevel, bool previousLevel = false)
    {
        var x = Game.GetLevel(port) - (port == PortraitId.Chris ? 6 : 3);
        if (previousLevel) x--;
        if (Game.DemoMode) x += 9;
        return x < -2 ? 0 : Math.Min(x / 3, maxLevel);
    }

    static readonly float[] secondsBetweenTicks = [2.5f, 2.3f, 2.1f, 1.9f, 1.7f, 1.5f, 1.3f, 1.2f];

    /// <summary>Returns the seconds between two ticks of the countdown after which big gray blocks shoot at the hero.</summary>
    public static float GetBigGrayBlkAtkIntervalManager() =>
        secondsBetweenTicks[Math.Clamp(Game.DifSv.WLHistory, -4, 3) + 4] / (Game.TimeAwaken ? 2 : 1);

    /// <summary>Returns after how many seconds the piece drops by itself. 0: never.</summary>
    public static int TimeLimitManager(PortraitId port) =>
        port != PortraitId.Knight ? 0 : (Game.GetLevel(port) - 3) switch { < 10 => 0, < 15 => 8, < 30 => 7, _ => 6 };

    /// <summary>Returns the health that a tapped purple jewel gives the hero.</summary>
    public static int HeroBigHealAmountManager() => IncreaseByPercent(100, Meditation.GetEffectValue(MediKind.PURPLE_STONE));
    /// <summary>Returns the health that the hero gets from a small purple jewel in a chain.</summary>
    public static int HeroSmallHealAmountManager() => IncreaseByPercent(5, Meditation.GetEffectValue(MediKind.PURPLE_STONE));
    /// <summary>Returns the health that a big purple jewel gives the portrait.</summary>
    public static int PortBigHealAmountManager() => DecreaseByPercent(50, Meditation.GetEffectValue(MediKind.PORT_HEAL));
    /// <summary>Returns the health that a small purple or a red jewel gives the portrait.</summary>
    public static int PortSmallHealAmountManager() => DecreaseByPercent(10, Meditation.GetEffectValue(MediKind.PORT_HEAL));
    /// <summary>Returns the health that a revive gives the hero.</summary>
    public static int MinAddHealthManager() => Meditation.GetEffectValue(MediKind.REVIVAL);
    /// <summary>Whether the player fights the lady at a level at which ore falls. Says nothing about the last battles, where ore always falls.</summary>
    public static bool IsLadyWithOre =>
        Game.ProSv.SelectedPort == PortraitId.Chris && Game.GetLevel(PortraitId.Chris) >= Thresholds.StartLvlChrisSplBlk;

    // ---- fragments

    static void MultiplyStageRedFrag(float factor)
    {
        Game.CorRedfragMulti *= factor;
        Game.StageRedFrag = RoundToInt(Game.StageRedFrag * factor);
    }

    /// <summary>Applies the bonuses of relic, meditation and awakened portrait to the fragments earned in a battle. A defeat halves them, a surrender takes them all.</summary>
    public static void ApplyStageRedFragModifiers(SceneEntryMode outcome, PortraitId port, bool wasAwakeThisHour)
    {
        Game.CorRedfragMulti = 1;
        if (outcome == SceneEntryMode.Retry) MultiplyStageRedFrag(0.5f);
        if (outcome == SceneEntryMode.Surrender) MultiplyStageRedFrag(0);
        MultiplyStageRedFrag(Relics.GetEffectValue(RelicKind.RED_RING, port) * 0.01f + 1);
        MultiplyStageRedFrag(Meditation.GetEffectValue(MediKind.RED_FRAG) * 0.01f + 1);
        if (wasAwakeThisHour) MultiplyStageRedFrag(1.2f);
    }
}
