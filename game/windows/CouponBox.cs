namespace VellowMere;

/// <summary>A letter with a line to write a coupon's code on. Opened from the menu, so it works in the pause.</summary>
public class CouponBox : MsgBox
{
    readonly TextEntry code;
    readonly Sprite caret = new("", 0.06f, 1) { Tint = Palette.Ink, Order = 1 };

    public CouponBox() : base(Texts.CouponCode, Texts.Ok, Texts.Back, escape: 1)
    {
        RealTime = true;
        Paper.Place = new(5, -2.9f, 0);
        Paper.Turn = 0;
        Comment.Place = new(0, 2, 0);
        Paper.Children.Add(new Sprite("", 10, 1.5f)
        {
            Tint = Palette.Parchment, Place = new(0, -0.4f, 0), Order = 1,
            Children = { (code = new(1) { Ink = Palette.Ink, Order = 1 }), caret },
        });
    }

    /// <summary>Between the seal and the line.</summary>
    protected override float TextHeight => 1.9f;

    protected override void Created()
    {
        base.Created();
        Start(Blink());
    }

    Steps Blink()
    {
        for (; ; )
        {
            code.Fit(1, 9.2f);
            caret.X = code.TextSize.X / 2 + 0.1f;
            caret.Hidden = World.RealTime % 1 > 0.5;
            yield return Frame;
        }
    }

    /// <summary>A blank is a letter here.</summary>
    protected override bool Take(Key key) => key == Key.Space;

    public string Code { get => code.Text; set => code.Text = value; }
}
