namespace VellowMere;

/// <summary>This part holds the values of one battle, such as health and turns.</summary>
public partial class Grid
{
    /// <summary>The portrait's health.</summary>
    public int PortHealth { get; set; }
    public int HeroHealth { get; set; }
    /// <summary>Number of turns until the portrait's next special attack.</summary>
    public int NextAttackNum { get; set; }
    /// <summary>Number of turns from one special attack to the next.</summary>
    public int NextAttackNumMax { get; private set; }
    /// <summary>The portrait's special attacks, with their weights in its random choice.</summary>
    public List<PortAtkCandi> PortSAtkCandi { get; private set; } = [];
    /// <summary>How many hits in one chain reaction stun the portrait.</summary>
    public int ComboEndurance { get; private set; }
    /// <summary>Seconds until the player's piece drops by itself; at random, one second more. 0 is no limit.</summary>
    public int TimeLimitSec { get; private set; }
    /// <summary>Health that a tapped purple jewel gives the hero.</summary>
    public int HeroBigHeal { get; private set; }
    /// <summary>Health that a small purple jewel in a chain reaction gives the hero.</summary>
    public int HeroSmallHeal { get; private set; }
    /// <summary>Health that a special attack on a big purple jewel gives the portrait.</summary>
    public int PortBigHeal { get; private set; }
    /// <summary>Health that a special attack on a small purple jewel, or any red one, gives the portrait.</summary>
    public int PortSmallHeal { get; private set; }

    /// <summary>Number of turns until the stunned portrait attacks again. 1 is its next turn.</summary>
    public int StunStay { get; set; }

    /// <summary>Calculates all values of a battle from the saved game. Must be called first.</summary>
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
        GrayMergeLevel = Balance.PortGaryBlkLvlManager(portrait, Stones.MergeSizes.Length);
        TimeLimitSec = Balance.TimeLimitManager(portrait);
        (HeroBigHeal, HeroSmallHeal) = (Balance.HeroBigHealAmountManager(), Balance.HeroSmallHealAmountManager());
        (PortBigHeal, PortSmallHeal) = (Balance.PortBigHealAmountManager(), Balance.PortSmallHealAmountManager());

        EnemyLifeGauge.Initiate(PortHealth);
        EnemyLifeGauge.InitiateStun(ComboEndurance);
        HeroLifeGauge.Initiate(HeroHealth);
    }

    /// <summary>Moves `percent` of the total weight in the random choice to the last attack.</summary>
    static List<PortAtkCandi> ShiftWeightToLastCandidate(List<PortAtkCandi> list, int percent)
    {
        var others = list.Sum(c => c.Weight) - list[^1].Weight;
        var shift = percent * 0.01f * (others + list[^1].Weight);
        return [.. list.Select((c, i) => c with { Weight = i == list.Count - 1 ? c.Weight + shift : c.Weight - shift * c.Weight / others })];
    }
}
