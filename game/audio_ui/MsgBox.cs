namespace VellowMere;

/// A letter with a question and up to two answers. Whoever asks makes it in its own scene and closes it:
///     var box = World.Add(new MsgBox(Texts.YouWantToQuit, Texts.Ok, Texts.Back, escape: 1) { Veiled = true });
///     yield return box.Ask();
///     if (box.Choice == 0) Quit();
///     yield return box.Close();
/// It may be asked again before it is closed. While it is there, no key reaches the game behind it.
public class MsgBox : Node
{
    const float OpenScale = 0.65f, OpenSpeed = 2.5f;
    protected const float TextWidth = 11.4f;

    protected readonly Sprite Paper;
    protected readonly Label Comment;
    protected readonly MsgBoxBtn[] Buttons;
    readonly int escape;
    /// Asked before this one and still open; it shows again when this one is answered.
    readonly MsgBox? below;
    Routine? opening;

    /// An answer without words is not offered. Escape gives the answer `escape`, Enter the other one.
    public MsgBox(string text, string answer0, string answer1, int escape)
    {
        this.escape = escape;
        below = World.Find<MsgBox>();
        Layer = Engine.Layer.Foreground;
        Order = -4;
        KeyPressed = TakeKey;
        Buttons = [Answer(answer0, answer1 == "" ? 0 : -3.1f), Answer(answer1, answer0 == "" ? 0 : 3.1f)];
        Comment = new() { Ink = Palette.Ink, Place = new(0, 0.75f, 0), LinePitch = 1.08f, Order = 1 };
        Text = text;
        Paper = new("box", 14.2f, 10.4f)
        {
            Place = new(14.1f, 4.3f, 0),
            Turn = 7.3f,
            Size = 0,
            Area = new(14.2f, 10.4f),
            Pressed = () => { },        // a press beside the buttons reaches nothing behind the paper
            Children = { Comment, Buttons[0], Buttons[1] },
        };
        Children.Add(Paper);
    }

    static MsgBoxBtn Answer(string text, float x) =>
        new(text, 5.8f, 2.1f, 1) { Place = new(x, -3.4f, -0.001f), Order = 1, Hidden = text == "" };

    /// Works while the game is paused, and opens and closes at once.
    public bool RealTime { get; init; }
    /// Nearer than anything else.
    public bool InFront { get; init; }
    /// With a veil over all that is behind it.
    public bool Veiled { get; init; }
    /// With a sound, for a question that the player has not called.
    public bool Announced { get; init; }

    /// The answer given last, -1 for none.
    public int Choice { get; private set; } = -1;

    public string Text
    {
        get => Comment.Text;
        set
        {
            Comment.Text = value;
            var unbroken = Fit(0);
            if (Fit(TextWidth) > unbroken * 1.2f) EvenOut();
            else Fit(0);
        }
    }

    /// Long lines are broken only where that leaves much larger letters.
    float Fit(float wrapWidth)
    {
        Comment.WrapWidth = wrapWidth;
        Comment.Fit(1, TextWidth, 4.7f);
        return Comment.LetterSize;
    }

    /// Broken lines become about as long as each other, so that no word stands alone.
    void EvenOut()
    {
        const float less = 0.97f;
        for (var height = Comment.TextSize.Y; Comment.TextSize.Y <= height && Comment.WrapWidth > TextWidth / 2;) Comment.WrapWidth *= less;
        Comment.WrapWidth /= less;
    }

    protected override void Created()
    {
        Place = new(0, 0, InFront ? -1.5f : RealTime ? -0.12f : -0.06f);
        if (below is { Alive: true })
        {
            Order = Math.Max(Order, below.Order + 4);
            Place = new(0, 0, MathF.Min(Place.Z, below.Place.Z - 0.01f));
        }
        if (Veiled) Children.Add(LightBox.Veil());
        opening = Start(Opening());
    }

    Steps Opening()
    {
        if (Veiled) yield return Seconds(0.3);
        if (Announced) Sound.Play(SfxId.Move);
        if (RealTime) Paper.Size = OpenScale;
        else yield return Start(Effects.ChangeScale(Paper, OpenScale, OpenSpeed));
    }

    /// Until the player has answered. Whoever waits also goes on if the box is closed by another.
    public Routine Ask() => Start(Asking());

    Steps Asking()
    {
        if (opening is { Running: true }) yield return opening;
        Choice = -1;
        for (var i = 0; i < Buttons.Length; i++)
        {
            var answer = i;
            Buttons[i].Arm(() => Take(answer));
        }
        while (Choice < 0) yield return Frame;
        yield return RealSeconds(0.12);     // long enough to see the button pressed, whatever follows
    }

    void Take(int answer)
    {
        Choice = answer;
        Sound.Play(SfxId.Move);
        Buttons[1 - answer].Arm(null);
    }

    bool TakeKey(Key key)
    {
        var answer = key switch { Key.Escape => escape, Key.Enter => 1 - escape, _ => -1 };
        if (answer >= 0 && !Buttons[answer].Hidden) Buttons[answer].Press();
        return true;
    }

    public Routine Close() => Start(Closing());

    Steps Closing()
    {
        if (opening is { Running: true }) yield return opening;
        if (!RealTime) yield return Start(Effects.ChangeScale(Paper, 0, OpenSpeed));
        Destroy();
    }
}
