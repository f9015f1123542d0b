namespace VellowMere;

/// Whether the player would say in public that he likes the game. Asked in the first run only, and twice at the most.
public static class RatingQuestion
{
    static GameManager Game => GameManager.Current;

    /// The portrait has just been beaten so often, as the first or the second of them.
    public static bool IsDue =>
        Game.RecSv.RecordsStageComplete[0] == 0
        && Game.StageLevel(Game.ProSv.PrevPort) == Thresholds.StartLvlAskRate
        && Enum.GetValues<PortraitId>().Count(port => Game.StageLevel(port) >= Thresholds.StartLvlAskRate) < Game.PortraitNum;

    public static Steps Ask(Node scene)
    {
        yield return scene.Start(LightBox.Lightning());
        var box = scene.Add(new MsgBox(Texts.EnjoyingTheGamePlease, Texts.RateIt, Texts.NoThanks, escape: 1) { Veiled = true, Announced = true });
        yield return box.Ask();
        if (box.Choice == 0) Game.Device.OpenPage(Game.Settings.RatingPage);
        yield return box.Close();
    }
}
