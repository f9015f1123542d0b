namespace VellowMere;

public partial class Referee
{
    bool videoOwed;

    Steps OfferRevive()
    {
        yield return Start(LightBox.Lightning());
        var health = Game.MinAddHealthManager();
        var box = World.Add(new MsgBox(Texts.ContinueWatchTheAd(health), Texts.GameOver, Texts.Continue2, escape: 0) { Veiled = true });
        Sound.Play(SfxId.Move);
        yield return box.Ask();
        videoOwed = box.Choice == 1;
        if (videoOwed) Grid.HeroLifeGauge.GetHeal(health);
        yield return box.Close();
    }

    /// Whoever does not see the interlude to its end has the stage taken back.
    Steps PayForRevive()
    {
        if (!videoOwed) yield break;
        var show = World.Add(new Interlude());
        yield return show.Play();
        if (show.Watched) yield break;
        yield return Start(LightBox.Lightning());
        var box = World.Add(new MsgBox(Texts.YouDidnTWatch, Texts.Ok, "", escape: 0) { Veiled = true, Order = 10 });
        yield return box.Ask();
        Game.SurrenderStage();
    }
}
