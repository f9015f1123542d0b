namespace VellowMere;

/// From which level on things appear. "Lvl" is the lady's level or that of the portrait named, "AllLvl" and the events the levels of all three together.
public partial class GameManager
{
    public int StartLvlName => 1;
    public int StartLvlRedFrag => 0;
    public int StartLvlLightning => 1;
    public int StartLvlPortNormalAtk => 1;
    public int StartAllLvlPortSpAtk => 2;
    public int StartlvlTimer => 3;
    public int StartAllLvlStones => DemoMode ? 3 : 6;
    public int StartAllLvlMedi => DemoMode ? 6 : 8;
    public int StartAllLvlShop => 9;
    public int StartAllLvlRelic => DemoMode ? 4 : 10;
    public int StartAllLvlTimeAwaken => DemoMode ? 5 : 13;
    /// Of all three together, in spite of its name.
    public int StartLvlRedFragMulti => 7;
    public int StartLvlAskRate => 10;
    public int StartLvlChrisSplBlk => 13;
    public int StartLvlOldSplBlk => 0;
    public int StartLvlKnightSplBlk => 5;

    // Each of these plays when the levels together are exactly this.
    public int EventRedfrag => 5;
    public int EventScare => DemoMode ? 10 : 15;
    public int EventLose => DemoMode ? 12 : 19;
    public int EventWhoYouAre => 23;
    public int EventWhoIam => 27;
    public int EventGuessName => 32;
    public int EventSomebodyHere => DemoMode ? 8 : 45;
    public int EventScribble => DemoMode ? 7 : 53;
    public int EventYouWillLose => 56;
    public int EventCoat => 64;
    public int EventSoftHat => 73;
    public int EventPromise => 87;
    public int EventWhenEnd => 95;
}
