namespace VellowMere;

/// As many red fragments again, for a show of the magic lantern.
public static class DoubleReward
{
    static GameManager Game => GameManager.Current;

    public static Steps Offer(Node scene)
    {
        yield return scene.Start(LightBox.Lightning());
        var box = scene.Add(new MsgBox(Texts.YouEarnedRedFragments(Game.StageRedFrag, Game.StageRedFrag), Texts.Confirmed, Texts.MoreRedFragments, escape: 0) { Veiled = true, Announced = true });
        for (var watched = false; !watched;)
        {
            yield return box.Ask();
            if (box.Choice == 0) break;
            var show = scene.Add(new Interlude(Texts.NothingForHalfAShow));
            yield return show.Play();
            watched = show.Watched;
            if (watched) Double();
        }
        yield return box.Close();
    }

    static void Double()
    {
        Game.StageRedFrag *= 2;
        if (Game.DueStory is { } due) (due.StageRedFrag, due.Asked) = (Game.StageRedFrag, true);
        Game.SaveLocalGameData(SaveSection.PROG);
    }
}
