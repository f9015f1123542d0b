namespace VellowMere;

/// <summary>Health now, for a show that is watched at the end of the stage.</summary>
public partial class Referee
{
    bool owesLanternShow;

    /// <summary>The lantern on its button tells what kind of ad that is.</summary>
    internal static MsgBox ReviveQuestion(int health)
    {
        var box = new MsgBox(Texts.ContinueWatchTheAd(health), Texts.GameOver, Texts.Continue2, escape: 0) { ShowsBackdrop = true, PlaysOpenSound = true };
        box.Paper.Add(new Sprite("shop-lantern", 1.7f, 1.59f) { Position = new(5.95f, -2.25f, 0), DrawOrder = 1 });
        return box;
    }

    Steps OpenReviveDialog()
    {
        yield return Start(LightBox.StartLight());
        var health = Balance.MinAddHealthManager();
        var box = World.Add(ReviveQuestion(health));
        yield return box.Ask();
        owesLanternShow = box.IsConfirmed;
        if (owesLanternShow) Grid.HeroLifeGauge.GetHeal(health);
        yield return box.Close();
    }

    /// <summary>Whoever leaves the show early has played the stage for nothing.</summary>
    Steps PlayOwedLanternShow()
    {
        if (!owesLanternShow) yield break;
        var show = World.Add(new MagicLanternShow(Texts.TheStageWillNotCount));
        yield return show.Play();
        owesLanternShow = !show.WasWatched;
        if (!owesLanternShow) yield break;
        yield return Start(LightBox.StartLight());
        var box = World.Add(new MsgBox(Texts.YouDidnTWatch, Texts.Ok, "", escape: 1) { ShowsBackdrop = true });
        yield return box.Ask();
        StageOutcomes.SurrenderStage();
        yield return box.Close();
    }
}
