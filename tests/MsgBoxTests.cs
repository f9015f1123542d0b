/*
 * Tests message boxes and the two kinds built for loading and coupon codes. Ask starts a wait that
 * ends with a button, a key or Close, and AnswerIndex holds the number of the chosen button, or -1
 * without an answer. OpenBox runs the usual sequence of asking and then closing, and plays long
 * enough for the box to accept input. The tests then send clicks and keys as frame input and check
 * which box reacts.
 */
namespace VellowMere;

public class MsgBoxTests
{
    readonly World world = new();

    /// <summary>
    /// Takes the first match, so boxes that are open together need different button texts to be
    /// told apart.
    /// </summary>
    MsgBoxBtn FindButton(string text) => world.ActiveScene.FindAll<MsgBoxBtn>().First(b => b.Text == text);

    /// <summary>
    /// The position is read when this is called, so the box must already be in the scene.
    /// </summary>
    FrameInput ClickOn(string text) => new(new(FindButton(text).WorldPosition.X, FindButton(text).WorldPosition.Y), WasPressed: true);
    static readonly FrameInput pressEscape = new(PressedKeys: [Key.Escape]);

    MsgBox OpenBox(bool isPaused = false, int drawOrder = -4)
    {
        // In a paused world the box has to run on real time; otherwise it would neither open nor
        // close.
        var box = world.Add(new MsgBox("Leave?", "Yes", "No", escapeAnswer: 1) { RealTime = isPaused, DrawOrder = drawOrder });
        world.ActiveScene.Start(AskSteps(box));
        world.IsPaused = isPaused;
        world.Play(0.7);
        return box;
    }

    static Steps AskSteps(MsgBox box)
    {
        yield return box.Ask();
        yield return box.Close();
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void An_answer_highlights_its_button_and_closes_the_box(bool isPaused)
    {
        var box = OpenBox(isPaused);
        var yes = FindButton("Yes");
        world.Play(0.02, ClickOn("Yes"));
        Assert.Equal((0, "button-chosen"), (box.AnswerIndex, yes.Picture));
        world.Play(0.02, ClickOn("No"));
        // The first answer counts. The box stays for a moment to show the chosen button, and a
        // click on the other one in that time changes nothing.
        Assert.Equal((0, true), (box.AnswerIndex, box.IsAlive));
        world.Play(0.5);
        Assert.False(box.IsAlive);
    }

    [Fact]
    public void A_new_question_covers_the_older_one()
    {
        var quit = OpenBox();
        var revive = world.Add(new MsgBox("Go on?", "Live", "Die", escapeAnswer: 1));
        world.ActiveScene.Start(AskSteps(revive));
        world.Play(0.7);
        // Even the lowest part of the new box lies above the highest part of the old one, so the
        // two do not mix.
        Assert.True(revive.FindAll<Drawable>().Min(p => p.WorldDrawOrder) > quit.FindAll<Drawable>().Max(p => p.WorldDrawOrder));
        // The click aims at "Yes" but hits "Live", which lies over it. Once that box has closed,
        // the same click reaches "Yes".
        world.Play(0.6, ClickOn("Yes"));                        // the first buttons of both boxes are in the same place
        Assert.Equal((-1, 0), (quit.AnswerIndex, revive.AnswerIndex));
        world.Play(0.5, ClickOn("Yes"));
        Assert.Equal(0, quit.AnswerIndex);
    }

    [Theory]
    [InlineData(Key.Escape, 1)]
    [InlineData(Key.Enter, 0)]
    [InlineData(Key.Left, -1)]
    public void Keys_can_answer_a_question(Key key, int answer)
    {
        var box = OpenBox();
        world.Play(1, new(PressedKeys: [key]));
        Assert.Equal(answer, box.AnswerIndex);
    }

    [Fact]
    public void Escape_closes_only_the_topmost_box()
    {
        var (below, above) = (OpenBox(drawOrder: -4), OpenBox(drawOrder: 7));
        world.Play(1, pressEscape);
        Assert.Equal((true, false), (below.IsAlive, above.IsAlive));
        Assert.Equal((-1, 1), (below.AnswerIndex, above.AnswerIndex));
        world.Play(1, pressEscape);
        Assert.False(below.IsAlive);
    }

    [Fact]
    public void Closing_a_box_ends_the_wait_for_its_answer()
    {
        var box = world.Add(new MsgBox("Leave?", "Yes", "No", escapeAnswer: 1));
        var answer = box.Ask();
        box.Close();
        world.Play(1);
        Assert.Equal((false, -1), (answer.IsRunning, box.AnswerIndex));
    }

    [Fact]
    public void A_loading_box_shows_the_error_and_can_then_be_closed()
    {
        world.IsPaused = true;
        // Lets the test decide when the background work ends and with which error.
        var work = new TaskCompletionSource<string?>();
        var box = world.Add(new LoadingBox());
        box.WaitFor(work.Task);
        world.Play(1, pressEscape);
        // Escape must not close the box while the work is still running.
        Assert.True(box.IsAlive);
        work.SetException(new IOException("The folder is full."));
        world.Play(0.6);
        Assert.Contains("The folder is full.", box.Text);
        world.Play(0.5, ClickOn(Texts.Back));
        Assert.False(box.IsAlive);
    }

    [Fact]
    public void Escape_does_not_press_a_missing_button()
    {
        var box = world.Add(new MsgBox("It does not count.", "OK", "", escapeAnswer: 1));
        box.Ask();
        world.Play(1);
        world.Play(1, pressEscape);
        Assert.Equal(-1, box.AnswerIndex);
    }

    [Fact]
    public void A_coupon_code_can_be_typed_and_sent()
    {
        var box = world.Add(new CouponBox());
        box.Ask();
        // \b is the backspace character: it removes the last E of MERE, and the E after it
        // completes the word again.
        world.Play(0.4, new(TypedText: "MERE\bE"));
        world.Play(0.1, new(PressedKeys: [Key.Enter]));
        Assert.Equal(("MERE", 0), (box.Code, box.AnswerIndex));
    }

    [Fact]
    public void Keys_do_not_answer_a_box_before_it_can_be_read()
    {
        var box = world.Add(new MsgBox("Leave?", "Yes", "No", escapeAnswer: 1));
        box.Ask();
        // Sends both keys for 20 x 0.02 = 0.4 seconds, while the box is still opening. A key held
        // from play must not answer by accident.
        for (var i = 0; i < 20; i++) world.Play(0.02, new(PressedKeys: [Key.Escape, Key.Enter]));
        Assert.Equal(-1, box.AnswerIndex);
    }

    [Fact]
    public void Opening_a_box_cancels_a_drag_behind_it()
    {
        var released = 0;
        world.Add(new Node { HitArea = new(100, 100), Pressed = () => { }, Released = () => released++ });
        world.Play(0.1, new(default, WasPressed: true));
        OpenBox();
        world.Play(0.1, new(WasReleased: true));
        // A whole new click at the same place does not reach the node either, as the box is now in
        // front of it.
        world.Play(0.1, new(new(0, 0), WasPressed: true, WasReleased: true));
        Assert.Equal((0, false), (released, world.Input.IsPointerDown));
    }

    [Fact]
    public void Mouse_and_arrow_keys_move_the_same_focus()
    {
        var box = OpenBox();
        Assert.Same(FindButton("Yes"), box.FocusedButton);
        world.Press(Key.Right);
        Assert.Same(FindButton("No"), box.FocusedButton);
        var yes = FindButton("Yes").WorldPosition;
        // Moving the pointer over a button is enough to give it the focus; nothing is pressed. The
        // arrow key then goes on from there.
        world.Play(0.1, new(yes));
        Assert.Same(FindButton("Yes"), box.FocusedButton);
        world.Press(Key.Right);
        world.Play(1, new(PressedKeys: [Key.Enter]));
        Assert.Equal(1, box.AnswerIndex);
    }
}
