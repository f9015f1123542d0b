/*
 * Shows a portrait with its name plate and reports a valid press to the callback given by its
 * creator. Setting IsFocused or IsEnabled mostly stores state, and Animate, repeated every step,
 * eases the picture towards it. The alpha of the spotlight is the shared measure of focus: the
 * size and the glow of the eyes are derived from it.
 */
namespace VellowMere;

/// <summary>A portrait in the corridor that the player can choose to fight. Lit while focused.</summary>
public class PortraitSelect : Node, IButton
{
    const float FocusGrowth = 0.06f;

    readonly Sprite spotlight = new("hall-spot", 9.6f, 12) { Y = -1.45f, Alpha = 0 };
    readonly Node portraitAndPlate = new();
    readonly HallNamePlate namePlate;
    readonly HallWall wall;
    readonly Action<PortraitSelect> onPressed;
    bool isFaceAnimated = true;
    double enabledAt;

    public PortraitSelect(PortraitId portraitId, HallWall wall, Action<PortraitSelect> onPressed)
    {
        (this.wall, this.onPressed) = (wall, onPressed);
        Figure = new(portraitId);
        Figure.DevilLightOnOff(true);
        Figure.ShowSavedProgress();
        namePlate = new(portraitId) { Y = -HallNamePlate.DistanceBelowPortrait };
        HitArea = new(PortraitFigure.DefaultWidth, 7.5f, 0, -0.75f);
        Pressed = Press;
        Add(spotlight);
        Add(portraitAndPlate);
        portraitAndPlate.Add(Figure);
        portraitAndPlate.Add(namePlate);
    }

    public PortraitFigure Figure { get; }
    public PortraitId PortraitId => Figure.PortraitId;

    /// <summary>Whether the player can choose a portrait now.</summary>
    public bool IsEnabled
    {
        private get;
        // Each assignment restarts the time that Press checks, even if the value stays the same.
        // Disabling does not stop the face; enabling starts it again after a press.
        set
        {
            field = value;
            enabledAt = World.RealTime;
            isFaceAnimated |= value;
        }
    }

    public bool CanBePressed => IsEnabled && !Figure.HasFallen;
    public bool IsFocused { private get; set { field = value; namePlate.IsHighlighted = value; } }

    /// <summary>Chooses the portrait. Ignores rapid presses until it has been enabled for a second: the player may still be skipping the story.</summary>
    public void Press()
    {
        if (!CanBePressed || World.Input.IsAccidentalPress(enabledAt)) return;
        // Cleared before the callback, so that Animate no longer sets eyes and mood and the
        // callback's code can do so.
        isFaceAnimated = false;
        onPressed(this);
    }

    protected override void OnCreated() => RepeatEvery(Step, Animate);

    void Animate()
    {
        if (isFaceAnimated && !Figure.HasFallen) AnimateFace();
        // Covers 15% of the gap per step: 0, 0.15, 0.2775 and so on. Fading out would never quite
        // reach 0, so values below 0.01 are cut off.
        var light = spotlight.Alpha + ((IsFocused ? 1 : 0) - spotlight.Alpha) * 0.15f;
        spotlight.Alpha = light < 0.01f ? 0 : light;
        portraitAndPlate.UniformScale = 1 + FocusGrowth * spotlight.Alpha;
    }

    void AnimateFace()
    {
        // Without focus the eyes glow between 0.15 and 0.65, shifted by the portrait's id so that
        // they don't all pulse together. The spotlight sets a lower limit, so a focused portrait
        // reaches full glow.
        var glow = MathF.Max(spotlight.Alpha, 0.4f + 0.25f * FastMath.Sin((float)World.Time * 1.1f + 2 * (int)PortraitId));
        Figure.EyeBrightness += (glow - Figure.EyeBrightness) * 0.1f;
        Figure.Mood = RunClock.IsLastHour || wall.IsLightningVisible ? Mood.Mocking : Mood.Neutral;
    }
}
