/*
 * Cracks the relic that was used and shows what came of it. AddCrack changes and saves the data
 * before the window has even opened, so the animations only retell what is already stored. The
 * number it returns decides between a flight back into the bag and a shattered case.
 */
namespace VellowMere;

/// <summary>This part cracks the relic used in the last battle. The fourth crack destroys it.</summary>
public partial class RelicWindow
{
    Steps ShowDamage()
    {
        var relic = Game.RelicForNxtPuz;
        CorridorButton.ShowIfUnlocked();
        ShowHeadline(Texts.YourRelicGotDamaged);
        PlaceNotePaper(isBesideRelic: true);
        ShowNote(relic.Description);
        var relicSlot = AddLargeSlot(relic);
        var cracks = AddCrack(relic.Slot);
        yield return OpenAnimation;
        yield return Seconds(0.6);

        SoundManager.PlaySound(SfxId.Bump, "relic");
        var glow = Content.Add(new Sprite("glow-red", 10, 10) { Position = relicSlot.Position, DrawOrder = 2 });
        Start(VisualEffect.ChangeAlphaElastic(glow, 1, 0, 0.025f));
        // With a limit of 4, the counts 1 to 3 leave the relic in one piece.
        if (cracks < Relics.CracksToBreak)
        {
            PlayBursts(relicSlot, Particles.RelicCaseSplinters, Particles.Flashbang);
            relicSlot.Box!.DrawCrack(cracks);
            // Runs beside the flash, as only the flash is waited for.
            Start(VisualEffect.Shake(relicSlot, relicSlot.Position, 0.4f, 0.12f));
            yield return Start(Cracks.Flash(relicSlot.Box.Crack));
            yield return WaitForOk();
            yield return Start(FlyIntoBag(relicSlot));
            yield return Seconds(0.5);
        }
        else
        {
            PlayBursts(relicSlot, Particles.RelicCaseSplinters, Particles.TorchExplosion, Particles.FlashRing);
            yield return Start(Shatter(relicSlot));
            yield return WaitForOk();
        }
    }

    /// <summary>Cracks the relic in a slot and returns how many cracks it has. Saves at once, in case the player closes the game.</summary>
    static int AddCrack(int slot)
    {
        var cracks = ++Game.RelSv.Inven[slot].Cracks;
        if (cracks >= Relics.CracksToBreak)
        {
            // The entry is replaced, not removed, so the other relics keep their slot numbers.
            Game.RelSv.Inven[slot] = new() { Level = 1 };
            // Otherwise the destroyed relic would still be chosen for the next battle.
            Game.RelicForNxtPuz = Relics.InitializeRelicUnselectedData();
        }
        // RelicProcess opens this window while the flag is set, so it must go down once the crack
        // is counted.
        Game.StorySv?.RelicCracks = false;
        Game.SaveLocalGameData(SaveSection.RELIC);
        return cracks;
    }

    /// <summary>
    /// Takes position, scale and draw order from the slot before destroying it, so the empty pocket
    /// appears exactly in its place.
    /// </summary>
    Steps Shatter(RelicSlot relicSlot)
    {
        var pocket = Content.Add(new Node { Position = relicSlot.Position, Scale = relicSlot.Scale, DrawOrder = relicSlot.DrawOrder });
        relicSlot.Destroy();
        pocket.Add(new Sprite("relic-velvet", RelicBox.Width, RelicBox.Height));  // hides the rim of the bag
        RelicSlot.AddEmptyPocket(pocket, Texts.Empty);
        var splinters = pocket.Add(new Sprite("relic-splinters", RelicBox.Width, RelicBox.Height) { DrawOrder = 2 });
        yield return Start(VisualEffect.ChangeScaleElastic(splinters, 0.4f, 1.08f, 0.15f));
    }
}
