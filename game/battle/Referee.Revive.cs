namespace VellowMere;

/// <summary>This part offers a beaten player new health for watching a magic lantern show after the battle.</summary>
public partial class Referee
{
    bool owesLanternShow;

    /// <summary>Creates the dialog that offers a beaten player new health for watching a magic lantern show.</summary>
    internal static MsgBox ReviveQuestion(int health)
    {
        var box = new MsgBox(Texts.ContinueWatchTheAd(health), Texts.GameOver, Texts.Continue2, escapeAnswer: 0)
        {
            ShowsBackdrop = true,
            PlaysOpenSound = true,
        };
        box.Paper.Add(new Sprite("shop-lantern", 1.7f, 1.59f) { Position = new(5.95f, -2.25f), DrawOrder = 1 });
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

    Steps PlayOwedLanternShow()
    {
        if (!owesLanternShow) yield break;
        var show = World.Add(new MagicLanternShow(Texts.TheStageWillNotCount));
        yield return show.Play();
        owesLanternShow = !show.WasWatched;
        if (!owesLanternShow) yield break;
        yield return Start(LightBox.StartLight());
        var box = World.Add(new MsgBox(Texts.YouDidnTWatch, Texts.Ok, "", escapeAnswer: 1) { ShowsBackdrop = true });
        yield return box.Ask();
        SceneDirector.SurrenderStage();
        yield return box.Close();
    }
}
