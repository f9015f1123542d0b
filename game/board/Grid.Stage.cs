namespace VellowMere;

/// <summary>The values of one battle.</summary>
public partial class Grid
{
    public int PortHealth { get; set; }
    public int HeroHealth { get; set; }
    /// <summary>Turns until the portrait's special attack.</summary>
    public int NextAttackNum { get; set; }
    public int NextAttackNumMax { get; private set; }
    public List<PortAtkCandi> PortSAtkCandi { get; private set; } = [];
    /// <summary>Hits of one chain that stun the portrait.</summary>
    public int ComboEndurance { get; private set; }
    /// <summary>Seconds before the piece drops by force; 0 is no limit.</summary>
    public int TimeLimitSec { get; private set; }
    public int HeroBigHeal { get; private set; }
    public int HeroSmallHeal { get; private set; }
    public int PortBigHeal { get; private set; }
    public int PortSmallHeal { get; private set; }

    /// <summary>Of the portrait's turns, those that it still sleeps through.</summary>
    public int StunStay { get; set; }

    /// <summary>First thing of a stage: reads every value from the records, with the meditations that are due by now.</summary>
    public void SetUpStage()
    {
        Meditation.CheckIfMediTimerIsOver();
        var portrait = Game.ProSv.SelectedPort;
        var level = Game.GetLevelAfterOpening(portrait);
        Game.TimeAwaken = Game.TimeAwakenPortrait == portrait && Game.ProSv.PortStat[(int)portrait] != PortraitState.Fallen;

        PortHealth = Balance.PortHealthManager(portrait, level, Game.TimeAwaken);
        HeroHealth = Balance.HeroHealthManager(portrait);
        NextAttackNum = NextAttackNumMax = Balance.PortSpecialAtkNumManager(portrait, level);
        PortSAtkCandi = Balance.PortSAtkManager(portrait, level);
        if (Relic.IsEquipped(RelicKind.LUCKY_COIN) && portrait != PortraitId.Old)
            PortSAtkCandi = ShiftWeightToLastCandidate(PortSAtkCandi, Relic.EffectValue);
        ComboEndurance = Balance.ComboEnduranceManager(portrait, level);
        GrayMergeLevel = Balance.PortGaryBlkLvlManager(portrait, MergeSizes.Length);
        TimeLimitSec = Balance.TimeLimitManager(portrait);
        (HeroBigHeal, HeroSmallHeal) = (Balance.HeroBigHealAmountManager(), Balance.HeroSmallHealAmountManager());
        (PortBigHeal, PortSmallHeal) = (Balance.PortBigHealAmountManager(), Balance.PortSmallHealAmountManager());

        EnemyLifeGauge.Initiate(PortHealth);
        EnemyLifeGauge.InitiateStun(ComboEndurance);
        HeroLifeGauge.Initiate(HeroHealth);
    }

    /// <summary>The last candidate, to do nothing, gets so many per cent of the whole; the others keep their proportions.</summary>
    static List<PortAtkCandi> ShiftWeightToLastCandidate(List<PortAtkCandi> list, int percent)
    {
        var others = list.Sum(c => c.Weight) - list[^1].Weight;
        var shift = percent * 0.01f * (others + list[^1].Weight);
        return [.. list.Select((c, i) => c with { Weight = i == list.Count - 1 ? c.Weight + shift : c.Weight - shift * c.Weight / others })];
    }
}
