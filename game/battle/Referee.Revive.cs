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

    Steps PayForRevive()
    {
        yield break;
    }
}
