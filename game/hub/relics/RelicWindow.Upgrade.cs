/*
 * Lets the player pick a relic and pay to raise its level or mend its cracks, as often as wanted,
 * until Back is pressed. Each purchase changes the saved inventory first and the picture after it.
 * The loop then works out both prices again from the new state.
 */
namespace VellowMere;

/// <summary>This part lets the player upgrade and repair relics for red fragments.</summary>
public partial class RelicWindow
{
    Steps UpgradeRelics()
    {
        ShowHeadline(Texts.SelectTheRelicYou);
        PlaceNotePaper(isBesideRelic: false);
        ArrangeSlots(Relics.InvenRelicData.Select(relic => new RelicSlot(relic, Texts.Empty)));
        var buttons = AddButtons(Texts.Upgrade, Texts.Repair, Texts.Back);
        var (upgradeButton, repairButton) = (buttons[0], buttons[1]);
        EscapeButton = buttons[2];
        Start(DescribeFocusedRelic());
        RelicSlot? picked = null;
        while (true)
        {
            UpdatePrices(picked?.Relic, upgradeButton, repairButton);
            yield return WaitForButton();
            if (PressedButton == EscapeButton) break;
            if (PressedButton is RelicSlot relicSlot)
            {
                HighlightChoice(picked = relicSlot);
                // Needed before the wait at the top of the loop, because the next lines ask which
                // button can be pressed now.
                UpdatePrices(picked.Relic, upgradeButton, repairButton);
                // The focus goes to the upgrade if possible, else to the repair; if neither can be
                // pressed, it stays on the slot.
                if (upgradeButton.CanBePressed) FocusedButton = upgradeButton;
                else if (repairButton.CanBePressed) FocusedButton = repairButton;
            }
            else if (PressedButton == upgradeButton && upgradeButton.TryPay()) UpgradeRelic(picked!);
            else if (PressedButton == repairButton && repairButton.TryPay()) RepairRelic(picked!);
        }
        yield return Start(FlyAllIntoBag());
    }

    static void UpdatePrices(RelicData? relic, PriceButton upgradeButton, PriceButton repairButton)
    {
        // The pattern also fails for null, so before the first pick both buttons are disabled and
        // have no price.
        upgradeButton.IsEnabled = relic is { Kind: >= 0 };
        upgradeButton.Price = upgradeButton.IsEnabled ? Relics.GetUpgradeCost(relic!) : null;
        // The first condition guards the second: without a relic, its slot is never looked up.
        repairButton.IsEnabled = upgradeButton.IsEnabled && Game.RelSv.Inven[relic!.Slot].Cracks > 0;
        repairButton.Price = repairButton.IsEnabled ? Relics.GetRepairCost(relic!) : null;
    }

    void UpgradeRelic(RelicSlot relicSlot)
    {
        var slot = relicSlot.Relic.Slot;
        Game.RelSv.Inven[slot].Level++;
        Game.SaveLocalGameData(SaveSection.RELIC);
        // Read again after the level has risen, so that the case and the note show the new one.
        relicSlot.Relic = Relics.InvenRelicData[slot];
        ShowNote(relicSlot.Relic.Description);
        PlayUpgradeEffect(relicSlot);
        Game.Uam.ReportRelicUpgrade(slot, relicSlot.Relic.Level);
    }

    void RepairRelic(RelicSlot relicSlot)
    {
        var slot = relicSlot.Relic.Slot;
        Game.RelSv.Inven[slot].Cracks = 0;
        Game.SaveLocalGameData(SaveSection.RELIC);
        // There is a Box, since UpdatePrices enables the repair only for a real relic.
        relicSlot.Box!.DrawCrack(0);
        PlayUpgradeEffect(relicSlot);
        Game.Uam.ReportRelicRepair(slot, relicSlot.Relic.Level);
    }

    void PlayUpgradeEffect(RelicSlot relicSlot)
    {
        SoundManager.PlaySound(SfxId.Bump, "merge-2");
        PlayBursts(relicSlot, Particles.TorchFlare, Particles.FlashRing, Particles.RelicSparks);
        // Swells the case and not the slot, whose own scale belongs to the layout.
        Start(VisualEffect.Bigger(relicSlot.Box!, 1.25f, 0.12f));
        Start(VisualEffect.Flash(relicSlot.Box!.Case, 0.08f));
    }
}
