namespace VellowMere;

/// <summary>A message box with up to two answers. <code>
///     var box = World.Add(new MsgBox(Texts.YouWantToQuit, Texts.Ok, Texts.Back, escapeAnswer: 1));
///     yield return box.AskAndClose();
///     if (box.IsConfirmed) Quit(); </code>
/// To ask several times, call <see cref="Ask"/> as often as needed, then <see cref="Close"/>.</summary>
public class MsgBox : Window
{
    const float OpenScale = 0.65f, OpenSpeed = 2.5f, BackdropAlpha = 0.45f;
    const float MaxTextWidth = 11.4f;

    /// <summary>The sheet of paper with text and buttons. More can be added to it.</summary>
    public readonly Sprite Paper;
    protected readonly Label MessageLabel;
    protected readonly MsgBoxBtn[] Buttons;
    Coroutine? openRoutine;

    /// <summary>An empty answer has no button. `escapeAnswer` is the index of the answer that Escape gives; the other one is focused first.</summary>
    public MsgBox(string text, string answer0, string answer1, int escapeAnswer)
    {
        Buttons =
        [
            CreateButton(answer0, answer1 == "" ? 0 : -3.1f),
            CreateButton(answer1, answer0 == "" ? 0 : 3.1f),
        ];
        EscapeButton = Buttons[escapeAnswer];
        MessageLabel = new() { TextColour = Palette.Ink, Position = new(0, 0.75f), LineHeight = 1.15f };
        Text = text;
        Paper = new("box", 14.2f, 10.4f)
        {
            Position = new(6.6f, -2.2f), Rotation = 7.3f, UniformScale = 0,
            Children = { MessageLabel, Buttons[0], Buttons[1] },
        };
        Add(Paper);
    }

    static MsgBoxBtn CreateButton(string text, float x) => new(text, 5.8f, 2.1f, 1) { Position = new(x, -3.4f), IsHidden = text == "" };

    /// <summary>Whether the box works while the game is paused. It then opens and closes without an animation.</summary>
    public bool RealTime { get; init; }
    /// <summary>Whether the game behind the box is darkened.</summary>
    public bool ShowsBackdrop { get; init; }
    /// <summary>Whether "yes" only counts if the player has pressed nothing for half a second. For answers that cost something or cannot be undone.</summary>
    public bool IsYesGuarded { get; init; }
    /// <summary>Whether the box opens with a sound, for boxes that the player did not open himself.</summary>
    public bool PlaysOpenSound { get; init; }

    /// <summary>Index of the last answer; -1: none yet.</summary>
    public int AnswerIndex { get; private set; } = -1;
    /// <summary>Whether the player has said yes: given the answer that Escape does not give.</summary>
    public bool IsConfirmed => AnswerIndex >= 0 && Buttons[AnswerIndex] != EscapeButton;

    protected virtual float MaxTextHeight => 4.7f;

    public string Text
    {
        get => MessageLabel.Text;
        set
        {
            MessageLabel.Text = value;
            MessageLabel.WrapToFit(1, MaxTextWidth, MaxTextHeight);
        }
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        openRoutine = Start(OpenSteps());
    }

    Steps OpenSteps()
    {
        if (ShowsBackdrop && RealTime) Backdrop.Alpha = BackdropAlpha;
        else if (ShowsBackdrop)
        {
            Start(VisualEffect.ChangeAlphaElastic(Backdrop, 0, BackdropAlpha, 0.2f));
            yield return Seconds(0.3);
        }
        if (PlaysOpenSound) SoundManager.PlaySound(SfxId.Move);
        if (RealTime) Paper.UniformScale = OpenScale;
        else yield return Start(VisualEffect.ChangeScale(Paper, OpenScale, OpenSpeed));
        yield return AcceptInput();
    }

    /// <summary>Enables the answers. Waits until the player has given one or the box is closed.</summary>
    public Coroutine Ask() => Start(AskSteps());

    Steps AskSteps()
    {
        if (openRoutine is { IsRunning: true }) yield return openRoutine;
        AnswerIndex = -1;
        for (var i = 0; i < Buttons.Length; i++)
        {
            var answer = i;
            Buttons[i].Arm(() => AcceptAnswer(answer), IsYesGuarded && Buttons[i] != EscapeButton);
        }
        while (AnswerIndex < 0) yield return Frame;
        yield return RealSeconds(0.12);                         // long enough to see the button pressed
    }

    void AcceptAnswer(int index)
    {
        AnswerIndex = index;
        SoundManager.PlaySound(SfxId.Move);
        Buttons[1 - index].Arm(null);
    }

    public Coroutine Close() => Start(CloseSteps());

    public Coroutine AskAndClose() => Start(AskAndCloseSteps());

    Steps AskAndCloseSteps()
    {
        yield return Ask();
        yield return Close();
    }

    Steps CloseSteps()
    {
        if (openRoutine is { IsRunning: true }) yield return openRoutine;
        if (!RealTime)
        {
            Start(VisualEffect.ChangeAlphaElastic(Backdrop, Backdrop.Alpha, 0, 0.2f));
            yield return Start(VisualEffect.ChangeScale(Paper, 0, OpenSpeed));
        }
        Destroy();
    }
}
