namespace VellowMere;

/// <summary>A button for one press: it looks pressed at once, tells whoever armed it, and takes no other until it is armed again. Who presses on and on is heard after a second.</summary>
public class MsgBoxBtn : Sprite, IChoice
{
    readonly Label label;
    readonly Sprite cap = new("", 0, 0.53f) { Order = 2 };
    readonly float letters;
    Action? pressed;
    bool marked, down, weighs;
    double armed;

    public MsgBoxBtn(string text, float width, float height, float letters = 0.58f) : base("button", width, height)
    {
        Area = new(width, height);
        Pressed = Press;
        this.letters = letters;
        Children.Add(label = new() { Ink = Palette.Gold, Order = 1, LinePitch = 0.95f });
        Children.Add(cap);
        cap.Place = new(width / 2 - 0.4f * letters, 0.05f - height / 2, 0);
        cap.Size = letters / 0.65f;
        Text = text;
    }

    /// <summary>All letters are as large as on the other buttons, if there is room.</summary>
    public string Text
    {
        get;
        set
        {
            field = value;
            label.Text = Markup.Plain(value);
            label.Fit(letters, Width - 1.1f, 0.68f * Height);
        }
    }

    public bool IsOffered => pressed != null && !Hidden;
    public bool IsMarked { set { marked = value; Paint(); } }

    /// <summary>With null it looks at rest and takes no press. What weighs is only taken from a hand that has rested.</summary>
    public void Arm(Action? pressed, bool weighs = false)
    {
        (this.pressed, this.weighs, armed) = (pressed, weighs, World.RealTime);
        down = false;
        Paint();
    }

    /// <summary>As if the player had pressed it.</summary>
    public void Press()
    {
        if (pressed is not { } tell || (weighs ? !World.Pointer.HasRested(armed) : World.Pointer.IsHurried(armed))) return;
        pressed = null;
        down = true;
        Paint();
        tell();
    }

    void Paint()
    {
        Picture = marked || down ? "button-chosen" : "button";
        (cap.Picture, cap.Width) = marked || down ? ("cap-enter", 0.62f) : ("cap-esc", 0.75f);
        cap.Hidden = !marked && !down && !(IsOffered && Above<Window>()?.Back == this);
        label.Place = new(0, down ? -0.04f : 0, 0);
    }
}
