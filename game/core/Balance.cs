namespace VellowMere;

/// How strong everyone is. All in single precision and rounded where it says so, halves to the even neighbour: the numbers were tuned that way.
/// "level" is the stage level; previousLevel asks how it was before the last win.
public partial class GameManager
{
    static int Nearest(float x) => (int)MathF.Round(x);
    /// More or less by so many per cent, rounded.
    static int Percent(int baseValue, int more) => Nearest((more * 0.01f + 1) * baseValue);
    static int PercentLess(int baseValue, int less) => Nearest((less * -0.01f + 1) * baseValue);

    /// What a meditation is worth at its level.
    public int Medi(MediKind kind, PortraitId port = 0) => MediData[(int)kind].EffectValues[(int)port];
    /// What a relic is worth against a portrait; 0 if it is not the one in use.
    public int RelicValue(RelicKind kind, PortraitId port) => RelicForNxtPuz.Kind == kind ? RelicForNxtPuz.EffectValues[(int)port] : 0;

    public int PortHealthManager(PortraitId port, int level, bool awakened, bool previousLevel = false)
    {
        if (PortraitHealthOne) return 1;
        var before = previousLevel ? 1 : 0;
        if (port == PortraitId.Chris)
            switch (SavedLevel(port) - before)
            {
                case < 1: return 100;
                case 1: return 350;
                case 2: return 450;
            }
        var h = 550 + 33 * (Math.Clamp(level, 0, 60) - before);
        h = PercentLess(h, RelicValue(RelicKind.BROKEN_DAGGER, port));
        if (RecSv.Round >= 2) h = Nearest(MathF.Pow(1.5f, RecSv.Round - 1) * h);
        if (awakened) h = Nearest(h * 1.6f);
        return Math.Max(h, 1);
    }

    public int HeroHealthManager(PortraitId port)
    {
        if (DemoMode && SavedLevel(PortraitId.Chris) > 2) return 1000;
        return Percent(900 + Medi(MediKind.HERO_HEALTH, port), RelicValue(RelicKind.DUSTY_DIARY, port));
    }

    /// The portrait's turns from one special attack to the next.
    public int PortSpecialAtkNumManager(PortraitId port, int level, bool previousLevel = false) =>
        (level - (previousLevel ? 1 : 0) < 15 ? 6 : 5) + RelicValue(RelicKind.DEVIL_STATUE, port);

    /// Turns that gates, blindness, a spin lock or chains last.
    public int PortSpecialAtkStayManager(PortraitSkill restriction) => restriction == PortraitSkill.Gate ? 3 : 4;

    /// The strength of the combo before a relic weakens it; set by each call of ComboEnduranceManager.
    public int OriginalEndurance { get; private set; }

    public int ComboEnduranceManager(PortraitId port, int level, bool previousLevel = false)
    {
        OriginalEndurance = (level - (previousLevel ? 1 : 0)) switch { < 15 => 16, <= 30 => 18, < 45 => 20, _ => 22 };
        return Math.Max(PercentLess(OriginalEndurance, RelicValue(RelicKind.GAUNTLET, port)), 2);
    }

    /// Turns that a stunned portrait misses.
    public int StunStayManager() => 5;

    /// How large gray stones merge, 0 to the bound.
    public int PortGaryBlkLvlManager(PortraitId port, int bound, bool previousLevel = false)
    {
        var x = SavedLevel(port) - (port == PortraitId.Chris ? 6 : 3) - (previousLevel ? 1 : 0) + (DemoMode ? 9 : 0);
        return x < -2 ? 0 : Math.Min(x / 3, bound);
    }

    /// For who has lost four stages more than won, up to who has won three more.
    static readonly float[] bigGrayIntervals = [2.5f, 2.3f, 2.1f, 1.9f, 1.7f, 1.5f, 1.3f, 1.2f];

    /// Seconds between attacks of big gray stones; who loses often gets more of them.
    public float GetBigGrayBlkAtkIntervalManager() => bigGrayIntervals[Math.Clamp(DifSv.WLHistory, -4, 3) + 4] / (TimeAwaken ? 2 : 1);

    /// Seconds that a piece may be held; 0 for ever.
    public int TimeLimitManager(PortraitId port) =>
        port != PortraitId.Knight ? 0 : (SavedLevel(port) - 3) switch { < 10 => 0, < 15 => 8, < 30 => 7, _ => 6 };

    public int HeroBigHealAmountManager() => Percent(100, Medi(MediKind.PURPLE_STONE));
    public int HeroSmallHealAmountManager() => Percent(5, Medi(MediKind.PURPLE_STONE));
    public int PortBigHealAmountManager() => PercentLess(50, Medi(MediKind.PORT_HEAL));
    public int PortSmallHealAmountManager() => PercentLess(10, Medi(MediKind.PORT_HEAL));
    /// Health that a revive adds.
    public int MinAddHealthManager() => Medi(MediKind.REVIVAL);
    /// Red fragments of the shop's free offer.
    public int MinAddRedFragInShopManager() => 40;
    /// The next red stone costs this times its number.
    public int GetStoneUpgradeCost() => 400;

    // ---- fragments

    /// Red fragments earned in the current stage.
    public int StageRedFrag { get; set; }
    /// All that they were multiplied by.
    public float CorRedfragMulti { get; set; } = 1;

    public void MultiplyStageRedFrag(float factor)
    {
        CorRedfragMulti *= factor;
        StageRedFrag = Nearest(StageRedFrag * factor);
    }

    public void ApplyStageRedFragModifiers(SceneEntryMode mode, PortraitId port, bool awakened)
    {
        CorRedfragMulti = 1;
        if (mode == SceneEntryMode.Retry) MultiplyStageRedFrag(0.5f);
        if (mode == SceneEntryMode.Surrender) MultiplyStageRedFrag(0);
        MultiplyStageRedFrag(RelicValue(RelicKind.RED_RING, port) * 0.01f + 1);
        MultiplyStageRedFrag(Medi(MediKind.RED_FRAG, port) * 0.01f + 1);
        if (awakened) MultiplyStageRedFrag(1.2f);
    }

    /// What the last run's progress is worth.
    public int GetBlueFragmentsProgressRewards() => (int)(RecSv.RecordsStageComplete[1] * 1000);
}
