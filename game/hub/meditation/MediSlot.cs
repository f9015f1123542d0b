/*
 * Draws one ability on the clock and decides whether it can be pressed. It keeps no level or time
 * of its own: UpdateLook reads them anew from the save and the timers, and runs once a second from
 * the window as well as after a selection or an unlock. The window sets IsSelected and starts
 * PlayUnlock, which holds back an opening that the save already knows of.
 */
namespace VellowMere;

/// <summary>An ability on the meditation clock, with its level or a countdown. Most unlock on a certain day of a run.</summary>
public class MediSlot : FeatureWindowButton
{
    const float Diameter = 2.15f;
    const int ProgressDotCount = 12;

    readonly Node content = new();
    readonly Sprite glow = new("glow-candle", 5.4f, 5.4f) { Alpha = 0 };
    readonly Sprite plate = new("medi-slot", Diameter, Diameter), icon, focusFrame = new("medi-slot-marked", Diameter, Diameter);
    readonly Sprite ribbon = new("medi-time", 2, 0.64f), levelBadge = new("medi-level", 0.76f, 0.76f) { Position = new(0.71f, -0.71f) };
    readonly Label timeLabel = new("", 0.42f) { Font = Font.Numbers, TextColour = Palette.Parchment };
    readonly Label levelLabel = new("", 0.5f) { Font = Font.Numbers, TextColour = Palette.Parchment };
    readonly Label upgradingLabel = new(Texts.Upgrading) { Y = -0.09f, TextColour = Palette.Parchment, OutlineWidth = 0.16f };
    readonly Label questionMark = new("?", 1) { Font = Font.Numbers, TextColour = Palette.Parchment, OutlineWidth = 0.16f };
    readonly Sprite[] progressDots = new Sprite[ProgressDotCount];
    Coroutine? scaleRoutine, glowRoutine;
    /// <summary>
    /// Keeps the slot closed in PlayUnlock's first 0.6 seconds, although MediSlotIndex already
    /// counts it as open.
    /// </summary>
    bool isUnlocking;

    public MediSlot(MediKind kind) : base(Diameter, Diameter)
    {
        Kind = kind;
        Add(glow);
        Add(content);
        icon = new($"medi-{Info.Picture}", Diameter * 0.53f, Diameter * 0.53f);
        content.Add(plate);
        content.Add(icon);
        for (var i = 0; i < ProgressDotCount; i++)
        {
            progressDots[i] = new("medi-ember", 0.385f, 0.385f) { Y = 1.02f };
            // The dot sits 1.02 above the centre of its own node, so turning that node by 30
            // degrees more each time spreads the dots clockwise along the rim.
            content.Add(new Node { Rotation = -30 * i, Children = { progressDots[i] } });
        }
        levelBadge.Add(levelLabel);
        ribbon.Add(timeLabel);
        upgradingLabel.ShrinkToFit(0.38f, 1.7f);
        content.AddAll(levelBadge, upgradingLabel, ribbon, questionMark, focusFrame);
    }

    public MediKind Kind { get; }
    public MediInfo Info => Meditation.InitializeSingleMediData((int)Kind, Game.MedSv.MediLvl[(int)Kind]);

    /// <summary>
    /// Kinds open in the order of their numbers: with MediSlotIndex at 4, kinds 0 to 3 are open.
    /// </summary>
    bool IsUnlocked => (int)Kind < Game.MedSv.MediSlotIndex && !isUnlocking;
    public override bool CanBePressed => IsUnlocked;

    /// <summary>Whether this is the ability that the window describes.</summary>
    public bool IsSelected
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            DrawOrder = value ? 1 : 0;
            // Both effects begin at the present alpha and scale, so a change of mind halfway does
            // not make the slot jump.
            Restart(ref glowRoutine, VisualEffect.ChangeAlphaElastic(glow, glow.Alpha, value ? 0.9f : 0, 0.2f));
            Restart(ref scaleRoutine, VisualEffect.ChangeScaleElastic(content, content.Scale.X, value ? 1.12f : 1, 0.3f));
            UpdateLook();
        }
    }

    protected internal override void UpdateLook()
    {
        var info = Info;
        var timer = Meditation.FindTimerOfKind(Kind);
        var isRunning = timer >= 0;
        var isAtMaxLevel = info.Level >= info.MaxLevel;
        // The first match wins: a running slot looks running even when selected, and a selected
        // one at its highest level looks chosen, while the ribbon still tells that it is full.
        plate.Picture =
            !IsUnlocked ? "medi-slot-closed"
            : isRunning ? "medi-slot-running"
            : IsSelected ? "medi-slot-chosen"
            : isAtMaxLevel ? "medi-slot-full"
            : "medi-slot";
        icon.IsHidden = !IsUnlocked;
        icon.Alpha = isRunning ? 0.45f : 1;
        focusFrame.IsHidden = !IsFocused || !CanBePressed;
        // Marks the next one to open; with all twelve open, no number matches.
        questionMark.IsHidden = (int)Kind != Game.MedSv.MediSlotIndex;
        upgradingLabel.IsHidden = !isRunning;
        levelBadge.IsHidden = !IsUnlocked || isRunning || isAtMaxLevel;
        levelLabel.Text = $"{info.Level}";
        levelLabel.ShrinkToFit(0.5f, 0.56f);
        ribbon.IsHidden = !IsUnlocked || !isRunning && !isAtMaxLevel;
        (ribbon.Width, ribbon.Y) = isRunning ? (2, -0.68f) : (1.5f, -0.72f);
        timeLabel.Text = isRunning ? FormatCountdown(Meditation.GetTimeLeft(timer)) : Markup.StripTags(Texts.Max);
        timeLabel.ShrinkToFit(0.42f, ribbon.Width - 0.4f);
        var minutes = Meditation.GetMediUpgradeTargetTime(Meditation.GetUpgradeCost(info));
        var left = isRunning ? Meditation.GetTimeLeft(timer).TotalMinutes / minutes : 0;
        // Rounds up: with half the time left dots 0 to 5 stay, with 0.51 of it dot 6 does too. An
        // overdue timer gives a negative share and hides them all.
        for (var i = 0; i < ProgressDotCount; i++) progressDots[i].IsHidden = i >= left * ProgressDotCount;
    }

    /// <summary>
    /// Whole hours go on past a day, so 1 day and 2 hours reads 26:00:00.
    /// </summary>
    static string FormatCountdown(TimeSpan left) => left < TimeSpan.Zero ? "00:00:00" : $"{(int)left.TotalHours:00}:{left:mm\\:ss}";

    public Steps PlayUnlock()
    {
        isUnlocking = true;
        yield return Seconds(0.6);
        isUnlocking = false;
        UpdateLook();
        var blades = content.Add(new Sprite("medi-slot-closed", Diameter, Diameter));
        SoundManager.PlaySound(SfxId.Spin, "stop", 0.5);
        // About 34 steps and 204 degrees; the square makes the cover shrink fast at first and
        // slowly at the end, baring the open slot drawn beneath it.
        for (var part = 1f; part > 0; part -= 0.03f)
        {
            blades.UniformScale = part * part;
            blades.Rotation += 6;
            yield return Step;
        }
        blades.Destroy();
    }
}
