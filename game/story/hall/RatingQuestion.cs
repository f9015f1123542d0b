namespace VellowMere;

/// <summary>Asks the player to rate the game: twice at most, and never after the first run.</summary>
public static class RatingQuestion
{
    /// <summary>Whether to ask after this victory: the first or the second portrait has just reached <see cref="Thresholds.StartLvlAskRate"/>.</summary>
    public static bool ShouldAskRating =>
        Game.RecSv.RecordsStageComplete[0] == 0
        && Game.GetLevelAfterOpening(Game.ProSv.PrevPort) == Thresholds.StartLvlAskRate
        && Enum.GetValues<PortraitId>().Count(port => Game.GetLevelAfterOpening(port) >= Thresholds.StartLvlAskRate) < Game.PortraitNum;

    /// <summary>Asks for a rating and opens its web page. If the settings have no page, copies a recommendation for friends to the clipboard instead.</summary>
    public static Steps AskRating(Node scene)
    {
        var page = Game.Settings.RatingPage;
        var (question, yes) = page != "" ? (Texts.EnjoyingTheGamePlease, Texts.RateIt) : (Texts.EnjoyingTheGameTell, Texts.CopyALine);
        yield return scene.Start(LightBox.StartLight());
        var box = scene.Add(new MsgBox(question, yes, Texts.NoThanks, escapeAnswer: 1) { ShowsBackdrop = true, PlaysOpenSound = true });
        box.Paper.Picture = "box-unsealed";
        box.Paper.Add(new RatingStars { Y = 3.1f });
        yield return box.Ask();
        if (box.IsConfirmed && page != "") Game.Device.OpenWebPage(page);
        else if (box.IsConfirmed)
        {
            Game.Device.CopyToClipboard(Texts.LookWhatIPlay);
            box.Text = Texts.Copied;
            yield return Seconds(1.5);
        }
        yield return box.Close();
    }
}
