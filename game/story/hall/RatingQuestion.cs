namespace VellowMere;

/// <summary>Whether the player would say in public that he likes the game. Asked in the first run only, and twice at the most.</summary>
public static class RatingQuestion
{
    /// <summary>The portrait has just been beaten so often, as the first or the second of them.</summary>
    public static bool ShouldAskRating =>
        Game.RecSv.RecordsStageComplete[0] == 0
        && Game.GetLevelAfterOpening(Game.ProSv.PrevPort) == Thresholds.StartLvlAskRate
        && Enum.GetValues<PortraitId>().Count(port => Game.GetLevelAfterOpening(port) >= Thresholds.StartLvlAskRate) < Game.PortraitNum;

    /// <summary>As long as there is no page on which he could say it, he can tell a friend.</summary>
    public static Steps AskRating(Node scene)
    {
        var page = Game.Settings.RatingPage;
        var (question, yes) = page != "" ? (Texts.EnjoyingTheGamePlease, Texts.RateIt) : (Texts.EnjoyingTheGameTell, Texts.CopyALine);
        yield return scene.Start(LightBox.StartLight());
        var box = scene.Add(new MsgBox(question, yes, Texts.NoThanks, escape: 1) { ShowsBackdrop = true, PlaysOpenSound = true });
        box.Paper.Picture = "box-unsealed";
        box.Paper.Add(new LetterStars { Y = 3.1f });
        yield return box.Ask();
        if (box.IsConfirmed && page != "") Game.Device.OpenWebPage(page);
        else if (box.IsConfirmed)
        {
            Game.Device.CopyText(Texts.LookWhatIPlay);
            box.Text = Texts.Copied;
            yield return Seconds(1.5);
        }
        yield return box.Close();
    }
}
