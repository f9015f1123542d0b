namespace VellowMere;

/// <summary>The red button in the corner. It opens the menu, and there it closes it again; its key is on its rim.</summary>
public class MenuBtn : Sprite, IChoice
{
    const float Across = 1.25f;
    /// <summary>From the middle of the view, where the corridor's wallets and clock are in line with it.</summary>
    public static readonly Vector3 Corner = new(13.35f, 7.15f, 0);

    readonly Action press;

    public MenuBtn() : this("cap-m", 0.52f, () => World.Current.Add(new Menu())) => KeyPressed = key =>
    {
        if (key == Key.Menu) Press();
        return key == Key.Menu;
    };

    /// <summary>Closes what the menu has opened, or the menu.</summary>
    public MenuBtn(Action close) : this("cap-esc", 0.63f, close) => Position = Corner;

    MenuBtn(string cap, float capWidth, Action press) : base("menu-button", Across, Across)
    {
        this.press = press;
        HitArea = new(Across, Across);
        Pressed = Press;
        Add(new Sprite(cap, capWidth, 0.44f) { Position = new(0.48f, -0.55f, 0) });
    }

    public bool IsOffered => true;
    public bool IsMarked { set => UniformScale = value ? 1.12f : 1; }

    public void Press()
    {
        Sound.Play(SfxId.Move);
        press();
    }
}
