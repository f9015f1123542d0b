/*
 * Lets the player pick a relic or none, and sets the relic for the next battle. Pressing a slot
 * only marks it; Start or Back ends the loop.
 */
namespace VellowMere;

/// <summary>This part lets the player select a relic for the next battle.</summary>
public partial class RelicWindow
{
    Steps SelectRelic()
    {
        ShowHeadline(Texts.SelectTheRelicYou2);
        PlaceNotePaper(isBesideRelic: false);
        // An ordinary slot in the row, so going without a relic is chosen like any other.
        var noRelic = new RelicSlot(Relics.InitializeRelicEmptyData(-1), Texts.NoRelic);
        ArrangeSlots([noRelic, .. Relics.InvenRelicData.Where(r => r.Kind >= 0).Select(r => new RelicSlot(r))]);
        var buttons = AddButtons(Texts.Start, Texts.Back);
        var start = buttons[0];
        start.IsEnabled = false;
        EscapeButton = buttons[1];
        Start(DescribeFocusedRelic());
        RelicSlot? picked = null;
        while (true)
        {
            yield return WaitForButton();
            if (PressedButton is not RelicSlot relicSlot) break;
            HighlightChoice(picked = relicSlot);
            start.IsEnabled = true;
            FocusedButton = start;
        }

        if (PressedButton == EscapeButton)
        {
            // A relic from an earlier choice must not stay set when the player goes back.
            Game.RelicForNxtPuz = Relics.InitializeRelicUnselectedData();
            yield return Start(FlyAllIntoBag());
            yield break;
        }
        // Not null here: Start is disabled until a slot has been picked.
        Game.RelicForNxtPuz = picked!.Relic;
        IsBattleNext = true;
        SoundManager.PlaySound(SfxId.Move, "arm");
        PlayBursts(picked, Particles.TorchExplosion, Particles.Flashbang, Particles.FlashRing);
        yield return Seconds(0.8);
    }
}
