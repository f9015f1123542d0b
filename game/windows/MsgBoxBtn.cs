namespace VellowMere;

/// A button for one press: it looks pressed at once, tells whoever armed it, and takes no other until it is armed again.
public class MsgBoxBtn : Sprite, IChoice
{
    readonly Label label;
    readonly float letters;
    Action? pressed;
    bool marked, down;

    public MsgBoxBtn(string text, float width, float height, float letters = 0.58f) : base("button", width, height)
    {
        Area = new(width, height);
        Pressed = Press;
        this.letters = letters;
        Children.Add(label = new() { Ink = Palette.Gold, Order = 1, LinePitch = 0.95f });
        Text = text;
    }

    /// Its largest letters are as large as on the other buttons, if there is room.
    public string Text
    {
        get => label.Text;
        set
        {
            label.Text = value;
            label.Fit(letters / Markup.Parse(value).Select(r => r.Size).DefaultIfEmpty(1).Max(), Width - 0.8f, Height - 0.5f);
        }
    }

    public bool IsOffered => pressed != null && !Hidden;
    public bool IsMarked { set { marked = value; Paint(); } }

    /// With null it looks at rest and takes no press.
    public void Arm(Action? pressed)
    {
        this.pressed = pressed;
        down = false;
        Paint();
    }

    /// As if the player had pressed it.
    public void Press()
    {
        if (pressed is not { } tell) return;
        pressed = null;
        down = true;
        Paint();
        tell();
    }

    void Paint()
    {
        Picture = marked || down ? "button-chosen" : "button";
        label.Place = new(0, down ? -0.04f : 0, 0);
    }
}
