namespace VellowMere;

/// <summary>Stronger relics, and whole ones, for red fragments.</summary>
public partial class RelicWindow
{
    Steps Upgrading()
    {
        Say(Texts.SelectTheRelicYou);
        SpreadPaper(beside: false);
        LayOut(Relics.InvenRelicData.Select(relic => new BagPlace(relic, Texts.Empty)));
        var buttons = Offer(Texts.Upgrade, Texts.Repair, Texts.Back);
        var (upgrade, repair) = (buttons[0], buttons[1]);
        Back = buttons[2];
        Start(TellOfMarked());
        BagPlace? picked = null;
        while (true)
        {
            ShowPrices(picked?.Relic, upgrade, repair);
            yield return Choose();
            if (Chosen == Back) break;
            if (Chosen is BagPlace place)
            {
                Pick(picked = place);
                ShowPrices(picked.Relic, upgrade, repair);
                if (upgrade.IsOffered) Marked = upgrade;
                else if (repair.IsOffered) Marked = repair;
            }
            else if (Chosen == upgrade && upgrade.Pay()) Upgrade(picked!);
            else if (Chosen == repair && repair.Pay()) Repair(picked!);
        }
        yield return Start(PackAll());
    }

    static void ShowPrices(RelicData? relic, PriceButton upgrade, PriceButton repair)
    {
        upgrade.Offered = relic is { Kind: >= 0 };
        upgrade.Price = upgrade.Offered ? Relics.GetUpgradeCost(relic!) : null;
        repair.Offered = upgrade.Offered && Game.RelSv.Inven[relic!.Slot].Cracks > 0;
        repair.Price = repair.Offered ? Relics.GetRepairCost(relic!) : null;
    }

    void Upgrade(BagPlace place)
    {
        var slot = place.Relic.Slot;
        Game.RelSv.Inven[slot].Level++;
        Game.SaveLocalGameData(SaveSection.RELIC);
        place.Relic = Relics.InvenRelicData[slot];
        Note(place.Relic.Description);
        Improve(place);
        Game.Uam.ReportRelicUpgrade(slot, place.Relic.Level);
    }

    void Repair(BagPlace place)
    {
        var slot = place.Relic.Slot;
        Game.RelSv.Inven[slot].Cracks = 0;
        Game.SaveLocalGameData(SaveSection.RELIC);
        place.Box!.DrawCrack(0);
        Improve(place);
        Game.Uam.ReportRelicRepair(slot, place.Relic.Level);
    }

    void Improve(BagPlace place)
    {
        Sound.Play(SfxId.Bump, "merge-2");
        Explode(place, Bursts.Torch, Bursts.FlashRing, Bursts.Relic);
        Start(Effects.Bigger(place.Box!, 1.25f, 0.12f));
        Start(Effects.Flash(place.Box!.Case, 0.08f));
    }
}
