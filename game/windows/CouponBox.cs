namespace VellowMere;

/// <summary>A message box with a text field for a coupon code. Works while the game is paused.</summary>
public class CouponBox : MsgBox
{
    readonly TextField codeField;
    readonly Sprite caret = new("", 0.06f, 1) { Tint = Palette.Ink, DrawOrder = 1 };

    public CouponBox() : base(Texts.CouponCode, Texts.Ok, Texts.Back, escapeAnswer: 1)
    {
        RealTime = true;
        Paper.Position = new(5, -2.9f);
        Paper.Rotation = 0;
        MessageLabel.Position = new(0, 2);
        Paper.Children.Add(new Sprite("", 10, 1.5f)
        {
            Tint = Palette.Parchment, Position = new(0, -0.4f), DrawOrder = 1,
            Children = { (codeField = new(1) { TextColour = Palette.Ink, DrawOrder = 1 }), caret },
        });
    }

    /// <summary>Leaves room for the text field.</summary>
    protected override float MaxTextHeight => 1.9f;

    protected override void OnCreated()
    {
        base.OnCreated();
        Start(BlinkCaret());
    }

    Steps BlinkCaret()
    {
        for (; ; )
        {
            codeField.ShrinkToFit(1, 9.2f);
            caret.X = codeField.TextSize.X / 2 + 0.1f;
            caret.IsHidden = World.RealTime % 1 > 0.5;
            yield return Frame;
        }
    }

    /// <summary>Keeps Space from pressing a button: it is typed.</summary>
    protected override bool TryHandleKey(Key key) => key == Key.Space;

    public string Code { get => codeField.Text; set => codeField.Text = value; }
}
