namespace VellowMere;

/// <summary>Numbers of victories after which something new appears, over all portraits or a certain one.</summary>
public static class Thresholds
{
    /// <summary>Victories over the lady before name plates are shown.</summary>
    public static int StartLvlName => 1;
    /// <summary>Victories over the lady before lightning shows the next attack.</summary>
    public static int StartLvlLightning => 1;
    /// <summary>Victories over the lady before portraits attack.</summary>
    public static int StartLvlPortNormalAtk => 1;
    /// <summary>Victories before portraits use special attacks.</summary>
    public static int StartAllLvlPortSpAtk => 2;
    /// <summary>Victories over the lady before the seven days begin.</summary>
    public static int StartlvlTimer => 3;
    /// <summary>Victories that unlock larger jewels.</summary>
    public static int StartAllLvlStones => Game.DemoMode ? 3 : 6;
    /// <summary>Victories that unlock meditation.</summary>
    public static int StartAllLvlMedi => Game.DemoMode ? 6 : 8;
    /// <summary>Victories that unlock the shop.</summary>
    public static int StartAllLvlShop => 9;
    /// <summary>Victories that unlock relics.</summary>
    public static int StartAllLvlRelic => Game.DemoMode ? 4 : 10;
    /// <summary>Victories before portraits awaken (get stronger) for an hour.</summary>
    public static int StartAllLvlTimeAwaken => Game.DemoMode ? 5 : 13;
    /// <summary>Victories over all portraits before the player can double the fragments of a battle.</summary>
    public static int StartLvlRedFragMulti => 7;
    /// <summary>Victories over a portrait before players are asked to rate the game, not counting the lady's first three.</summary>
    public static int StartLvlAskRate => 10;
    /// <summary>Victories over a portrait before it falls for good, not counting the lady's first three.</summary>
    public static int StartLvlDemise => 30;
    /// <summary>Victories over the lady before ore falls in her battles: blocks that turn red or gray later.</summary>
    public static int StartLvlChrisSplBlk => 13;
    /// <summary>Victories over the knight before black blocks fall in his battles.</summary>
    public static int StartLvlKnightSplBlk => 5;

    // ---- from the second run on, the shop and all that was used before are unlocked at once

    public static bool AreLargerJewelsUnlocked => Game.TotalLevel >= StartAllLvlStones || Game.StoSv.JewelLvl > 0;
    public static bool IsMeditationUnlocked => Game.TotalLevel >= StartAllLvlMedi || Game.MedSv.MediSlotIndex > new LocalSaveMedi().MediSlotIndex;
    public static bool IsShopUnlocked => Game.TotalLevel >= StartAllLvlShop || Game.RecSv.RecordsStageComplete[1] != 0;
    public static bool AreRelicsUnlocked => Game.RelSv.StartInven;

    // ---- talks between the battles
    /// <summary>Victories before a talk about fragments.</summary>
    public static int EventRedfrag => 5;
    /// <summary>Victories before a talk about going mad.</summary>
    public static int EventScare => Game.DemoMode ? 10 : 15;
    /// <summary>Victories before a talk about the end of the seven days.</summary>
    public static int EventLose => Game.DemoMode ? 12 : 19;
    /// <summary>Victories before a talk about what the portraits are.</summary>
    public static int EventWhoYouAre => 23;
    /// <summary>Victories before a talk about the hero's past.</summary>
    public static int EventWhoIam => 27;
    /// <summary>Victories before a talk about guessing a name.</summary>
    public static int EventGuessName => 32;
    /// <summary>Victories before a talk about footsteps.</summary>
    public static int EventSomebodyHere => Game.DemoMode ? 8 : 45;
    /// <summary>Victories before a talk about a message.</summary>
    public static int EventScribble => Game.DemoMode ? 7 : 53;
    /// <summary>Victories before a talk about losing.</summary>
    public static int EventYouWillLose => 56;
    /// <summary>Victories before a talk about a coat.</summary>
    public static int EventCoat => 64;
    /// <summary>Victories before a talk about a man with a hat.</summary>
    public static int EventSoftHat => 73;
    /// <summary>Victories before a talk about a promise.</summary>
    public static int EventPromise => 87;
    /// <summary>Victories before a talk about the end of the fights.</summary>
    public static int EventWhenEnd => 95;
}
