using System.Numerics;

namespace VellowMere.Engine;

public enum Key { Left, Right, Down, Up, Escape, Enter, Space, Menu }

/// <summary>The player's input since the last frame, with the pointer in units. `WheelNotches` is positive when scrolling up.</summary>
public readonly record struct FrameInput(
    Vector2? PointerPosition = null,
    bool WasPressed = false,
    bool WasReleased = false,
    IReadOnlyList<Key>? PressedKeys = null,
    string? TypedText = null,
    float WheelNotches = 0);

/// <summary>Sends the player's input to the nodes. A press reaches only the frontmost node under the pointer.</summary>
public sealed class InputManager(World world)
{
    readonly List<Node> listeners = [];
    readonly List<(Node Node, ZOrder ZOrder)> nodesByZOrder = [];
    int visitedCount;
    Node? pressedNode;
    double lastPressTime = double.NegativeInfinity;

    public Vector2 PointerPosition { get; private set; }
    public bool IsPointerDown { get; private set; }
    /// <summary>Debounce: whether the player presses rapidly and the target appeared less than a second ago. `visibleSince` is a <see cref="World.RealTime"/>.</summary>
    public bool IsAccidentalPress(double visibleSince) =>
        world.RealTime - lastPressTime < MinPressInterval && world.RealTime - visibleSince < 1;
    /// <summary>Debounce for what cannot be undone: whether the previous press and `visibleSince` (the <see cref="World.RealTime"/> when the target appeared) are at least 0.5 s ago.</summary>
    public bool IsDeliberatePress(double visibleSince) => world.RealTime - Math.Max(lastPressTime, visibleSince) >= MinPressInterval;
    const double MinPressInterval = 0.5;
    /// <summary>The frontmost text field, which receives all typed text.</summary>
    public TextField? FocusedTextField => FindListeners().Find(static n => n is TextField) as TextField;

    internal void Process(FrameInput input)
    {
        if (input.PointerPosition is { } at) PointerPosition = at;
        if (input.WasPressed)
        {
            IsPointerDown = true;
            pressedNode = FindPressTarget();
            if (pressedNode != null) world.RunSafely(pressedNode, static n => n.Pressed?.Invoke());
        }
        if (input.WasReleased)
        {
            IsPointerDown = false;
            if (pressedNode is { IsAlive: true } h) world.RunSafely(h, static n => n.Released?.Invoke());
            pressedNode = null;
        }
        if (input.WheelNotches != 0) DispatchScroll(input.WheelNotches);
        if (input.PressedKeys is { Count: > 0 } keys)
            foreach (var key in keys) DispatchKey(key);
        if (input.TypedText is { Length: > 0 } typed) DispatchText(typed);
        if (input.WasPressed || input.PressedKeys?.Any(key => key is Key.Enter or Key.Space) == true) lastPressTime = world.RealTime;
    }

    /// <summary>Ends the current press or drag without calling <see cref="Node.Released"/>.</summary>
    public void CancelPress()
    {
        IsPointerDown = false;
        pressedNode = null;
    }

    Node? FindPressTarget() => FindListeners().Find(n => (n.Pressed ?? n.Released) != null && n.HitTest(PointerPosition));

    void DispatchScroll(float notches)
    {
        if (FindPressTarget() is { Scrolled: { } scrolled } target) world.RunSafely(target, _ => scrolled(notches));
    }

    void DispatchText(string text)
    {
        if (FocusedTextField is { } field) world.RunSafely(field, f => f.InsertText(text));
    }

    void DispatchKey(Key key)
    {
        if (key == Key.Escape) lastPressTime = double.NegativeInfinity; // a press after Escape is not rapid pressing
        var isConsumed = false;
        foreach (var n in FindListeners().ToArray())
        {
            if (n.IsAlive) world.RunSafely(n, n => isConsumed = n.KeyPressed?.Invoke(key) == true);
            if (isConsumed) return;
        }
    }

    /// <summary>Returns the visible nodes that handle input, frontmost first.</summary>
    List<Node> FindListeners()
    {
        nodesByZOrder.Clear();
        visitedCount = 0;
        foreach (var scene in world.Scenes) CollectListeners(scene, ZOrder.Default);
        nodesByZOrder.Sort(static (a, b) => b.ZOrder.CompareTo(a.ZOrder));
        listeners.Clear();
        foreach (var (node, _) in nodesByZOrder) listeners.Add(node);
        return listeners;
    }

    void CollectListeners(Node node, ZOrder zOrder)
    {
        if (node.IsHidden) return;
        zOrder = zOrder.ForChild(node, visitedCount++);
        if ((node.Pressed ?? node.Released) != null || node.KeyPressed != null || node is TextField) nodesByZOrder.Add((node, zOrder));
        foreach (var child in node.Children.Span) CollectListeners(child, zOrder);
    }
}
