namespace VellowMere;

/// The clock over a dark hall, on a late day of the run: two abilities are being upgraded, one cannot get better.
static class MeditationShow
{
    public static void Open(ShowOptions o)
    {
        var now = Game.Tm.GetCurrentTime();
        Game.ProSv.EndTime = now.AddDays(2.5);
        Game.MedSv = new()
        {
            MediLvl = [4, 1, 2, 4, 2, 1, 2, 0, 0, 0, 0, 0], MediSlotIndex = 8, MediUpTimeNum = [1, 4, -1],
            MediUpTime = [now.AddMinutes(65), now.AddMinutes(12), default],
        };
        var button = BagShows.Hall(o, relics: 0).Add(FeatureButton.Meditation());
        button.Appear();
        button.Press();
    }
}
