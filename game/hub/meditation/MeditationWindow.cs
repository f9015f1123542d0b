/*
 * Runs the meditation window: the player picks a slot, reads about it on the scroll and pays to
 * start an upgrade or to finish it. Run waits for buttons, while UpdateEverySecond ends due
 * upgrades and redraws slots, hands and button beside it. Both work on the timers in the save, so
 * nothing here needs to remember what is running; selectedSlot is the one choice they share. Slots
 * are indexed by the number of their kind, and hands by the number of their timer.
 */
namespace VellowMere;

/// <summary>A clock with twelve abilities to upgrade. Most upgrades take time, and three can run at once.</summary>
public class MeditationWindow : FeatureWindow
{
    const float ChainLength = 13.5f, SlotRadius = 4.5f;

    /// <summary>
    /// The clock's origin is the upper end of its chain, 13.5 above the face, and its parts are
    /// placed downwards from there. So rotating this node swings the face like a pendulum.
    /// </summary>
    readonly Node clock = new() { Position = new(-6.75f, 0.1f + ChainLength) }, scroll = new() { X = -7 };
    readonly MediClockHand[] clockHands = [new(0), new(1), new(2)];
    /// <summary>
    /// Built in the order of the enum's values, which run from 0 without gaps; slots[kind] relies
    /// on that.
    /// </summary>
    readonly MediSlot[] slots = [.. Enum.GetValues<MediKind>().Select(kind => new MediSlot(kind))];
    readonly Label promptLabel = new() { Position = new(0, 2.55f), Align = Align.Left, TextColour = Palette.Wine };
    readonly Label descriptionLabel = new() { Position = new(0, 1.65f), PivotY = 1, Align = Align.Left, TextColour = Palette.Ink };
    readonly PriceButton upgradeButton = new(Texts.Upgrade) { Position = new(2.6f, -2.3f), IsEnabled = false };
    readonly PriceButton backButton = new(Texts.Back) { Position = new(7.9f, -2.3f) };
    MediSlot? selectedSlot;

    public MeditationWindow(FeatureButton button) : base(button, new(0, -1))
    {
        Content.Add(scroll);
        scroll.Add(new Sprite("medi-scroll", 15.6f, 9.62f) { Position = new(4.85f, 0.1f) });
        scroll.AddAll(promptLabel, descriptionLabel, upgradeButton, backButton);
        Content.Add(clock);
        for (var i = 0; i < 3; i++) clock.Add(new Sprite("medi-chain", 1, 4) { Y = 7.9f + 3.95f * i - ChainLength });
        var face = clock.Add(new Sprite("medi-clock", 12.5f, 12.5f) { Y = -ChainLength });
        foreach (var hand in clockHands) face.Add(hand);
        face.Add(new Sprite("medi-man", 4.25f, 4.55f) { Y = 0.25f });
        foreach (var slot in slots) face.Add(slot).Position = GetSlotPosition(GetClockAngle(slot));
        face.Add(new Sprite("cap-arrows", 1.05f, 0.64f) { Position = new(3.05f, -5.2f) });
        EscapeButton = backButton;
        ShowPrompt(Texts.ChooseTheAbilityTo);
    }

    /// <summary>
    /// Halfway between the hours: kind 0 at 15 degrees, kind 11 at 345.
    /// </summary>
    static float GetClockAngle(MediSlot slot) => 15 + 30 * (int)slot.Kind;
    /// <summary>
    /// Sine gives X and cosine Y because the angle runs clockwise from 12 o'clock: 75 degrees gives
    /// about (4.35, 1.16).
    /// </summary>
    static Vector2 GetSlotPosition(float angle) =>
        SlotRadius * new Vector2(MathF.Sin(angle * MathF.PI / 180), MathF.Cos(angle * MathF.PI / 180));

    void ShowPrompt(string text)
    {
        promptLabel.Text = text;
        promptLabel.ShrinkToFit(0.6f, 11.2f);
    }

    protected override Steps Run()
    {
        // Must be read before UpdateSlotCount raises it. If it goes from 4 to 6, slots 4 and 5
        // play their unlocking; if it stays, the range is empty.
        var known = Game.MedSv.MediSlotIndex;
        Meditation.UpdateSlotCount();
        foreach (var slot in slots.Take(known..Game.MedSv.MediSlotIndex)) Start(slot.PlayUnlock());
        Start(VisualEffect.StraightMoveElasticLocal(scroll, Vector2.Zero, 0.12f, 0.01f));
        Start(SwingClock());
        Start(UpdateEverySecond());
        yield return ExplainOnce(Lesson.Meditation, Thresholds.StartAllLvlMedi);
        while (true)
        {
            yield return WaitForButton();
            if (PressedButton == backButton) break;
            // Apart from the back button and the slots, the press can only be the upgrade
            // button's. That one is disabled until a slot is selected, hence the selectedSlot!
            // below.
            if (PressedButton is MediSlot slot)
            {
                Select(slot);
                // not if it finishes a running upgrade: pressing Enter twice would pay for that, too
                if (upgradeButton.CanBePressed && Meditation.FindTimerOfKind(slot.Kind) < 0) FocusedButton = upgradeButton;
            }
            else if (upgradeButton.TryPay()) StartOrFinishUpgrade(selectedSlot!);
        }
    }

    Steps SwingClock()
    {
        // The swing shrinks by a hundredth each step, from 3 degrees to under 0.05 in about 400
        // steps.
        for (var far = 3f; far > 0.05f; far *= 0.99f)
        {
            clock.Rotation = far * FastMath.Sin((float)World.Time * 2.2f);
            yield return Step;
        }
    }

    Steps UpdateEverySecond()
    {
        foreach (var slot in slots) slot.UpdateLook();
        yield return OpenAnimation;                             // so that the player sees which upgrades have ended meanwhile
        while (true)
        {
            // While a press waits to be handled, due upgrades wait for a later round, as ending
            // one could change what the pressed button does and costs.
            if (PressedButton == null) FinishDueUpgrades();
            foreach (var slot in slots) slot.UpdateLook();
            UpdateClockHands();
            UpdateUpgradeButton();
            yield return RealSeconds(1);
        }
    }

    void FinishDueUpgrades()
    {
        for (var timer = 0; timer < clockHands.Length; timer++)
        {
            var kind = Game.MedSv.MediUpTimeNum[timer];
            // A negative kind marks a free timer. At exactly zero it still waits for the next
            // round.
            if (kind < 0 || Meditation.GetTimeLeft(timer) >= TimeSpan.Zero) continue;
            // Before the report, which is to carry the new level.
            Meditation.UpgradeMedi(kind, timer);
            Game.Uam.ReportMediUpgrade(kind, Game.MedSv.MediLvl[kind]);
            PlayUpgradeEffect(slots[kind]);
            // If this slot is selected, the button turns from finishing the upgrade to buying the
            // next level, and a press meant for the one must not pay for the other.
            GuardNextPayment();
        }
    }

    static void PlayUpgradeEffect(MediSlot slot)
    {
        SoundManager.PlaySound(SfxId.Bump, "merge-2");
        PlayBursts(slot, Particles.TorchExplosion, Particles.FlashRing);
    }

    void UpdateClockHands()
    {
        // A free timer gives null, and its hand hangs down. PointTo starts no new turn while the
        // hand is still moving; the call a second later makes up for it.
        for (var timer = 0; timer < clockHands.Length; timer++)
            clockHands[timer].PointTo(Game.MedSv.MediUpTimeNum[timer] is >= 0 and var kind ? GetClockAngle(slots[kind]) : null);
    }

    void Select(MediSlot slot)
    {
        selectedSlot = slot;
        foreach (var other in slots) other.IsSelected = other == slot;
        Start(VisualEffect.ChangeAlphaElastic(descriptionLabel, 0, 1, 0.2f));
        UpdateUpgradeButton();
    }

    void UpdateUpgradeButton()
    {
        // Before the first selection the button stays disabled and the description empty.
        if (selectedSlot?.Info is not { } info) return;
        var timer = Meditation.FindTimerOfKind(info.Kind);
        var isAtMaxLevel = info.Level >= info.MaxLevel;
        var hasNoFreeTimer = Meditation.FindFreeTimer() < 0;
        var price = Meditation.GetUpgradeCost(info);
        descriptionLabel.Text = info.Description.WithBoldNumbers();
        descriptionLabel.ShrinkToFit(0.56f, 11.4f, 2.6f);
        upgradeButton.Text = timer >= 0 || Meditation.IsInstant(info.Kind) ? Texts.FinishUpgradeNow : Texts.Upgrade;
        upgradeButton.CostsBlueFragments = info.CostsBlueFragments;
        upgradeButton.Price = timer >= 0 ? Meditation.GetSpeedUpCost(price, timer) : price;
        // Below the highest level, a running upgrade can be finished even with all three timers
        // taken, and an instant one needs no timer. Others need a free one.
        upgradeButton.IsEnabled = !isAtMaxLevel && (timer >= 0 || !hasNoFreeTimer || Meditation.IsInstant(info.Kind));
        ShowPrompt(hasNoFreeTimer ? Texts.YouCanOnlyDo : Texts.ChooseTheAbilityTo);
    }

    /// <summary>Starts an upgrade that has been paid for, or finishes it if it is running or needs no time.</summary>
    void StartOrFinishUpgrade(MediSlot slot)
    {
        var kind = (int)slot.Kind;
        // Looked up once, before UpgradeMedi frees the timer, since the report below still has to
        // know whether one was running.
        var timer = Meditation.FindTimerOfKind(slot.Kind);
        if (timer < 0 && !Meditation.IsInstant(slot.Kind))
        {
            // The button still holds the price just paid; UpdateUpgradeButton below replaces it
            // with the cost of finishing at once. A free timer exists here, or the button would
            // have been disabled.
            Meditation.StartUpgradeTimer(Meditation.FindFreeTimer(), slot.Kind, upgradeButton.Price!.Value);
            SoundManager.PlaySound(SfxId.Ring, "hour", 0.7);
            PlayBursts(slot, Particles.TorchExplosion, Particles.FlashRing);
            FocusedButton = slot;
            GuardNextPayment();                                 // the button now finishes the upgrade at once
        }
        else
        {
            Meditation.UpgradeMedi(kind, timer);
            PlayUpgradeEffect(slot);
        }
        // Reports an upgrade finished ahead of its time; a new start and an instant upgrade both
        // have -1 here.
        if (timer >= 0) Game.Uam.ReportMediInUpgrade(kind, Game.MedSv.MediLvl[kind]);
        UpdateClockHands();
        UpdateUpgradeButton();
    }
}
