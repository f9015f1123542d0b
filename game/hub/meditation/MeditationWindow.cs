namespace VellowMere;

/// <summary>A clock with an ability at each hour, and the man in the middle of it. Most take their time to get better, three at once.</summary>
public class MeditationWindow : FeatureWindow
{
    /// <summary>The chain is fixed this far above the clock's middle.</summary>
    const float Chain = 13.5f, HourRadius = 4.5f;

    readonly Node clock = new() { Position = new(-6.75f, 0.1f + Chain, 0) }, paper = new() { X = -7 };
    readonly MediHand[] hands = [new(0), new(1), new(2)];
    readonly MediSlot[] slots = [.. Enum.GetValues<MediKind>().Select(kind => new MediSlot(kind))];
    readonly Label prompt = new() { Position = new(0, 2.55f, 0), Align = Align.Left, TextColour = Palette.Wine };
    readonly Label description = new() { Position = new(0, 1.65f, 0), PivotY = 1, Align = Align.Left, TextColour = Palette.Ink };
    readonly PriceButton upgrade = new(Texts.Upgrade) { Position = new(2.6f, -2.3f, 0), Offered = false }, back = new(Texts.Back) { Position = new(7.9f, -2.3f, 0) };
    MediSlot? picked;

    public MeditationWindow(FeatureButton button) : base(button, new(0, -1))
    {
        Board.Add(paper);
        paper.AddAll(new Sprite("medi-scroll", 15.6f, 9.62f) { Position = new(4.85f, 0.1f, 0) }, prompt, description, upgrade, back);
        Board.Add(clock);
        for (var i = 0; i < 3; i++) clock.Add(new Sprite("medi-chain", 1, 4) { Y = 7.9f + 3.95f * i - Chain });
        var face = clock.Add(new Sprite("medi-clock", 12.5f, 12.5f) { Y = -Chain });
        foreach (var hand in hands) face.Add(hand);
        face.Add(new Sprite("medi-man", 4.25f, 4.55f) { Y = 0.25f });
        foreach (var slot in slots) face.Add(slot).Position = PlaceOf(Hour(slot));
        face.Add(new Sprite("cap-arrows", 1.05f, 0.64f) { Position = new(3.05f, -5.2f, 0) });
        Back = back;
        Say(Texts.ChooseTheAbilityTo);
    }

    static float Hour(MediSlot slot) => 15 + 30 * (int)slot.Kind;
    static Vector3 PlaceOf(float hour) => HourRadius * new Vector3(MathF.Sin(hour * MathF.PI / 180), MathF.Cos(hour * MathF.PI / 180), 0);

    void Say(string text)
    {
        prompt.Text = text;
        prompt.ShrinkToFit(0.6f, 11.2f);
    }

    protected override Steps Play()
    {
        var known = Game.MedSv.MediSlotIndex;
        Meditations.UpdateSlotCount();
        foreach (var slot in slots.Take(known..Game.MedSv.MediSlotIndex)) Start(slot.Open());
        Start(Effects.StraightMoveElasticLocal(paper, Vector3.Zero, 0.12f, 0.01f));
        Start(Swing());
        Start(CountDown());
        yield return Explain(Tip.Meditation, Thresholds.StartAllLvlMedi);
        while (true)
        {
            yield return Choose();
            if (Chosen == back) break;
            if (Chosen is MediSlot slot)
            {
                Pick(slot);
                if (upgrade.IsOffered && Meditations.FindTimerOfKind(slot.Kind) < 0) Marked = upgrade;      // nobody pays for haste by the key that has started it
            }
            else if (upgrade.Pay()) Upgrade(picked!);
        }
    }

    /// <summary>It has come flying on its chain, and needs a while to hang still.</summary>
    Steps Swing()
    {
        for (var far = 3f; far > 0.05f; far *= 0.99f)
        {
            clock.Rotation = far * FastMath.Sin((float)World.Time * 2.2f);
            yield return Step;
        }
    }

    /// <summary>On the player's clock, also while the menu is open. What has been pressed is done first.</summary>
    Steps CountDown()
    {
        foreach (var slot in slots) slot.Paint();
        yield return Arrived;                                   // what has got better meanwhile bursts where it is seen
        while (true)
        {
            if (Chosen == null) EndTimers();
            foreach (var slot in slots) slot.Paint();
            PointHands();
            ShowOffer();
            yield return RealSeconds(1);
        }
    }

    void EndTimers()
    {
        for (var timer = 0; timer < hands.Length; timer++)
        {
            var kind = Game.MedSv.MediUpTimeNum[timer];
            if (kind < 0 || Meditations.TimeLeft(timer) >= TimeSpan.Zero) continue;
            Meditations.UpgradeMedi(kind, timer);
            Game.Uam.ReportMediUpgrade(kind, Game.MedSv.MediLvl[kind]);
            Improve(slots[kind]);
            OfferHasChanged();
        }
    }

    static void Improve(MediSlot slot)
    {
        Sound.Play(SfxId.Bump, "merge-2");
        Explode(slot, Bursts.TorchExplosion, Bursts.FlashRing);
    }

    void PointHands()
    {
        for (var timer = 0; timer < hands.Length; timer++)
            hands[timer].PointTo(Game.MedSv.MediUpTimeNum[timer] is >= 0 and var kind ? Hour(slots[kind]) : null);
    }

    void Pick(MediSlot slot)
    {
        picked = slot;
        foreach (var other in slots) other.Picked = other == slot;
        Start(Effects.ChangeAlphaElastic(description, 0, 1, 0.2f));
        ShowOffer();
    }

    /// <summary>What the button does for the ability that is picked, and its price at this moment.</summary>
    void ShowOffer()
    {
        if (picked?.Info is not { } info) return;
        var timer = Meditations.FindTimerOfKind(info.Kind);
        var (full, noTimer) = (info.Level >= info.MaxLevel, Meditations.FindFreeTimer() < 0);
        var price = Meditations.GetUpgradeCost(info);
        description.Text = info.Description.StrongNumbers();
        description.ShrinkToFit(0.56f, 11.4f, 2.6f);
        upgrade.Text = timer >= 0 || Meditations.IsInstant(info.Kind) ? Texts.FinishUpgradeNow : Texts.Upgrade;
        upgrade.Blue = info.Blue;
        upgrade.Price = timer >= 0 ? Meditations.GetSpeedUpCost(price, timer) : price;
        upgrade.Offered = !full && (timer >= 0 || !noTimer || Meditations.IsInstant(info.Kind));
        if (noTimer) Say(Texts.YouCanOnlyDo);
    }

    /// <summary>It has been paid for.</summary>
    void Upgrade(MediSlot slot)
    {
        var (kind, timer) = ((int)slot.Kind, Meditations.FindTimerOfKind(slot.Kind));
        if (timer < 0 && !Meditations.IsInstant(slot.Kind))
        {
            Meditations.StartTimer(Meditations.FindFreeTimer(), slot.Kind, upgrade.Price!.Value);
            Sound.Play(SfxId.Ring, "hour", 0.7);
            Explode(slot, Bursts.TorchExplosion, Bursts.FlashRing);
            Marked = slot;
            OfferHasChanged();                                  // to haste
        }
        else
        {
            Meditations.UpgradeMedi(kind, timer);
            Improve(slot);
        }
        if (timer >= 0) Game.Uam.ReportMediInUpgrade(kind, Game.MedSv.MediLvl[kind]);
        PointHands();
        ShowOffer();
    }
}
