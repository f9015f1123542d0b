namespace VellowMere;

/// <summary>A button that can be pressed once after each <see cref="Arm"/>. For a second, it ignores a press that follows another within 0.5 s.</summary>
public class MsgBoxBtn : Sprite, IButton
{
    readonly Label label;
    readonly Sprite keyCap = new("", 0, 0.53f) { DrawOrder = 2 };
    readonly float fontSize;
    Action? onPressed;
    bool isFocused, isDown, isGuarded;
    double armedAt;

    public MsgBoxBtn(string text, float width, float height, float fontSize = 0.58f) : base("button", width, height)
    {
        HitArea = new(width, height);
        Pressed = Press;
        this.fontSize = fontSize;
        Children.Add(label = new() { TextColour = Palette.Gold, DrawOrder = 1, LineHeight = 0.95f });
        Children.Add(keyCap);
        keyCap.Position = new(width / 2 - 0.4f * fontSize, 0.05f - height / 2);
        keyCap.UniformScale = fontSize / 0.65f;
        Text = text;
    }

    /// <summary>Shown without tags for colour and size, and shrunk to fit.</summary>
    public string Text
    {
        get;
        set
        {
            field = value;
            label.Text = Markup.StripTags(value);
            label.ShrinkToFit(fontSize, Width - 1.1f, 0.68f * Height);
        }
    }

    public bool CanBePressed => onPressed != null && !IsHidden;
    public bool IsFocused { set { isFocused = value; UpdateLook(); } }

    /// <summary>Enables the button for one press; null disables it. If `isGuarded`, a press only counts if the player has pressed nothing for half a second.</summary>
    public void Arm(Action? onPressed, bool isGuarded = false)
    {
        (this.onPressed, this.isGuarded) = (onPressed, isGuarded);
        armedAt = World.RealTime;
        isDown = false;
        UpdateLook();
    }

    public void Press()
    {
        if (onPressed is not { } handler) return;
        if (isGuarded ? !World.Input.IsDeliberatePress(armedAt) : World.Input.IsAccidentalPress(armedAt)) return;
        onPressed = null;
        isDown = true;
        UpdateLook();
        handler();
    }

    void UpdateLook()
    {
        Picture = isFocused || isDown ? "button-chosen" : "button";
        (keyCap.Picture, keyCap.Width) = isFocused || isDown ? ("cap-enter", 0.62f) : ("cap-esc", 0.75f);
        keyCap.IsHidden = !isFocused && !isDown && !(CanBePressed && FindAncestor<Window>()?.EscapeButton == this);
        label.Position = new(0, isDown ? -0.04f : 0);
    }
}
