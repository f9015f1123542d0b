namespace VellowMere;

/// <summary>This part has the prices and timers of the abilities' upgrades.</summary>
public static partial class Meditation
{
    /// <summary>Whether upgrades of this ability need no time.</summary>
    public static bool IsInstant(MediKind kind) => kind is MediKind.MEDI_UPGRADE or MediKind.RELIC_UPGRADE;

    /// <summary>Returns the price of the next level in fragments.</summary>
    public static int GetUpgradeCost(MediInfo info)
    {
        var price = GetUndiscountedPrice(info.BaseCost, info.CostGrowth, info.Level);
        var factor = 1 + GetEffectValue(MediKind.MEDI_UPGRADE) * -0.01f;
        return Math.Max(1, (int)(price * factor));
    }

    static float GetUndiscountedPrice(int baseCost, float costGrowth, int level) => MathF.Pow(costGrowth, level) * baseCost;

    /// <summary>Returns how many minutes an upgrade of this price takes.</summary>
    public static int GetMediUpgradeTargetTime(int price) => Math.Max(4 * Balance.RoundToInt(price / 100f), 1);

    /// <summary>Returns the price of finishing a running upgrade at once, which falls with the time left.</summary>
    public static int GetSpeedUpCost(int upgradePrice, int timerIndex)
    {
        var left = Math.Max(0, GetTimeLeft(timerIndex).TotalMinutes);
        return (int)(left * (upgradePrice * 0.1f) / GetMediUpgradeTargetTime(upgradePrice)) + 1;
    }

    // ---- timers, which also run while the game is closed

    /// <summary>Returns the time until a timer ends; negative: it has ended.</summary>
    public static TimeSpan GetTimeLeft(int timerIndex)
    {
        var left = Game.Tm.GetTimeUntil(Game.MedSv.MediUpTime[timerIndex]);
        var longest = GetLongestUpgradeTime(Game.MedSv.MediUpTimeNum[timerIndex]);
        if (left <= longest) return left;
        Game.MedSv.MediUpTime[timerIndex] = Game.Tm.GetTimeAfter(longest);  // the clock was set back: nobody should wait for years
        Game.SaveLocalGameData(SaveSection.MEDI);               // otherwise each start of the game would begin the wait again
        return longest;
    }

    /// <summary>Returns how long an upgrade takes at most: without a discount on its price.</summary>
    static TimeSpan GetLongestUpgradeTime(int kind)
    {
        if (kind < 0) return TimeSpan.MaxValue;
        var definition = definitions[(MediKind)kind];
        var price = GetUndiscountedPrice(definition.BaseCost, definition.CostGrowth, Game.MedSv.MediLvl[kind]);
        return TimeSpan.FromMinutes(GetMediUpgradeTargetTime((int)price));
    }

    /// <summary>Frees upgrade timers with invalid values, as a newer version may have saved them.</summary>
    public static void FreeInvalidTimers()
    {
        var timers = Game.MedSv.MediUpTimeNum;
        for (var i = 0; i < timers.Count; i++)
        {
            var kind = timers[i];
            var isValid = kind >= 0 && kind < Math.Min(KindCount, Game.MedSv.MediSlotIndex) && !IsInstant((MediKind)kind);
            if (!isValid || timers.IndexOf(kind) < i) timers[i] = -1;
        }
    }

    /// <summary>Returns the index of a free timer; -1: none.</summary>
    public static int FindFreeTimer() => Game.MedSv.MediUpTimeNum.IndexOf(-1);
    /// <summary>Returns the index of the timer that upgrades this ability; -1: none.</summary>
    public static int FindTimerOfKind(MediKind kind) => Game.MedSv.MediUpTimeNum.IndexOf((int)kind);

    /// <summary>Starts an upgrade. The higher its price, the longer it takes.</summary>
    public static void StartUpgradeTimer(int timerIndex, MediKind kind, int price)
    {
        Game.MedSv.MediUpTimeNum[timerIndex] = (int)kind;
        Game.MedSv.MediUpTime[timerIndex] = Game.Tm.GetTimeAfter(TimeSpan.FromMinutes(GetMediUpgradeTargetTime(price)));
        Game.SaveLocalGameData(SaveSection.MEDI);
    }

    /// <summary>Raises an ability by one level and frees the timer of the upgrade (-1: none).</summary>
    public static void UpgradeMedi(int kind, int timerIndex)
    {
        if (timerIndex >= 0) Game.MedSv.MediUpTimeNum[timerIndex] = -1;
        Game.MedSv.MediLvl[kind]++;
        Game.SaveLocalGameData(SaveSection.MEDI);
    }

    /// <summary>Finishes all upgrades whose time is over.</summary>
    public static void CheckIfMediTimerIsOver()
    {
        for (var timer = 0; timer < Game.MedSv.MediUpTimeNum.Count; timer++)
            if (Game.MedSv.MediUpTimeNum[timer] is var kind and not -1 && GetTimeLeft(timer) <= TimeSpan.Zero) UpgradeMedi(kind, timer);
    }

    /// <summary>Unlocks two more abilities for each day of the run that has passed.</summary>
    public static void UpdateSlotCount()
    {
        var aDay = (int)MathF.Ceiling((KindCount - 2) / 5f);
        var open = Math.Min(KindCount, (6 - RunClock.Remaining.Days) * aDay + 2);
        if (!RunClock.HasStarted || open <= Game.MedSv.MediSlotIndex) return;
        Game.MedSv.MediSlotIndex = open;
        Game.SaveLocalGameData(SaveSection.MEDI);
    }
}
