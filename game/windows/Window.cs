namespace VellowMere;

/// <summary>Base class of windows over the game, such as message boxes, the menu and lessons. The window opened last is in front. Mouse and keys do not reach what is behind. Position 0,0 is the centre of the view.
/// 
/// Buttons are nodes that implement <see cref="IButton"/>, added anywhere below the window. Enter and Space press the focused one, Escape presses the <see cref="EscapeButton"/>.</summary>
public abstract class Window : Node
{
    const int DrawOrdersPerWindow = 100;
    /// <summary>Time in which a new window ignores keys: the player cannot have read it yet.</summary>
    const double SecondsToRead = 0.25;

    readonly Window? windowBelow;
    Window? windowAbove;
    readonly ButtonFocus focus;
    double acceptsInputAt = double.PositiveInfinity;

    protected Window()
    {
        Layer = Engine.Layer.Windows;
        if (Top is { } top)
        {
            windowBelow = top;
            DrawOrder = windowBelow.DrawOrder + DrawOrdersPerWindow;
        }
        focus = new(this, () => WindowAbove == null);
        KeyPressed = ProcessKey;
        Add(Backdrop = new ScreenCover(0)
        {
            DrawOrder = -1,
            HitArea = new(Viewport.Width, Viewport.Height), Pressed = HandlePressBesideButtons,
        });
    }

    /// <summary>The frontmost window, which receives the keys. Null: none is open.</summary>
    public static Window? Top
    {
        get
        {
            var top = World.Current.Find<Window>();
            while (top?.WindowAbove is { } above) top = above;
            return top;
        }
    }

    /// <summary>A cover between the game and the window, transparent until a subclass fades it in.</summary>
    protected Sprite Backdrop { get; }

    /// <summary>The button that Escape presses. Null: Escape does nothing.</summary>
    public IButton? EscapeButton { get => focus.FallbackButton; set => focus.FallbackButton = value; }

    public IButton? FocusedButton { get => focus.FocusedButton; set => focus.FocusedButton = value; }

    /// <summary>The next window in front of this one that is still open.</summary>
    Window? WindowAbove => windowAbove is null or { IsAlive: true } ? windowAbove : windowAbove.WindowAbove;

    protected override void OnCreated()
    {
        WorldPosition = Viewport.Centre;
        if (windowBelow != null) windowBelow.windowAbove = this;
        World.Input.CancelPress();                              // ends a drag that began behind the window
        Start(focus.TrackMouse());
    }

    /// <summary>Accepts keys from a quarter of a second after the first call. Call it when the window becomes visible, and wait for the result before enabling buttons.</summary>
    protected Wait AcceptInput()
    {
        if (acceptsInputAt == double.PositiveInfinity) acceptsInputAt = World.RealTime + SecondsToRead;
        return RealSeconds(Math.Max(0, acceptsInputAt - World.RealTime));
    }

    /// <summary>Called when the player presses anywhere but on a button, inside or outside the window.</summary>
    protected virtual void HandlePressBesideButtons() { }

    /// <summary>Called for each key. Return true to keep the key from the buttons.</summary>
    protected virtual bool TryHandleKey(Key key) => false;

    bool ProcessKey(Key key)
    {
        if (World.RealTime < acceptsInputAt || TryHandleKey(key)) return true;
        if (key != Key.Escape) focus.HandleKey(key);
        else if (EscapeButton is { CanBePressed: true } back) back.Press();
        return true;
    }
}
