namespace VellowMere;

/// <summary>The red button in the corner that opens the menu and closes it again.</summary>
public class MenuBtn : Sprite, IButton
{
    const float Diameter = 1.25f;
    /// <summary>Position relative to the centre of the view.</summary>
    public static readonly Vector2 CornerPosition = new(13.35f, 7.15f);

    readonly Action onPressed;
    readonly Sprite glow = new("glow-candle", 5, 5) { DrawOrder = -1, IsHidden = true };
    readonly Sprite keyCap, enterKeyCap = new("cap-enter", 0.52f, 0.44f) { IsHidden = true };

    /// <summary>Creates the button that opens the menu.</summary>
    public MenuBtn() : this("cap-m", 0.52f, () => World.Current.Add(new Menu())) => KeyPressed = key =>
    {
        if (key == Key.Menu) Press();
        return key == Key.Menu;
    };

    /// <summary>Creates a button that closes the menu or one of its windows.</summary>
    public MenuBtn(Action close) : this("cap-esc", 0.63f, close) =>
        (Position, DrawOrder) = (CornerPosition, 1);            // the glow lies between the background and the button

    MenuBtn(string cap, float capWidth, Action onPressed) : base("menu-button", Diameter, Diameter)
    {
        this.onPressed = onPressed;
        HitArea = new(Diameter, Diameter);
        Pressed = Press;
        keyCap = new(cap, capWidth, 0.44f);
        keyCap.Position = enterKeyCap.Position = new(0.48f, -0.55f);
        AddAll(glow, keyCap, enterKeyCap);
    }

    public bool CanBePressed => true;
    public bool IsFocused
    {
        set
        {
            UniformScale = value ? 1.12f : 1;
            glow.IsHidden = enterKeyCap.IsHidden = !value;
            keyCap.IsHidden = value;
        }
    }

    public void Press()
    {
        SoundManager.PlaySound(SfxId.Move);
        onPressed();
    }
}
