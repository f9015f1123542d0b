namespace VellowMere;

/// <summary>A jewel casket. In its lid lie the man's jewels, the next one for sale; in three drawers the gravestones of the portraits.
/// Without a button it opens by itself, for the portrait beaten last has a new one: <code>
///     if (Stones.PortraitHasNewOne) yield return Add(new StonesWindow()).Open(); </code></summary>
public class StonesWindow : FeatureWindow
{
    /// <summary>A cell of a gravestone, and what lies between two stones of a row.</summary>
    const float GraveCell = 0.284f, GraveGap = 0.094f, JewelGap = 0.219f;
    const float FirstDrawer = -9.09f, Drawers = 6.06f;

    readonly bool awards;
    readonly LidJewel[] jewels = [.. Stones.Sizes.Select(size => new LidJewel(size))];
    readonly Label words = new() { Position = new(0, 4.62f, 0), TextColour = Palette.Gold, OutlineWidth = 0.14f };
    readonly PriceButton back = new("") { Position = new(2.8f, -4.25f, 0), DrawOrder = 1 };
    /// <summary>The last one in the drawer of the portrait beaten last.</summary>
    Sprite? newest;

    public StonesWindow(FeatureButton? button = null) : base(button ?? FeatureButton.Stones(), new(-0.26f, -1.3f), turn: 5.13f)
    {
        awards = button == null;
        Board.Add(new Sprite("stones-casket", 20, 13) { Y = 0.35f });
        Board.Add(new Label(Texts.Stones) { Position = new(0, 5.42f, 0), TextColour = Palette.Parchment, OutlineWidth = 0.14f }).ShrinkToFit(0.72f, 8);
        Board.Add(words);
        FillLid();
        foreach (var who in Enum.GetValues<PortraitId>()) FillDrawer(who);
        Board.Add(back);
        Back = back;
    }

    protected override bool CoversButton => true;
    protected override Steps Play() => awards ? Awarding() : Buying();

    void Say(string text)
    {
        words.Text = text;
        words.ShrinkToFit(0.54f, 12.4f);
    }

    // ---- what lies in it

    void FillLid()
    {
        var places = Row(jewels.Length, 0, LidJewel.Cell, JewelGap).ToArray();
        var middle = (places[^1] + Stones.Sizes[^1].Width * LidJewel.Cell / 2) / 2;
        for (var i = 0; i < jewels.Length; i++) Board.Add(jewels[i]).Position = new(places[i] - middle, 2.69f, 0);
        ShowJewels();
    }

    void ShowJewels()
    {
        for (var i = 0; i < jewels.Length; i++) jewels[i].Show(owned: i < Game.StoSv.JewelLvl, forSale: i == Game.StoSv.JewelLvl && !awards);
    }

    /// <summary>A small portrait, and two shelves.</summary>
    void FillDrawer(PortraitId who)
    {
        var left = FirstDrawer + Drawers * (int)who;
        var portrait = Board.Add(new PortraitFigure(who, 1.74f) { Position = new(left + 0.7f, -1.24f, 0), Rotation = who switch { PortraitId.Old => -2, PortraitId.Knight => 2, _ => 3 } });
        portrait.LookAsRecorded();
        if (awards && who == Game.ProSv.PrevPort) portrait.DevilLightOnOff(true);
        var (half, earned) = (Stones.Sizes.Length / 2, Stones.Earned(who));
        var places = Row(half, 0, GraveCell, GraveGap).Select(x => left + 1.8f + x).Concat(Row(half, half, GraveCell, GraveGap).Select(x => left + 1.52f + x)).ToArray();
        for (var i = 0; i < earned; i++)
        {
            var (width, height) = Stones.Sizes[i];
            var stone = Board.Add(new Sprite($"gray-{width}x{height}", width * GraveCell, height * GraveCell) { Pivot = new(0.5f, 0), Position = new(places[i], i < half ? -1.09f : -2.49f, 0) });
            if (who == Game.ProSv.PrevPort) newest = stone;
        }
    }

    /// <summary>The middle of each stone, side by side from 0.</summary>
    static IEnumerable<float> Row(int count, int first, float cell, float gap)
    {
        var left = 0f;
        foreach (var (width, _) in Stones.Sizes.Skip(first).Take(count))
        {
            yield return left + width * cell / 2;
            left += width * cell + gap;
        }
    }

    // ---- his

    Steps Buying()
    {
        back.Text = Texts.Back;
        var unlock = Board.Add(new PriceButton(Texts.Unlock.TrimEnd()) { Position = new(-2.8f, -4.25f, 0), DrawOrder = 1 });
        Offer(unlock);
        unlock.Start(unlock.Blink());
        yield return Explain(Tip.BiggerStones, Thresholds.StartAllLvlStones);
        while (true)
        {
            yield return Choose();
            if (Chosen == back) break;
            if (!unlock.Pay()) continue;
            Stones.Unlock();
            Offer(unlock);
            yield return Start(Enrich(jewels[Game.StoSv.JewelLvl - 1]));
            ShowJewels();
        }
    }

    /// <summary>At the price that is shown.</summary>
    void Offer(PriceButton unlock)
    {
        unlock.Price = Stones.NextPrice;
        unlock.Offered = unlock.Price != null;
        unlock.IsHidden = !unlock.Offered;
        Say(unlock.Offered ? Texts.UnlockBiggerBlocksTo : "");
        if (unlock.IsHidden) Start(Effects.StraightMoveElasticLocal(back, back.Position with { X = 0 }, 0.2f, 0.01f));
    }

    Steps Enrich(LidJewel jewel)
    {
        yield return Start(jewel.Fill());
        Sound.Play(SfxId.Bump, "merge-4");
        Explode(jewel, Bursts.RedStone, Bursts.FlashRing);
        jewel.GrowTogether();
        yield return Seconds(0.3);
    }

    // ---- theirs

    Steps Awarding()
    {
        Button.Appear();
        Say(Game.ProSv.PrevPort switch { PortraitId.Old => Texts.TheElderPortraitS, PortraitId.Knight => Texts.TheKnightPortraitS, _ => Texts.TheLadySCruelty });
        back.Text = Texts.Ok;
        back.X = 0;
        newest?.IsHidden = true;
        yield return Arrived;
        yield return Seconds(0.5);
        if (newest != null) yield return Start(SetDown(newest));
        yield return Choose();
        Stones.PortraitHasShownIt();
    }

    /// <summary>It comes down heavily, and stays larger than the others.</summary>
    Steps SetDown(Sprite stone)
    {
        var light = Board.Add(new Sprite("glow-candle", 5, 5) { Position = stone.Position + new Vector3(0, stone.Height * 0.75f, 0), Alpha = 0 });
        stone.IsHidden = false;
        light.DrawOrder = stone.DrawOrder = 1;
        Board.Add(stone);                                       // before its light
        yield return Start(Effects.ChangeScaleElastic(stone, 6, 1.5f, 0.3f));
        Sound.Play(SfxId.Bump, "merge-grave");
        Explode(light, Bursts.GrayStone, Bursts.TorchExplosion, Bursts.FlashRing);
        Start(Effects.ChangeAlphaElastic(light, 0, 1, 0.05f));
    }
}
