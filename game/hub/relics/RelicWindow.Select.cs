namespace VellowMere;

/// <summary>Which relic goes into the next battle. It stands in RelicForNxtPuz then; UNSELECTED: the player has gone back.</summary>
public partial class RelicWindow
{
    Steps Selecting()
    {
        Say(Texts.SelectTheRelicYou2);
        SpreadPaper(beside: false);
        LayOut([new BagPlace(Relics.InitializeRelicEmptyData(-1), Texts.NoRelic), .. Relics.InvenRelicData.Where(r => r.Kind >= 0).Select(r => new BagPlace(r))]);
        var buttons = Offer(Texts.Start, Texts.Back);
        var start = buttons[0];
        start.Offered = false;
        Back = buttons[1];
        Start(TellOfMarked());
        BagPlace? picked = null;
        while (true)
        {
            yield return Choose();
            if (Chosen is not BagPlace place) break;
            Pick(picked = place);
            start.Offered = true;
            Marked = start;
        }

        if (Chosen == Back)
        {
            Game.RelicForNxtPuz = Relics.InitializeRelicUnselectedData();
            yield return Start(PackAll());
            yield break;
        }
        Game.RelicForNxtPuz = picked!.Relic;
        LeavesCorridor = true;
        Sound.Play(SfxId.Move, "arm");
        Explode(picked, Bursts.TorchExplosion, Bursts.Flashbang, Bursts.FlashRing);
        yield return Seconds(0.8);
    }
}
