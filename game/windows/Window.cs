namespace VellowMere;

/// <summary>Whatever covers the game: a letter, the lantern's show, the bag, the menu, a lesson. While it is there, no press and no key
/// reaches what is behind it. The one opened last is in front, whatever scene it belongs to. Its middle is the middle of the view.
/// 
/// What can be pressed in it is an IChoice, added anywhere below the window. One of them is marked: the one that the mouse was last over,
/// or that the arrow keys have gone to. Enter and Space press the marked one, Escape the one that `Back` names.</summary>
public abstract class Window : Node
{
    /// <summary>More than any window has within itself.</summary>
    const int Apart = 100;
    /// <summary>Nobody can have read a window that has only just come.</summary>
    const double Unread = 0.25;

    /// <summary>Asked or opened before this one and still open.</summary>
    readonly Window? below;
    Window? above;
    readonly ChoiceMark mark;
    double readable = double.PositiveInfinity;

    protected Window()
    {
        Layer = Engine.Layer.Windows;
        if (Top is { } top)
        {
            below = top;
            DrawOrder = below.DrawOrder + Apart;
        }
        mark = new(this, () => Above == null);
        KeyPressed = TakeKey;
        Add(Veil = new Cover(0)
        {
            DrawOrder = -1,
            HitArea = new(Viewport.Width, Viewport.Height), Pressed = PressBeside,
        });
    }

    /// <summary>The frontmost one, which has the keys.</summary>
    public static Window? Top
    {
        get
        {
            var top = World.Current.Find<Window>();
            while (top?.Above is { } above) top = above;
            return top;
        }
    }

    /// <summary>Takes what is behind the window back; without colour until somebody fades it in.</summary>
    protected Sprite Veil { get; }

    /// <summary>What Escape presses; null: nothing.</summary>
    public IChoice? Back { get => mark.Last; set => mark.Last = value; }

    /// <summary>The choice that Enter presses.</summary>
    public IChoice? Marked { get => mark.Marked; set => mark.Marked = value; }

    Window? Above => above is null or { IsAlive: true } ? above : above.Above;

    protected override void OnCreated()
    {
        WorldPosition = Viewport.Centre;
        if (below != null) below.above = this;
        World.Input.CancelPress();                                  // a hand that was dragging something behind it drags no more
        Start(mark.Follow());
    }

    /// <summary>Call it once the window is seen. Wait for it before anything in it takes a press; keys are taken from then on.</summary>
    protected Wait BeRead()
    {
        if (readable == double.PositiveInfinity) readable = World.RealTime + Unread;
        return RealSeconds(Math.Max(0, readable - World.RealTime));
    }

    // ---- mouse and keys

    /// <summary>A press that meets nothing in the window.</summary>
    protected virtual void PressBeside() { }

    /// <summary>A key that the window itself has a use for; true takes it.</summary>
    protected virtual bool Take(Key key) => false;

    bool TakeKey(Key key)
    {
        if (World.RealTime < readable || Take(key)) return true;
        if (key != Key.Escape) mark.Take(key);
        else if (Back is { IsOffered: true } back) back.Press();
        return true;
    }
}
