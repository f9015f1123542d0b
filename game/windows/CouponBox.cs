namespace VellowMere;

/// <summary>A letter with a line to write a coupon's code on. Opened from the menu, so it works in the pause.</summary>
public class CouponBox : MsgBox
{
    readonly TextField code;
    readonly Sprite caret = new("", 0.06f, 1) { Tint = Palette.Ink, DrawOrder = 1 };

    public CouponBox() : base(Texts.CouponCode, Texts.Ok, Texts.Back, escape: 1)
    {
        RealTime = true;
        Paper.Position = new(5, -2.9f, 0);
        Paper.Rotation = 0;
        Comment.Position = new(0, 2, 0);
        Paper.Children.Add(new Sprite("", 10, 1.5f)
        {
            Tint = Palette.Parchment, Position = new(0, -0.4f, 0), DrawOrder = 1,
            Children = { (code = new(1) { TextColour = Palette.Ink, DrawOrder = 1 }), caret },
        });
    }

    /// <summary>Between the seal and the line.</summary>
    protected override float TextHeight => 1.9f;

    protected override void OnCreated()
    {
        base.OnCreated();
        Start(Blink());
    }

    Steps Blink()
    {
        for (; ; )
        {
            code.ShrinkToFit(1, 9.2f);
            caret.X = code.TextSize.X / 2 + 0.1f;
            caret.IsHidden = World.RealTime % 1 > 0.5;
            yield return Frame;
        }
    }

    /// <summary>A blank is a letter here.</summary>
    protected override bool Take(Key key) => key == Key.Space;

    public string Code { get => code.Text; set => code.Text = value; }
}
