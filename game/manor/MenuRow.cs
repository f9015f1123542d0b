namespace VellowMere;

/// <summary>A row of the settings menu, with a bell, and a lamp if it is a switch. Hidden while its text is empty.</summary>
public class MenuRow : Node, IButton
{
    const float Width = 9, Height = 1;

    readonly Func<string> getText;
    readonly Action<MenuRow> onPressed;
    readonly double bellPitch;
    readonly Sprite plate = new("menu-row", Width, Height), icon, switchLamp = new("menu-on", 0.84f, 0.84f) { X = 3.52f };
    readonly Label label = new() { X = -2.95f, Align = Align.Left };
    readonly Sprite bell = new("menu-bell", 1.42f, 1.34f) { Pivot = new(84 / 144f, 96 / 136f), Position = new(-5.38f, 0.256f) };
    Coroutine? ringRoutine, replyRoutine;
    string? reply;
    bool isFocused;

    public MenuRow(string iconName, float y, int bellSemitones, Func<string> getText, Action<MenuRow> onPressed)
    {
        (this.getText, this.onPressed) = (getText, onPressed);
        bellPitch = Math.Pow(2, bellSemitones / 12.0);
        Position = new(-7.1f, y);
        HitArea = new(Width, Height);
        Pressed = Press;
        Add(new Sprite("menu-spring", 1.42f, 1.34f) { Position = new(-5.5f, -0.02f) });
        Add(bell);
        Add(plate);
        Add(icon = new($"sign-{iconName}", 0.66f, 0.66f) { X = -3.62f });
        Add(label);
        Add(switchLamp);
    }

    /// <summary>Returns whether the switch is on. Null: the row is no switch.</summary>
    public Func<bool>? IsOn { get; init; }
    /// <summary>Returns whether the row can be pressed now.</summary>
    public Func<bool> IsEnabled { get; init; } = () => true;

    public bool CanBePressed => getText() != "" && IsEnabled();
    public bool IsFocused { set => isFocused = value; }

    public void Press()
    {
        if (!CanBePressed)
        {
            SoundManager.PlaySound(SfxId.Chain, "tug");
            return;
        }
        onPressed(this);
        SoundManager.UpdateVolumes();
        Game.SaveLocalGameData(SaveSection.MENU);
        SoundManager.PlaySound(SfxId.Move, "note", pitch: bellPitch);
        Restart(ref ringRoutine, SwingBell());
    }

    /// <summary>Shows another text in the row for two seconds.</summary>
    public void ShowTemporaryText(string text) => Restart(ref replyRoutine, ShowReplySteps(text));

    Steps ShowReplySteps(string text)
    {
        reply = text;
        yield return RealSeconds(2);
        reply = null;
    }

    protected override void OnCreated() => RepeatEvery(Frame, UpdateLook);  // settings can also change without a press

    void UpdateLook()
    {
        IsHidden = getText() == "";
        var canBePressed = CanBePressed;
        (plate.Picture, label.TextColour) =
            !canBePressed ? ("menu-row-off", Palette.Straw)
            : isFocused ? ("menu-row-chosen", Palette.Parchment)
            : ("menu-row", Palette.Gold);
        icon.Alpha = canBePressed ? 1 : 0.35f;
        switchLamp.IsHidden = IsOn == null;
        switchLamp.Picture = IsOn?.Invoke() == true ? "menu-on" : "menu-off";
        var shownText = reply ?? getText();
        if (isFocused) shownText = Markup.StripTags(shownText);  // red text cannot be read on the red plate
        if (label.Text == shownText) return;
        label.Text = shownText;
        label.ShrinkToFit(0.54f, IsOn == null ? 7 : 5.9f);
    }

    Steps SwingBell()
    {
        const double seconds = 1.1;
        for (var from = World.RealTime; World.RealTime - from is var time && time < seconds;)
        {
            bell.Rotation = 16 * MathF.Sin((float)(time / seconds * 6 * Math.PI)) * (1 - (float)(time / seconds));
            yield return Frame;
        }
        bell.Rotation = 0;
    }
}
