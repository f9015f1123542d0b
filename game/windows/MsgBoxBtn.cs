namespace VellowMere;

/// <summary>A button for one press: it looks pressed at once, tells whoever armed it, and takes no other until it is armed again. Who presses on and on is heard after a second.</summary>
public class MsgBoxBtn : Sprite, IChoice
{
    readonly Label label;
    readonly Sprite cap = new("", 0, 0.53f) { DrawOrder = 2 };
    readonly float letters;
    Action? pressed;
    bool marked, down, weighs;
    double armed;

    public MsgBoxBtn(string text, float width, float height, float letters = 0.58f) : base("button", width, height)
    {
        HitArea = new(width, height);
        Pressed = Press;
        this.letters = letters;
        Children.Add(label = new() { TextColour = Palette.Gold, DrawOrder = 1, LineHeight = 0.95f });
        Children.Add(cap);
        cap.Position = new(width / 2 - 0.4f * letters, 0.05f - height / 2, 0);
        cap.UniformScale = letters / 0.65f;
        Text = text;
    }

    /// <summary>All letters are as large as on the other buttons, if there is room.</summary>
    public string Text
    {
        get;
        set
        {
            field = value;
            label.Text = Markup.StripTags(value);
            label.ShrinkToFit(letters, Width - 1.1f, 0.68f * Height);
        }
    }

    public bool IsOffered => pressed != null && !IsHidden;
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
        if (pressed is not { } tell || (weighs ? !World.Input.IsDeliberatePress(armed) : World.Input.IsAccidentalPress(armed))) return;
        pressed = null;
        down = true;
        Paint();
        tell();
    }

    void Paint()
    {
        Picture = marked || down ? "button-chosen" : "button";
        (cap.Picture, cap.Width) = marked || down ? ("cap-enter", 0.62f) : ("cap-esc", 0.75f);
        cap.IsHidden = !marked && !down && !(IsOffered && FindAncestor<Window>()?.Back == this);
        label.Position = new(0, down ? -0.04f : 0, 0);
    }
}
