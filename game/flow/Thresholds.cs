namespace VellowMere;

/// <summary>Levels at which something new appears. The total level is that of all three portraits.</summary>
public static class Thresholds
{
    /// <summary>Lady's level from which name plates are shown.</summary>
    public static int StartLvlName => 1;
    /// <summary>Lady's level from which lightning shows the next attack.</summary>
    public static int StartLvlLightning => 1;
    /// <summary>Lady's level from which portraits attack.</summary>
    public static int StartLvlPortNormalAtk => 1;
    /// <summary>Total level from which portraits use special attacks.</summary>
    public static int StartAllLvlPortSpAtk => 2;
    /// <summary>Lady's level from which the seven days are counted.</summary>
    public static int StartlvlTimer => 3;
    /// <summary>Total level that unlocks larger jewels.</summary>
    public static int StartAllLvlStones => Game.DemoMode ? 3 : 6;
    /// <summary>Total level that unlocks meditation.</summary>
    public static int StartAllLvlMedi => Game.DemoMode ? 6 : 8;
    /// <summary>Total level that unlocks the shop.</summary>
    public static int StartAllLvlShop => 9;
    /// <summary>Total level that unlocks relics.</summary>
    public static int StartAllLvlRelic => Game.DemoMode ? 4 : 10;
    /// <summary>Total level from which portraits awaken for an hour.</summary>
    public static int StartAllLvlTimeAwaken => Game.DemoMode ? 5 : 13;
    /// <summary>Total level from which the player can double the fragments of a victory.</summary>
    public static int StartLvlRedFragMulti => 7;
    /// <summary>Portrait's level at which players are asked for a rating. The lady's opening stages don't count.</summary>
    public static int StartLvlAskRate => 10;
    /// <summary>Level at which a portrait is beaten for good and falls from the wall. The lady's opening stages don't count.</summary>
    public static int StartLvlDemise => 30;
    /// <summary>Lady's level from which ore falls in her battles.</summary>
    public static int StartLvlChrisSplBlk => 13;
    /// <summary>Knight's level from which black blocks fall in his battles.</summary>
    public static int StartLvlKnightSplBlk => 5;

    // ---- from the second run on, the shop is open from the start, and so is whatever was used before

    public static bool AreLargerJewelsUnlocked => Game.TotalLevel >= StartAllLvlStones || Game.StoSv.JewelLvl > 0;
    public static bool IsMeditationUnlocked => Game.TotalLevel >= StartAllLvlMedi || Game.MedSv.MediSlotIndex > new LocalSaveMedi().MediSlotIndex;
    public static bool IsShopUnlocked => Game.TotalLevel >= StartAllLvlShop || Game.RecSv.RecordsStageComplete[1] != 0;
    public static bool AreRelicsUnlocked => Game.RelSv.StartInven;

    // ---- talks between the battles
    /// <summary>Total level for a talk about fragments.</summary>
    public static int EventRedfrag => 5;
    /// <summary>Total level for a talk about going mad.</summary>
    public static int EventScare => Game.DemoMode ? 10 : 15;
    /// <summary>Total level for a talk about the end of the seven days.</summary>
    public static int EventLose => Game.DemoMode ? 12 : 19;
    /// <summary>Total level for a talk about what the portraits are.</summary>
    public static int EventWhoYouAre => 23;
    /// <summary>Total level for a talk about the hero's past.</summary>
    public static int EventWhoIam => 27;
    /// <summary>Total level for a talk about guessing a name.</summary>
    public static int EventGuessName => 32;
    /// <summary>Total level for a talk about footsteps.</summary>
    public static int EventSomebodyHere => Game.DemoMode ? 8 : 45;
    /// <summary>Total level for a talk about a message.</summary>
    public static int EventScribble => Game.DemoMode ? 7 : 53;
    /// <summary>Total level for a talk about losing.</summary>
    public static int EventYouWillLose => 56;
    /// <summary>Total level for a talk about a coat.</summary>
    public static int EventCoat => 64;
    /// <summary>Total level for a talk about a man with a hat.</summary>
    public static int EventSoftHat => 73;
    /// <summary>Total level for a talk about a promise.</summary>
    public static int EventPromise => 87;
    /// <summary>Total level for a talk about the end of the fights.</summary>
    public static int EventWhenEnd => 95;
}
