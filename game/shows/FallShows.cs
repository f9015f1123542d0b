/*
 * Writes the saved records that a fall or the ending expects, then hands a new story scene to
 * StoryShow, which plays it with the records as they are. The table pairs names with shows; Fall
 * covers a first, second or last fall, and End the state once all three are down.
 */
namespace VellowMere;

/// Portraits fall, and the run ends.
static class FallShows
{
    public const string EndingMoments = "3,9,12.3,13.3,15,19,24.5,29,33,35,44,46.5,50,58,60.7,61.4,63,67,69,74,79,86,91,96.5,100";
    public const string Moments = "14,16,18,20,21,23,25,27,30,32,35,38,40,42,45,48,50,53,55,58,60,63,66,70";

    /// At level 2 as the second of them, else as the first.
    public static readonly (string Name, Action<ShowOptions> Show)[] All =
    [
        ("fall lady", o => Fall(PortraitId.Chris, o.Level == 2 ? 2 : 1)),
        ("fall old", o => Fall(PortraitId.Old, o.Level == 2 ? 2 : 1)),
        ("fall knight", o => Fall(PortraitId.Knight, o.Level == 2 ? 2 : 1)),
        ("fall last", o => Fall(o.Portrait, 3)),
        ("ending", o => End(o.Portrait)),
    ];

    /// As the first of them, 1, the second or the last.
    static void Fall(PortraitId who, int place)
    {
        Game.ProSv.PortNameLvl = [31, 28, 28];
        // The others fall in enum order. For Old as second, only Chris is taken, so the levels go
        // from [31, 28, 28] to [33, 28, 28], and Old's own record below makes them [33, 30, 28].
        foreach (var fallen in Enum.GetValues<PortraitId>().Where(other => other != who).Take(place - 1))
            (Game.ProSv.PortNameLvl[(int)fallen], Game.ProSv.PortStat[(int)fallen]) = (fallen == PortraitId.Chris ? 33 : 30, 1);
        Game.ProSv.EndTime = Game.Tm.In(new(2, 12, 40, 31));
        // Counts only those that fell earlier, so it is 0 for a first fall and 2 for the last; the
        // portrait falling now is not included.
        Game.ProSv.Demise = place - 1;
        Game.ProSv.PortNameLvl[(int)who] = who == PortraitId.Chris ? 33 : 30;
        (Game.ProSv.PrevPort, Game.PortPrevCrack) = (who, true);
        Game.DueStory = new() { PrevPort = who, Level = Game.SavedLevel(who), Asked = true };     // the hall has no question
        StoryShow.Play(new Demise());
    }

    static void End(PortraitId who)
    {
        Game.ProSv.EndTime = Game.Tm.In(new(2, 12, 40, 31));
        (Game.ProSv.PortNameLvl, Game.ProSv.Demise, Game.ProSv.PortStat) = ([33, 30, 30], 3, [1, 1, 1]);
        (Game.ProSv.PortNameLvl[(int)who], Game.ProSv.PortStat[(int)who]) = (Game.Stages(who), 2);
        (Game.ProSv.PrevPort, Game.PortPrevCrack) = (who, true);
        StoryShow.Play(new Ending());
    }
}
