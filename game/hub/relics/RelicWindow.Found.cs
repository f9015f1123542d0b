/*
 * Adds a random relic first and shows it afterwards. If it got a slot, it flies into the bag; a
 * negative slot means that there was no room. Then the player picks one of the relics, old or new,
 * and the drop button settles the choice.
 */
namespace VellowMere;

/// <summary>This part shows a found relic. If the bag is full, the player has to drop one.</summary>
public partial class RelicWindow
{
    Steps ShowFoundRelic()
    {
        var found = Relics.AddRandomRelic();
        CorridorButton.ShowIfUnlocked();

        ShowHeadline(Texts.YouFoundSomethingOn);
        PlaceNotePaper(isBesideRelic: true);
        ShowNote(found.Description);
        var relicSlot = AddLargeSlot(found, Texts.New);
        relicSlot.IsSelected = true;
        SoundManager.PlaySound(SfxId.Ring);
        yield return WaitForOk();

        if (found.Slot < 0) yield return Start(AskToDropRelic(relicSlot));
        else
        {
            yield return Start(FlyIntoBag(relicSlot));
            yield return Seconds(0.5);
        }
    }

    /// <summary>
    /// EscapeButton is still the OK button from WaitForOk, which has to go before the new buttons
    /// come.
    /// </summary>
    Steps AskToDropRelic(RelicSlot found)
    {
        ((PriceButton)EscapeButton!).Destroy();
        ShowHeadline(Texts.TheBagIsFull);
        PlaceNotePaper(isBesideRelic: false);
        ShowNote("");
        // DescribeFocusedRelic stops as soon as a slot is selected, so the found one must be
        // released first.
        found.IsSelected = false;
        found.IsEnabled = true;
        ArrangeSlots([found, .. Relics.InvenRelicData.Select(relic => new RelicSlot(relic))]);
        foreach (var relicSlot in slots) relicSlot.SlidesOutWhenSelected = true;
        var drop = AddButtons(Texts.DropIt)[0];
        drop.IsEnabled = false;
        // Escape thus picks the new relic for dropping and does not leave the window.
        EscapeButton = found;
        Start(DescribeFocusedRelic());
        var dropped = found;
        // The button is enabled after the first full pass, that is, once a slot has been pressed.
        for (; ; drop.IsEnabled = true)
        {
            yield return WaitForButton();
            if (PressedButton is not RelicSlot relicSlot) break;
            if (relicSlot.IsSelected) drop.Start(drop.BlinkText());  // pressed twice: the player is looking for this button
            HighlightChoice(dropped = relicSlot);
            if (relicSlot == found) FocusedButton = drop;       // not for an old relic: pressing Enter twice would drop it
        }
        ShowNote("");
        Relics.PutIntoBag(found.Relic, dropped.Relic.Slot);
        yield return Start(AnimateDroppedRelic(dropped));
        // The dropped relic is hidden by now, so it is left out of the flight.
        yield return Start(FlyAllIntoBag());
    }

    Steps AnimateDroppedRelic(RelicSlot relicSlot)
    {
        relicSlot.DrawOrder = 20;
        Start(VisualEffect.Spin(relicSlot, -5));
        yield return Start(VisualEffect.ArcMove(relicSlot, relicSlot.WorldPosition + new Vector2(3, -14), 6, 2.6f));
        SoundManager.PlaySound(SfxId.Bump, "relic", 0.6);
        relicSlot.IsHidden = true;
    }
}
