namespace VellowMere;

/// <summary>What a meditation costs, how long it takes, and how many there are at a time.</summary>
public static partial class Meditations
{
    /// <summary>These two are better at once.</summary>
    public static bool IsInstant(MediKind kind) => kind is MediKind.MEDI_UPGRADE or MediKind.RELIC_UPGRADE;

    /// <summary>Of the next level.</summary>
    public static int GetUpgradeCost(MediInfo info) => Math.Max(1, (int)(FullPrice(info.BaseCost, info.CostGrowth, info.Level) * (1 + Medi(MediKind.MEDI_UPGRADE) * -0.01f)));

    static float FullPrice(int baseCost, float growth, int level) => MathF.Pow(growth, level) * baseCost;

    /// <summary>Minutes that an upgrade of this price takes.</summary>
    public static int GetMediUpgradeTargetTime(int price) => Math.Max(4 * Balance.Nearest(price / 100f), 1);

    /// <summary>To have it at once: about a tenth of the price, and less as time goes by.</summary>
    public static int GetSpeedUpCost(int price, int timer)
    {
        var left = Math.Max(0, TimeLeft(timer).TotalMinutes);
        return (int)(left * (price * 0.1f) / GetMediUpgradeTargetTime(price)) + 1;
    }

    // ---- three timers, which run on while the game is closed

    public static TimeSpan TimeLeft(int timer)
    {
        var (left, longest) = (Game.Tm.Until(Game.MedSv.MediUpTime[timer]), LongestTime(Game.MedSv.MediUpTimeNum[timer]));
        if (left <= longest) return left;
        Game.MedSv.MediUpTime[timer] = Game.Tm.In(longest);     // the clock has been set back; nobody waits for years
        Game.SaveLocalGameData(SaveSection.MEDI);               // or he would begin to wait anew with each start
        return longest;
    }

    static TimeSpan LongestTime(int kind)
    {
        if (kind < 0) return TimeSpan.MaxValue;
        var t = mediTable[(MediKind)kind];
        return TimeSpan.FromMinutes(GetMediUpgradeTargetTime((int)FullPrice(t.BaseCost, t.Growth, Game.MedSv.MediLvl[kind])));
    }

    /// <summary>A newer game's file, or a changed one, may name what cannot be running, or one kind twice.</summary>
    public static void FreeWrongTimers()
    {
        var timers = Game.MedSv.MediUpTimeNum;
        for (var i = 0; i < timers.Count; i++)
            if (timers[i] < 0 || timers[i] >= Math.Min(Kinds, Game.MedSv.MediSlotIndex) || IsInstant((MediKind)timers[i]) || timers.IndexOf(timers[i]) < i) timers[i] = -1;
    }

    /// <summary>-1: all are taken.</summary>
    public static int FindFreeTimer() => Game.MedSv.MediUpTimeNum.IndexOf(-1);
    /// <summary>-1: it is not being upgraded.</summary>
    public static int FindTimerOfKind(MediKind kind) => Game.MedSv.MediUpTimeNum.IndexOf((int)kind);

    public static void StartTimer(int timer, MediKind kind, int price)
    {
        Game.MedSv.MediUpTimeNum[timer] = (int)kind;
        Game.MedSv.MediUpTime[timer] = Game.Tm.In(TimeSpan.FromMinutes(GetMediUpgradeTargetTime(price)));
        Game.SaveLocalGameData(SaveSection.MEDI);
    }

    /// <summary>One level more. The timer that it took is free again; -1: it took none.</summary>
    public static void UpgradeMedi(int kind, int timer)
    {
        if (timer >= 0) Game.MedSv.MediUpTimeNum[timer] = -1;
        Game.MedSv.MediLvl[kind]++;
        Game.SaveLocalGameData(SaveSection.MEDI);
    }

    public static void CheckIfMediTimerIsOver()
    {
        for (var timer = 0; timer < Game.MedSv.MediUpTimeNum.Count; timer++)
            if (Game.MedSv.MediUpTimeNum[timer] is var kind and not -1 && TimeLeft(timer) <= TimeSpan.Zero) UpgradeMedi(kind, timer);
    }

    /// <summary>Two more kinds for every day of the run that has passed. What was open once stays open.</summary>
    public static void UpdateSlotCount()
    {
        var aDay = (int)MathF.Ceiling((Kinds - 2) / 5f);
        var open = Math.Min(Kinds, (6 - TimeLimit.Left.Days) * aDay + 2);
        if (!TimeLimit.Counts || open <= Game.MedSv.MediSlotIndex) return;
        Game.MedSv.MediSlotIndex = open;
        Game.SaveLocalGameData(SaveSection.MEDI);
    }
}
