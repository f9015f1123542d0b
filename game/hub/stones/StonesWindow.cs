/*
 * Lays out a row of jewel slots and a drawer of gray stones for each portrait, then runs one of
 * two scripts. With a button it is BuyJewels, which loops over payment, unlocking and animation
 * until the back button is pressed. Without one it is ShowNewStone, which drops in the newest
 * stone of the portrait beaten last and records that it was shown. What is owned or for sale
 * follows from the saved JewelLvl, so slots and price are refreshed after it changes.
 */
namespace VellowMere;

/// <summary>A casket with the jewels of the player, who can buy larger ones, and the gray stones of the portraits.</summary>
public class StonesWindow : FeatureWindow
{
    const float GrayStoneCellSize = 0.284f, GrayStoneGap = 0.094f, JewelGap = 0.219f;
    const float FirstDrawerX = -9.09f, DrawerSpacing = 6.06f;

    readonly bool showsOnlyNewStone;
    readonly JewelSlot[] jewelSlots = [.. Stones.UnlockableSizes.Select(size => new JewelSlot(size))];
    readonly Label headline = new() { Position = new(0, 4.62f), TextColour = Palette.Gold, OutlineWidth = 0.14f };
    readonly PriceButton backButton = new("") { Position = new(2.8f, -4.25f), DrawOrder = 1 };
    Sprite? newestGrayStone;

    /// <summary>Without a button, only shows the new gray stone of the portrait beaten last.</summary>
    public StonesWindow(FeatureButton? button = null) : base(button ?? FeatureButton.Stones(), new(-0.26f, -1.3f), rotation: 5.13f)
    {
        // Must be set before the slots and stones are added, as both steps read it.
        showsOnlyNewStone = button == null;
        Content.Add(new Sprite("stones-casket", 20, 13) { Y = 0.35f });
        Content.Add(new Label(Texts.Stones) { Position = new(0, 5.42f), TextColour = Palette.Parchment, OutlineWidth = 0.14f })
            .ShrinkToFit(0.72f, 8);
        Content.Add(headline);
        AddJewelSlots();
        foreach (var who in Enum.GetValues<PortraitId>()) AddGrayStones(who);
        Content.Add(backButton);
        EscapeButton = backButton;
    }

    protected override bool CoversButton => true;
    protected override Steps Run() => showsOnlyNewStone ? ShowNewStone() : BuyJewels();

    void ShowHeadline(string text)
    {
        headline.Text = text;
        // Fitted again for each text, since the size depends on its length.
        headline.ShrinkToFit(0.54f, 12.4f);
    }

    // ---- what is in the casket

    void AddJewelSlots()
    {
        var places = GetRowPositions(jewelSlots.Length, 0, JewelSlot.CellSize, JewelGap).ToArray();
        // The last centre plus half its width is the length of the row, and half of that is its
        // middle. Jewels 2 and 3 cells wide have centres at 0.55 and 2.13 and a middle of 1.48, so
        // they move to -0.93 and 0.66. At least one size is needed.
        var middle = (places[^1] + Stones.UnlockableSizes[^1].Width * JewelSlot.CellSize / 2) / 2;
        for (var i = 0; i < jewelSlots.Length; i++) Content.Add(jewelSlots[i]).Position = new(places[i] - middle, 2.69f);
        UpdateJewelSlots();
    }

    void UpdateJewelSlots()
    {
        // JewelLvl is both the number of jewels bought and the index of the next one. At 2, slots
        // 0 and 1 are owned, slot 2 is for sale and the rest are empty. Once all are bought, no
        // index matches and nothing is for sale.
        for (var i = 0; i < jewelSlots.Length; i++)
            jewelSlots[i].SetState(isOwned: i < Game.StoSv.JewelLvl, isForSale: i == Game.StoSv.JewelLvl && !showsOnlyNewStone);
    }

    void AddGrayStones(PortraitId portraitId)
    {
        var left = FirstDrawerX + DrawerSpacing * (int)portraitId;
        var angle = portraitId switch { PortraitId.Old => -2, PortraitId.Knight => 2, _ => 3 };
        var portrait = Content.Add(new PortraitFigure(portraitId, 1.74f) { Position = new(left + 0.7f, -1.24f), Rotation = angle });
        portrait.ShowSavedProgress();
        if (showsOnlyNewStone && portraitId == Game.ProSv.PrevPort) portrait.DevilLightOnOff(true);
        var earned = Stones.CountGrayStoneSizes(portraitId);
        // Each row takes half of the sizes: the upper one the first half, the lower one those that
        // follow. The rows have 2 * half places, and the number earned must not exceed that.
        var half = Stones.UnlockableSizes.Length / 2;
        var upperRow = GetRowPositions(half, 0, GrayStoneCellSize, GrayStoneGap).Select(x => left + 1.8f + x);
        var lowerRow = GetRowPositions(half, half, GrayStoneCellSize, GrayStoneGap).Select(x => left + 1.52f + x);
        float[] places = [.. upperRow, .. lowerRow];
        // Stones are earned in the order of the sizes, so a count is enough to tell which ones to
        // draw.
        for (var i = 0; i < earned; i++)
        {
            var (width, height) = Stones.UnlockableSizes[i];
            var stone = Content.Add(new Sprite($"gray-{width}x{height}", width * GrayStoneCellSize, height * GrayStoneCellSize)
            {
                Pivot = new(0.5f, 0),
                Position = new(places[i], i < half ? -1.09f : -2.49f),
            });
            // Overwritten by each further stone, so the last one earned remains. It stays null if
            // this portrait has none.
            if (portraitId == Game.ProSv.PrevPort) newestGrayStone = stone;
        }
    }

    /// <summary>Returns each stone's centre (x) in a row that begins at 0: `count` of the <see cref="Stones.UnlockableSizes"/>, from `firstIndex` on.</summary>
    static IEnumerable<float> GetRowPositions(int count, int firstIndex, float cellSize, float gap)
    {
        var left = 0f;
        foreach (var (width, _) in Stones.UnlockableSizes.Skip(firstIndex).Take(count))
        {
            // Gives the centre, then moves on by the full width and the gap. With cells of 1 and a
            // gap of 0.5, widths 2 and 3 give 1 and 4.
            yield return left + width * cellSize / 2;
            left += width * cellSize + gap;
        }
    }

    // ---- buying a jewel

    Steps BuyJewels()
    {
        backButton.Text = Texts.Back;
        var unlockButton = Content.Add(new PriceButton(Texts.Unlock.TrimEnd()) { Position = new(-2.8f, -4.25f), DrawOrder = 1 });
        UpdateUnlockButton(unlockButton);
        unlockButton.Start(unlockButton.BlinkText());
        yield return ExplainOnce(Lesson.BiggerStones, Thresholds.StartAllLvlStones);
        while (true)
        {
            yield return WaitForButton();
            if (PressedButton == backButton) break;
            // Without payment nothing changes, and the loop waits for the next press.
            if (!unlockButton.TryPay()) continue;
            // Raises JewelLvl, so the button below already gets the price of the following jewel,
            // and the one just bought is at JewelLvl - 1.
            Stones.Unlock();
            UpdateUnlockButton(unlockButton);
            yield return Start(PlayUnlock(jewelSlots[Game.StoSv.JewelLvl - 1]));
            // Waits for the animation to end; only then does the next slot get its padlock and
            // glow.
            UpdateJewelSlots();
        }
    }

    void UpdateUnlockButton(PriceButton unlockButton)
    {
        // A null price means that all jewels are bought. The button and headline then vanish, and
        // the back button slides to the middle. This also happens on opening if nothing is left to
        // buy.
        unlockButton.Price = Stones.NextPrice;
        unlockButton.IsEnabled = unlockButton.Price != null;
        unlockButton.IsHidden = !unlockButton.IsEnabled;
        ShowHeadline(unlockButton.IsEnabled ? Texts.UnlockBiggerBlocksTo : "");
        if (unlockButton.IsHidden) Start(VisualEffect.StraightMoveElasticLocal(backButton, backButton.Position with { X = 0 }, 0.2f, 0.01f));
    }

    Steps PlayUnlock(JewelSlot jewelSlot)
    {
        // Awaited, because the small jewels must all be in place before they are merged below.
        yield return Start(jewelSlot.PlayUnlock());
        SoundManager.PlaySound(SfxId.Bump, "merge-4");
        PlayBursts(jewelSlot, Particles.RedJewelShards, Particles.FlashRing);
        jewelSlot.MergeSmallJewels();
        yield return Seconds(0.3);
    }

    // ---- a portrait has a new gray stone

    Steps ShowNewStone()
    {
        CorridorButton.ShowIfUnlocked();
        ShowHeadline(Game.ProSv.PrevPort switch
        {
            PortraitId.Old => Texts.TheElderPortraitS,
            PortraitId.Knight => Texts.TheKnightPortraitS,
            _ => Texts.TheLadySCruelty,
        });
        backButton.Text = Texts.Ok;
        backButton.X = 0;
        // Hidden until the window has opened, so that the stone isn't seen before it drops.
        newestGrayStone?.IsHidden = true;
        yield return OpenAnimation;
        yield return Seconds(0.5);
        if (newestGrayStone != null) yield return Start(DropGrayStone(newestGrayStone));
        yield return WaitForButton();
        // Comes after the button press: until then Stones.HasNewGrayStone goes on reporting the
        // stone as new.
        Stones.MarkGrayStoneShown();
    }

    Steps DropGrayStone(Sprite stone)
    {
        // The stone's position is its foot, and it ends at 1.5 times its size, so its middle will
        // be 0.75 of its height above that.
        var light = Content.Add(new Sprite("glow-candle", 5, 5) { Position = stone.Position + new Vector2(0, stone.Height * 0.75f), Alpha = 0 });
        stone.IsHidden = false;
        light.DrawOrder = stone.DrawOrder = 1;
        Content.Add(stone);                                     // now it is drawn in front of its light
        yield return Start(VisualEffect.ChangeScaleElastic(stone, 6, 1.5f, 0.3f));
        SoundManager.PlaySound(SfxId.Bump, "merge-grave");
        // The bursts start from the light, which marks the middle of the stone, and only after the
        // stone has landed.
        PlayBursts(light, Particles.GrayStoneShards, Particles.TorchExplosion, Particles.FlashRing);
        Start(VisualEffect.ChangeAlphaElastic(light, 0, 1, 0.05f));
    }
}
