namespace VellowMere;

/// <summary>Something lay in the corridor. If the bag is full, one relic has to go.</summary>
public partial class RelicWindow
{
    Steps Finding()
    {
        var found = Relics.Find();
        Button.Appear();

        Say(Texts.YouFoundSomethingOn);
        SpreadPaper(beside: true);
        Note(found.Description);
        var place = ShowOne(found, Texts.New);
        place.Picked = true;
        Sound.Play(SfxId.Ring);
        yield return Acknowledge();

        if (found.Slot < 0) yield return Start(Dropping(place));
        else
        {
            yield return Start(Pack(place));
            yield return Seconds(0.5);
        }
    }

    Steps Dropping(BagPlace found)
    {
        ((PriceButton)Back!).Destroy();
        Say(Texts.TheBagIsFull);
        SpreadPaper(beside: false);
        Note("");
        found.Picked = false;
        found.Offered = true;
        LayOut([found, .. Relics.InvenRelicData.Select(relic => new BagPlace(relic))]);
        foreach (var place in row) place.SlipsOut = true;
        var drop = Offer(Texts.DropIt)[0];
        drop.Offered = false;
        Back = found;
        Start(TellOfMarked());
        BagPlace dropped = found;
        for (; ; drop.Offered = true)
        {
            yield return Choose();
            if (Chosen is not BagPlace place) break;
            if (place.Picked) drop.Start(drop.Blink());         // whoever presses it again looks for that
            Pick(dropped = place);
            if (place == found) Marked = drop;                  // his own he does not lose by pressing on
        }
        Note("");
        Relics.Keep(found.Relic, dropped.Relic.Slot);
        yield return Start(Fall(dropped));
        yield return Start(PackAll());
    }

    /// <summary>Out of the bag, past the lower edge of the picture.</summary>
    Steps Fall(BagPlace place)
    {
        place.DrawOrder = 20;
        Start(Effects.Spin(place, -5));
        yield return Start(Effects.ArcMove(place, place.WorldPosition + new Vector3(3, -14, 0), 6, 2.6f));
        Sound.Play(SfxId.Bump, "relic", 0.6);
        place.IsHidden = true;
    }
}
