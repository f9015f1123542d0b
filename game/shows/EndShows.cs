/*
 * Sets up two screens for viewing: the consent page, running its own question, and the time-is-up
 * story, which plays only after the records have been written.
 */
namespace VellowMere;

/// What is seen first and last.
static class EndShows
{
    public static void Consent()
    {
        var page = World.Current.Add(new ConsentPage());
        page.Start(page.Ask());
    }

    public const string TimeIsUpMoments = "0.3,1.2,3.5,5,7,10,14,18,22,26,28,30,33,36,40,44,48,52,56,60,64,68,72,76,80";

    /// The level is how many portraits have fallen.
    public static void TimeIsUp(ShowOptions o)
    {
        (Game.ProSv.PrevPort, Game.ProSv.Demise, Game.ProSv.PortNameLvl) = (o.Portrait, o.Level, [12, 30, 30]);
        // Level 2 gives [0, 1, 1]; at level 3 all three are 1, and the next line raises the chosen
        // portrait to 2.
        Game.ProSv.PortStat = o.Level == 3 ? [1, 1, 1] : [0, o.Level > 0 ? 1 : 0, o.Level > 1 ? 1 : 0];
        if (o.Level == 3) Game.ProSv.PortStat[(int)o.Portrait] = 2;
        (Game.MonSv.RedFrag, Game.MonSv.BlueFrag) = (1280, 1000);
        Game.RevealPortraitNames();
        StoryShow.Play(new TimeIsUp());
    }
}
