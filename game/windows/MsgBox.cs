namespace VellowMere;

/// <summary>A letter with a question and up to two answers. Whoever asks makes it in its own scene: <code>
///     var box = World.Add(new MsgBox(Texts.YouWantToQuit, Texts.Ok, Texts.Back, escape: 1) { Veiled = true });
///     yield return box.AskAndClose();
///     if (box.SaysYes) Quit(); </code>
/// With Ask and Close, something may happen in between, and it may be asked again.</summary>
public class MsgBox : Window
{
    const float OpenScale = 0.65f, OpenSpeed = 2.5f, VeilAlpha = 0.45f;
    const float TextWidth = 11.4f;

    /// <summary>Whatever else belongs on the letter is added to it.</summary>
    public readonly Sprite Paper;
    protected readonly Label Comment;
    protected readonly MsgBoxBtn[] Buttons;
    Coroutine? opening;

    /// <summary>An answer without words is not offered. Escape gives the answer `escape`; the other one is marked first.</summary>
    public MsgBox(string text, string answer0, string answer1, int escape)
    {
        Buttons = [Answer(answer0, answer1 == "" ? 0 : -3.1f), Answer(answer1, answer0 == "" ? 0 : 3.1f)];
        Back = Buttons[escape];
        Comment = new() { TextColour = Palette.Ink, Position = new(0, 0.75f, 0), LineHeight = 1.15f };
        Text = text;
        Paper = new("box", 14.2f, 10.4f)
        {
            Position = new(6.6f, -2.2f, 0), Rotation = 7.3f, UniformScale = 0,
            Children = { Comment, Buttons[0], Buttons[1] },
        };
        Add(Paper);
    }

    static MsgBoxBtn Answer(string text, float x) => new(text, 5.8f, 2.1f, 1) { Position = new(x, -3.4f, 0), IsHidden = text == "" };

    /// <summary>Works while the game is paused, and opens and closes at once.</summary>
    public bool RealTime { get; init; }
    /// <summary>With a veil over all that is behind it.</summary>
    public bool Veiled { get; init; }
    /// <summary>To say yes costs something, or cannot be taken back: nobody does so in a hurry.</summary>
    public bool Weighs { get; init; }
    /// <summary>With a sound, for a question that the player has not called.</summary>
    public bool Announced { get; init; }

    /// <summary>The answer given last, -1 for none.</summary>
    public int Choice { get; private set; } = -1;
    /// <summary>The player has given the answer that Escape does not give.</summary>
    public bool SaysYes => Choice >= 0 && Buttons[Choice] != Back;

    protected virtual float TextHeight => 4.7f;

    public string Text
    {
        get => Comment.Text;
        set
        {
            Comment.Text = value;
            Comment.WrapToFit(1, TextWidth, TextHeight);
        }
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        opening = Start(Opening());
    }

    Steps Opening()
    {
        if (Veiled && RealTime) Veil.Alpha = VeilAlpha;
        else if (Veiled)
        {
            Start(Effects.ChangeAlphaElastic(Veil, 0, VeilAlpha, 0.2f));
            yield return Seconds(0.3);
        }
        if (Announced) Sound.Play(SfxId.Move);
        if (RealTime) Paper.UniformScale = OpenScale;
        else yield return Start(Effects.ChangeScale(Paper, OpenScale, OpenSpeed));
        yield return BeRead();
    }

    /// <summary>Until the player has answered. Whoever waits also goes on if the box is closed by another.</summary>
    public Coroutine Ask() => Start(Asking());

    Steps Asking()
    {
        if (opening is { IsRunning: true }) yield return opening;
        Choice = -1;
        for (var i = 0; i < Buttons.Length; i++)
        {
            var answer = i;
            Buttons[i].Arm(() => Take(answer), Weighs && Buttons[i] != Back);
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

    public Coroutine Close() => Start(Closing());

    public Coroutine AskAndClose() => Start(AskingAndClosing());

    Steps AskingAndClosing()
    {
        yield return Ask();
        yield return Close();
    }

    Steps Closing()
    {
        if (opening is { IsRunning: true }) yield return opening;
        if (!RealTime)
        {
            Start(Effects.ChangeAlphaElastic(Veil, Veil.Alpha, 0, 0.2f));
            yield return Start(Effects.ChangeScale(Paper, 0, OpenSpeed));
        }
        Destroy();
    }
}
