namespace VellowMere;

/// <summary>How strong everyone is. All in single precision and rounded where it says so, halves to the even neighbour: the numbers were tuned that way.
/// "level" is the stage level; previousLevel asks how it was before the last win, and withRelic: false how it is without the one at hand.</summary>
public static partial class Balance
{
    public static int RoundToInt(float x) => (int)MathF.Round(x);
    /// <summary>More or less by so many per cent, rounded.</summary>
    static int Percent(int baseValue, int more) => RoundToInt((more * 0.01f + 1) * baseValue);
    static int PercentLess(int baseValue, int percent) => RoundToInt((percent * -0.01f + 1) * baseValue);

    public static int PortHealthManager(PortraitId port, int level, bool awakened, bool previousLevel = false, bool withRelic = true)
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
        if (withRelic) h = PercentLess(h, Relics.GetEffectValue(RelicKind.BROKEN_DAGGER, port));
        if (Game.RecSv.Round >= 2) h = RoundToInt(MathF.Pow(1.5f, Game.RecSv.Round - 1) * h);
        if (awakened) h = RoundToInt(h * 1.6f);
        return Math.Max(h, 1);
    }

    public static int HeroHealthManager(PortraitId port)
    {
        if (Game.DemoMode && Game.GetLevel(PortraitId.Chris) > 2) return 1000;
        return Percent(900 + Meditation.GetEffectValue(MediKind.HERO_HEALTH), Relics.GetEffectValue(RelicKind.DUSTY_DIARY, port));
    }

    /// <summary>The portrait's turns from one special attack to the next.</summary>
    public static int PortSpecialAtkNumManager(PortraitId port, int level, bool previousLevel = false, bool withRelic = true) =>
        (level - (previousLevel ? 1 : 0) < 15 ? 6 : 5) + (withRelic ? Relics.GetEffectValue(RelicKind.DEVIL_STATUE, port) : 0);

    /// <summary>Hits of one chain that stun a portrait, before a relic lowers it.</summary>
    public static int OriginalEndurance(int level, bool previousLevel = false) =>
        (level - (previousLevel ? 1 : 0)) switch { < 15 => 16, <= 30 => 18, < 45 => 20, _ => 22 };

    public static int ComboEnduranceManager(PortraitId port, int level, bool previousLevel = false) =>
        Math.Max(PercentLess(OriginalEndurance(level, previousLevel), Relics.GetEffectValue(RelicKind.GAUNTLET, port)), 2);

    /// <summary>Turns that a stunned portrait misses.</summary>
    public static int StunStayManager() => 5;

    /// <summary>How large gray stones merge, 0 to the bound.</summary>
    public static int PortGaryBlkLvlManager(PortraitId port, int maxLevel, bool previousLevel = false)
    {
        var x = Game.GetLevel(port) - (port == PortraitId.Chris ? 6 : 3) - (previousLevel ? 1 : 0) + (Game.DemoMode ? 9 : 0);
        return x < -2 ? 0 : Math.Min(x / 3, maxLevel);
    }

    /// <summary>For who has lost four stages more than won, up to who has won three more.</summary>
    static readonly float[] secondsBetweenTicks = [2.5f, 2.3f, 2.1f, 1.9f, 1.7f, 1.5f, 1.3f, 1.2f];

    /// <summary>Seconds between attacks of big gray stones; who loses often gets more of them.</summary>
    public static float GetBigGrayBlkAtkIntervalManager() => secondsBetweenTicks[Math.Clamp(Game.DifSv.WLHistory, -4, 3) + 4] / (Game.TimeAwaken ? 2 : 1);

    /// <summary>Seconds that a piece may be held; 0 for ever.</summary>
    public static int TimeLimitManager(PortraitId port) =>
        port != PortraitId.Knight ? 0 : (Game.GetLevel(port) - 3) switch { < 10 => 0, < 15 => 8, < 30 => 7, _ => 6 };

    public static int HeroBigHealAmountManager() => Percent(100, Meditation.GetEffectValue(MediKind.PURPLE_STONE));
    public static int HeroSmallHealAmountManager() => Percent(5, Meditation.GetEffectValue(MediKind.PURPLE_STONE));
    public static int PortBigHealAmountManager() => PercentLess(50, Meditation.GetEffectValue(MediKind.PORT_HEAL));
    public static int PortSmallHealAmountManager() => PercentLess(10, Meditation.GetEffectValue(MediKind.PORT_HEAL));
    /// <summary>Health that a revive adds.</summary>
    public static int MinAddHealthManager() => Meditation.GetEffectValue(MediKind.REVIVAL);
    /// <summary>In the lady's later stages, raw stones fall too.</summary>
    public static bool HasOre => Game.ProSv.SelectedPort == PortraitId.Chris && Game.GetLevel(PortraitId.Chris) >= Thresholds.StartLvlChrisSplBlk;

    // ---- fragments

    static void MultiplyStageRedFrag(float factor)
    {
        Game.CorRedfragMulti *= factor;
        Game.StageRedFrag = RoundToInt(Game.StageRedFrag * factor);
    }

    public static void ApplyStageRedFragModifiers(SceneEntryMode mode, PortraitId port, bool awakened)
    {
        Game.CorRedfragMulti = 1;
        if (mode == SceneEntryMode.Retry) MultiplyStageRedFrag(0.5f);
        if (mode == SceneEntryMode.Surrender) MultiplyStageRedFrag(0);
        MultiplyStageRedFrag(Relics.GetEffectValue(RelicKind.RED_RING, port) * 0.01f + 1);
        MultiplyStageRedFrag(Meditation.GetEffectValue(MediKind.RED_FRAG) * 0.01f + 1);
        if (awakened) MultiplyStageRedFrag(1.2f);
    }
}
