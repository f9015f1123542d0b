namespace VellowMere;

/// Five stars on a string, over a letter's rim. They light up one after the other.
public class LetterStars : Node
{
    const float Dot = 12.1f / 560;

    protected override void Created()
    {
        Add(new Sprite("letter-stars", 560 * Dot, 160 * Dot));
        var dark = new[] { (-220, 18, 13), (-112, -12, 6), (0, -23, 0), (112, -12, -6), (220, 18, -13) }
            .Select(at => Add(new Sprite("letter-star-off", 108 * Dot, 108 * Dot) { Place = new(at.Item1 * Dot, at.Item2 * Dot, 0), Turn = at.Item3 })).ToList();
        Start(LightUp(dark));
    }

    Steps LightUp(List<Sprite> dark)
    {
        yield return Seconds(0.6);
        foreach (var star in dark)
        {
            star.Destroy();
            yield return Seconds(0.1);
        }
    }
}

/// Whether the player would say in public that he likes the game. Asked in the first run only, and twice at the most.
public static class RatingQuestion
{
    /// The portrait has just been beaten so often, as the first or the second of them.
    public static bool IsDue =>
        Game.RecSv.RecordsStageComplete[0] == 0
        && Game.StageLevel(Game.ProSv.PrevPort) == Thresholds.StartLvlAskRate
        && Enum.GetValues<PortraitId>().Count(port => Game.StageLevel(port) >= Thresholds.StartLvlAskRate) < Game.PortraitNum;

    /// As long as there is no page on which he could say it, he can tell a friend.
    public static Steps Ask(Node scene)
    {
        var page = Game.Settings.RatingPage;
        var (question, yes) = page != "" ? (Texts.EnjoyingTheGamePlease, Texts.RateIt) : (Texts.EnjoyingTheGameTell, Texts.CopyALine);
        yield return scene.Start(FlashLight.Strike());
        var box = scene.Add(new MsgBox(question, yes, Texts.NoThanks, escape: 1) { Veiled = true, Announced = true });
        box.Paper.Picture = "box-unsealed";
        box.Paper.Add(new LetterStars { Y = 3.1f });
        yield return box.Ask();
        if (box.Choice == 0 && page != "") Game.Device.OpenPage(page);
        else if (box.Choice == 0)
        {
            Game.Device.CopyText(Texts.LookWhatIPlay);
            box.Text = Texts.Copied;
            yield return Seconds(1.5);
        }
        yield return box.Close();
    }
}
