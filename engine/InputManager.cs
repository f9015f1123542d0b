using System.Numerics;

namespace VellowMere.Engine;

public enum Key { Left, Right, Down, Up, Escape, Enter, Space, Menu }

/// <summary>What the player did since the last frame. Positions are in units, taken with the camera at rest; the wheel counts notches, away from him above 0.</summary>
public readonly record struct FrameInput(Vector2? PointerPosition = null, bool IsPressed = false, bool IsReleased = false, IReadOnlyList<Key>? PressedKeys = null, string? TypedText = null, float WheelNotches = 0);

/// <summary>One pointer, mouse or finger, and the keys. A press goes to the frontmost area under it, as it is drawn, and to nothing else.</summary>
public sealed class InputManager(World world)
{
    readonly List<Node> listeners = [];
    readonly List<(Node Node, ZOrder Depth)> depths = [];
    int visitedCount;
    Node? pressedNode;
    double lastPressTime = double.NegativeInfinity;

    public Vector2 PointerPosition { get; private set; }
    public bool IsPointerDown { get; private set; }
    /// <summary>He presses on and on, and what he meets there has been seen for so short a time that he may not know of it. After a second he does.</summary>
    public bool IsAccidentalPress(double seenSince) => world.RealTime - lastPressTime < DeliberatePause && world.RealTime - seenSince < 1;
    /// <summary>For whatever costs something, or cannot be taken back: it listens only when his hand has rested since the press before this one, of the mouse, Enter or Space.</summary>
    public bool IsDeliberatePress(double seenSince) => world.RealTime - Math.Max(lastPressTime, seenSince) >= DeliberatePause;
    const double DeliberatePause = 0.5;
    /// <summary>Where the player's letters go: the frontmost entry that is open.</summary>
    public TextField? FocusedTextField => FindListeners().Find(static n => n is TextField) as TextField;

    internal void Process(FrameInput input)
    {
        if (input.PointerPosition is { } at) PointerPosition = at;
        if (input.IsPressed)
        {
            IsPointerDown = true;
            pressedNode = FindPressTarget();
            if (pressedNode != null) world.RunSafely(pressedNode, static n => n.Pressed?.Invoke());
        }
        if (input.IsReleased)
        {
            IsPointerDown = false;
            if (pressedNode is { IsAlive: true } h) world.RunSafely(h, static n => n.Released?.Invoke());
            pressedNode = null;
        }
        if (input.WheelNotches != 0) DispatchScroll(input.WheelNotches);
        if (input.PressedKeys is { Count: > 0 } keys)
            foreach (var key in keys) DispatchKey(key);
        if (input.TypedText is { Length: > 0 } typed) DispatchText(typed);
        if (input.IsPressed || input.PressedKeys?.Any(key => key is Key.Enter or Key.Space) == true) lastPressTime = world.RealTime;
    }

    /// <summary>Whatever is being held or dragged is not any more; its release reaches nobody.</summary>
    public void CancelPress()
    {
        IsPointerDown = false;
        pressedNode = null;
    }

    /// <summary>Who would take a press.</summary>
    Node? FindPressTarget() => FindListeners().Find(n => (n.Pressed ?? n.Released) != null && n.HitTest(PointerPosition));

    void DispatchScroll(float wheel)
    {
        if (FindPressTarget() is { Scrolled: { } turn } under) world.RunSafely(under, _ => turn(wheel));
    }

    void DispatchText(string typed)
    {
        if (FocusedTextField is { } entry) world.RunSafely(entry, e => e.InsertText(typed));
    }

    void DispatchKey(Key key)
    {
        if (key == Key.Escape) lastPressTime = double.NegativeInfinity;     // who wants out does not press on
        var taken = false;
        foreach (var n in FindListeners().ToArray())
        {
            if (n.IsAlive) world.RunSafely(n, n => taken = n.KeyPressed?.Invoke(key) == true);
            if (taken) return;
        }
    }

    /// <summary>All that may hear something.</summary>
    List<Node> FindListeners()
    {
        depths.Clear();
        visitedCount = 0;
        foreach (var scene in world.Scenes) CollectListeners(scene, ZOrder.Default);
        depths.Sort(static (a, b) => b.Depth.CompareTo(a.Depth));
        listeners.Clear();
        foreach (var (node, _) in depths) listeners.Add(node);
        return listeners;
    }

    void CollectListeners(Node n, ZOrder depth)
    {
        if (n.IsHidden) return;
        depth = depth.ForChild(n, visitedCount++);
        if ((n.Pressed ?? n.Released) != null || n.KeyPressed != null || n is TextField) depths.Add((n, depth));
        foreach (var c in n.Children.Span) CollectListeners(c, depth);
    }
}
