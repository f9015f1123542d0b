namespace VellowMere;

public class MsgBoxTests
{
    readonly World world = new();

    MsgBoxBtn Button(string text) => world.ActiveScene.FindAll<MsgBoxBtn>().First(b => b.Text == text);

    FrameInput Press(string text) => new(new(Button(text).WorldPosition.X, Button(text).WorldPosition.Y), IsPressed: true);
    static readonly FrameInput escape = new(PressedKeys: [Key.Escape]);

    MsgBox Ask(bool paused = false, int order = -4)
    {
        var box = world.Add(new MsgBox("Leave?", "Yes", "No", escape: 1) { RealTime = paused, DrawOrder = order });
        world.ActiveScene.Start(Asking(box));
        world.IsPaused = paused;
        world.Play(0.7);
        return box;
    }

    static Steps Asking(MsgBox box)
    {
        yield return box.Ask();
        yield return box.Close();
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void An_answer_is_seen_at_once_and_closes_the_box(bool paused)
    {
        var box = Ask(paused);
        var yes = Button("Yes");
        world.Play(0.02, Press("Yes"));
        Assert.Equal((0, "button-chosen"), (box.Answer, yes.Picture));
        world.Play(0.02, Press("No"));
        Assert.Equal((0, true), (box.Answer, box.IsAlive));
        world.Play(0.5);
        Assert.False(box.IsAlive);
    }

    [Fact]
    public void One_question_hides_another()
    {
        var quit = Ask();
        var revive = world.Add(new MsgBox("Go on?", "Live", "Die", escape: 1));
        world.ActiveScene.Start(Asking(revive));
        world.Play(0.7);
        Assert.True(revive.FindAll<Drawable>().Min(p => p.WorldDrawOrder) > quit.FindAll<Drawable>().Max(p => p.WorldDrawOrder));
        world.Play(0.6, Press("Yes"));            // lies in the same place as the other's first answer
        Assert.Equal((-1, 0), (quit.Answer, revive.Answer));
        world.Play(0.5, Press("Yes"));
        Assert.Equal(0, quit.Answer);
    }

    [Theory]
    [InlineData(Key.Escape, 1)]
    [InlineData(Key.Enter, 0)]
    [InlineData(Key.Left, -1)]
    public void Keys_answer_too(Key key, int answer)
    {
        var box = Ask();
        world.Play(1, new(PressedKeys: [key]));
        Assert.Equal(answer, box.Answer);
    }

    [Fact]
    public void Escape_belongs_to_the_topmost_box()
    {
        var (below, above) = (Ask(order: -4), Ask(order: 7));
        world.Play(1, escape);
        Assert.Equal((true, false), (below.IsAlive, above.IsAlive));
        Assert.Equal((-1, 1), (below.Answer, above.Answer));
        world.Play(1, escape);
        Assert.False(below.IsAlive);
    }

    [Fact]
    public void Whoever_waits_goes_on_when_the_box_is_closed_by_another()
    {
        var box = world.Add(new MsgBox("Leave?", "Yes", "No", escape: 1));
        var answer = box.Ask();
        box.Close();
        world.Play(1);
        Assert.Equal((false, -1), (answer.IsRunning, box.Answer));
    }

    [Fact]
    public void Failed_work_is_told_and_can_be_left_in_the_pause()
    {
        world.IsPaused = true;
        var work = new TaskCompletionSource<string?>();
        var box = world.Add(new LoadingBox());
        box.WaitFor(work.Task);
        world.Play(1, escape);
        Assert.True(box.IsAlive);
        work.SetException(new IOException("The folder is full."));
        world.Play(0.6);
        Assert.Contains("The folder is full.", box.Text);
        world.Play(0.5, Press(Texts.Back));
        Assert.False(box.IsAlive);
    }

    [Fact]
    public void Escape_gives_no_answer_that_is_not_offered()
    {
        var box = world.Add(new MsgBox("It does not count.", "OK", "", escape: 1));
        box.Ask();
        world.Play(1);
        world.Play(1, escape);
        Assert.Equal(-1, box.Answer);
    }

    [Fact]
    public void A_coupon_is_typed_and_sent()
    {
        var box = world.Add(new CouponBox());
        box.Ask();
        world.Play(0.4, new(TypedText: "MERE\bE"));
        world.Play(0.1, new(PressedKeys: [Key.Enter]));
        Assert.Equal(("MERE", 0), (box.Code, box.Answer));
    }

    [Fact]
    public void Nothing_reaches_a_box_that_cannot_have_been_read()
    {
        var box = world.Add(new MsgBox("Leave?", "Yes", "No", escape: 1));
        box.Ask();
        for (var i = 0; i < 20; i++) world.Play(0.02, new(PressedKeys: [Key.Escape, Key.Enter]));
        Assert.Equal(-1, box.Answer);
    }

    [Fact]
    public void A_box_ends_what_the_hand_was_dragging_behind_it()
    {
        var released = 0;
        world.Add(new Node { HitArea = new(100, 100), Pressed = () => { }, Released = () => released++ });
        world.Play(0.1, new(default, IsPressed: true));
        Ask();
        world.Play(0.1, new(IsReleased: true));
        world.Play(0.1, new(new(0, 0), IsPressed: true, IsReleased: true));
        Assert.Equal((0, false), (released, world.Input.IsPointerDown));
    }

    [Fact]
    public void Mouse_and_arrow_keys_move_the_same_mark()
    {
        var box = Ask();
        Assert.Same(Button("Yes"), box.FocusedButton);
        world.Press(Key.Right);
        Assert.Same(Button("No"), box.FocusedButton);
        var yes = Button("Yes").WorldPosition;
        world.Play(0.1, new(new(yes.X, yes.Y)));
        Assert.Same(Button("Yes"), box.FocusedButton);
        world.Press(Key.Right);
        world.Play(1, new(PressedKeys: [Key.Enter]));
        Assert.Equal(1, box.Answer);
    }
}
