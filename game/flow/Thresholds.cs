namespace VellowMere;

/// <summary>From which level on things appear. "Lvl" is the lady's level or that of the portrait named, "AllLvl" and the events the levels of all three together.</summary>
public static class Thresholds
{
    public static int StartLvlName => 1;
    public static int StartLvlLightning => 1;
    public static int StartLvlPortNormalAtk => 1;
    public static int StartAllLvlPortSpAtk => 2;
    public static int StartlvlTimer => 3;
    public static int StartAllLvlStones => Game.DemoMode ? 3 : 6;
    public static int StartAllLvlMedi => Game.DemoMode ? 6 : 8;
    public static int StartAllLvlShop => 9;
    public static int StartAllLvlRelic => Game.DemoMode ? 4 : 10;
    public static int StartAllLvlTimeAwaken => Game.DemoMode ? 5 : 13;
    /// <summary>Of all three together, in spite of its name.</summary>
    public static int StartLvlRedFragMulti => 7;
    public static int StartLvlAskRate => 10;
    /// <summary>Of stages without the lady's first three: the whole name is known, and the portrait falls.</summary>
    public static int StartLvlDemise => 30;
    public static int StartLvlChrisSplBlk => 13;
    public static int StartLvlKnightSplBlk => 5;

    // ---- whose door stands open in the corridor: once there, a screen stays for the runs to come

    public static bool AreStonesUnlocked => Game.TotalLevel >= StartAllLvlStones || Game.StoSv.JewelLvl > 0;
    public static bool IsMeditationUnlocked => Game.TotalLevel >= StartAllLvlMedi || Game.MedSv.MediSlotIndex > new LocalSaveMedi().MediSlotIndex;
    public static bool IsShopUnlocked => Game.TotalLevel >= StartAllLvlShop || Game.RecSv.RecordsStageComplete[1] != 0;
    public static bool AreRelicsUnlocked => Game.RelSv.StartInven;

    // ---- each of these plays when the levels together are exactly this
    public static int EventRedfrag => 5;
    public static int EventScare => Game.DemoMode ? 10 : 15;
    public static int EventLose => Game.DemoMode ? 12 : 19;
    public static int EventWhoYouAre => 23;
    public static int EventWhoIam => 27;
    public static int EventGuessName => 32;
    public static int EventSomebodyHere => Game.DemoMode ? 8 : 45;
    public static int EventScribble => Game.DemoMode ? 7 : 53;
    public static int EventYouWillLose => 56;
    public static int EventCoat => 64;
    public static int EventSoftHat => 73;
    public static int EventPromise => 87;
    public static int EventWhenEnd => 95;
}
