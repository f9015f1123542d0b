namespace VellowMere;

/// Stronger relics, and whole ones, for red fragments.
public partial class RelicWindow
{
    Steps Upgrading()
    {
        Say(Texts.SelectTheRelicYou);
        SpreadPaper(0, 15.6f);
        LayOut(Relics.InvenRelicData.Select(relic => new BagPlace(relic, Texts.Empty)));
        var (upgrade, repair, back) = Offer(0, Texts.Upgrade, Texts.Repair, Texts.Back) is [var first, var second, var third] ? (first, second, third) : default;
        upgrade.Offered = repair.Offered = false;
        Back = back;
        while (true)
        {
            yield return Choose();
            if (Chosen == back) break;
            if (Chosen is BagPlace place) Pick(place);
        }
        yield return Start(PackAll());
    }
}
