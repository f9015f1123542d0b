namespace VellowMere;

/// <summary>The relic that was in the battle gets one more crack. The fourth is its end.</summary>
public partial class RelicWindow
{
    Steps Breaking()
    {
        var relic = Game.RelicForNxtPuz;
        Button.Appear();
        Say(Texts.YourRelicGotDamaged);
        SpreadPaper(beside: true);
        Note(relic.Description);
        var place = ShowOne(relic);
        var cracks = Crack(relic.Slot);
        yield return Arrived;
        yield return Seconds(0.6);

        Sound.Play(SfxId.Bump, "relic");
        Start(Effects.ChangeAlphaElastic(Board.Add(new Sprite("glow-red", 10, 10) { Position = place.Position, DrawOrder = 2 }), 1, 0, 0.025f));
        if (cracks < Relics.Broken)
        {
            Explode(place, Bursts.Splinters, Bursts.Flashbang);
            place.Box!.DrawCrack(cracks);
            Start(Effects.Shake(place, place.Position, 0.4f, 0.12f));
            yield return Start(Cracks.Flash(place.Box.Crack));
            yield return Acknowledge();
            yield return Start(Pack(place));
            yield return Seconds(0.5);
        }
        else
        {
            Explode(place, Bursts.Splinters, Bursts.TorchExplosion, Bursts.FlashRing);
            yield return Start(FlyApart(place));
            yield return Acknowledge();
        }
    }

    /// <summary>The damage is done before it is shown.</summary>
    static int Crack(int slot)
    {
        var cracks = ++Game.RelSv.Inven[slot].Cracks;
        if (cracks >= Relics.Broken)
        {
            Game.RelSv.Inven[slot] = new() { Level = 1 };
            Game.RelicForNxtPuz = Relics.InitializeRelicUnselectedData();
        }
        Game.DueStory?.RelicCracks = false;
        Game.SaveLocalGameData(SaveSection.RELIC);
        return cracks;
    }

    /// <summary>Its place is empty, and the splinters of the case lie round it.</summary>
    Steps FlyApart(BagPlace place)
    {
        var pocket = Board.Add(new Node { Position = place.Position, Scale = place.Scale, DrawOrder = place.DrawOrder });
        place.Destroy();
        pocket.Add(new Sprite("relic-velvet", RelicBox.Width, RelicBox.Height));        // the bag's rim is behind it
        BagPlace.AddPocket(pocket, Texts.Empty);
        var splinters = pocket.Add(new Sprite("relic-splinters", RelicBox.Width, RelicBox.Height) { DrawOrder = 2 });
        yield return Start(Effects.ChangeScaleElastic(splinters, 0.4f, 1.08f, 0.15f));
    }
}
