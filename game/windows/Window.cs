namespace VellowMere;

/// Whatever covers the game: a letter, the lantern's show, the bag, the menu, a lesson. While it is there, no press and no key
/// reaches what is behind it. The one opened last is in front, whatever scene it belongs to. Its middle is the middle of the view.
///
/// What can be pressed in it is an IChoice, added anywhere below the window. One of them is marked: the one that the mouse was last over,
/// or that the arrow keys have gone to. Enter and Space press the marked one, Escape the one that `Back` names.
public abstract class Window : Node
{
    /// More than any window has within itself.
    const int Apart = 100;
    /// Nobody can have read a window that has only just come.
    const double Unread = 0.25;

    /// Asked or opened before this one and still open.
    readonly Window? below;
    Window? above;
    double readable = double.PositiveInfinity;
    IChoice? marked;

    protected Window()
    {
        Layer = Engine.Layer.Windows;
        if (Top is { } top)
        {
            below = top;
            Order = below.Order + Apart;
        }
        KeyPressed = TakeKey;
        Add(Veil = new("", Picture.Width, Picture.Height)
        {
            Tint = Palette.Ink with { A = 0 }, Order = -1,
            Area = new(Picture.Width, Picture.Height), Pressed = PressBeside,
        });
    }

    /// The frontmost one, which has the keys.
    public static Window? Top
    {
        get
        {
            var top = World.Current.Find<Window>();
            while (top?.Above is { } above) top = above;
            return top;
        }
    }

    /// Takes what is behind the window back; without colour until somebody fades it in.
    protected Sprite Veil { get; }

    /// What Escape presses; null: nothing.
    public IChoice? Back { get; set; }

    Window? Above => above is null or { Alive: true } ? above : above.Above;

    protected override void Created()
    {
        WorldPlace = Picture.Middle;
        if (below != null) below.above = this;
        World.Pointer.LetGo();                                  // a hand that was dragging something behind it drags no more
        Start(Mark());
    }

    /// Call it once the window is seen. Wait for it before anything in it takes a press; keys are taken from then on.
    protected Wait BeRead()
    {
        if (readable == double.PositiveInfinity) readable = World.RealTime + Unread;
        return RealSeconds(Math.Max(0, readable - World.RealTime));
    }

    // ---- mouse and keys

    /// A press that meets nothing in the window.
    protected virtual void PressBeside() { }

    /// A key that the window itself has a use for; true takes it.
    protected virtual bool Take(Key key) => false;

    bool TakeKey(Key key)
    {
        if (World.RealTime < readable || Take(key)) return true;
        switch (key)
        {
            case Key.Escape: Press(Back); break;
            case Key.Enter: Press(marked); break;
            default: Go(key); break;
        }
        return true;
    }

    static void Press(IChoice? choice)
    {
        if (choice is { IsOffered: true }) choice.Press();
    }

    /// The choice that Enter presses.
    public IChoice? Marked
    {
        get => marked;
        set
        {
            if (marked == value) return;
            marked?.IsMarked = false;
            marked = value;
            marked?.IsMarked = Above == null;
        }
    }

    /// The mark follows the mouse, and leaves what is offered no more.
    Steps Mark()
    {
        for (var at = World.Pointer.At; ; at = World.Pointer.At)
        {
            yield return Frame;
            if (at != World.Pointer.At && Offers().LastOrDefault(c => ((Node)c).Covers(World.Pointer.At)) is { } under) Marked = under;
            else if (marked is not { IsOffered: true }) Marked = Offers().FirstOrDefault(c => c != Back) ?? Offers().FirstOrDefault();
            marked?.IsMarked = Above == null;
        }
    }

    /// To the nearest choice on that side; what lies aside counts as twice as far.
    void Go(Key key)
    {
        Vector2 way = key switch { Key.Left => new(-1, 0), Key.Right => new(1, 0), Key.Up => new(0, 1), _ => new(0, -1) };
        var from = PlaceOf(marked);
        if (Offers().Where(c => c != marked && Vector2.Dot(PlaceOf(c) - from, way) > 0.1f).MinBy(c => Far(PlaceOf(c) - from, way)) is { } next) Marked = next;
    }

    static float Far(Vector2 off, Vector2 way)
    {
        var along = Vector2.Dot(off, way);
        return along + 2 * (off - way * along).Length();
    }

    static Vector2 PlaceOf(IChoice? choice) => choice is Node n ? new(n.WorldPlace.X, n.WorldPlace.Y) : new(Picture.MiddleX, Picture.MiddleY);

    IEnumerable<IChoice> Offers() => Offers(this);
    static IEnumerable<IChoice> Offers(Node n)
    {
        if (n.Hidden) yield break;
        if (n is IChoice { IsOffered: true } choice) yield return choice;
        foreach (var child in n.Children)
            foreach (var below in Offers(child)) yield return below;
    }
}

/// Something in a window that can be pressed; a Node with an Area.
public interface IChoice
{
    /// A press would do something now.
    bool IsOffered { get; }
    /// Shows that Enter would press it.
    bool IsMarked { set; }
    void Press();
}
