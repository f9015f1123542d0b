using System.Numerics;

namespace VellowMere.Engine;

public enum Key { Left, Right, Down, Up, Escape, Enter, Space, Menu }

/// <summary>What the player did since the last frame. Positions are in units, taken with the camera at rest; the wheel counts notches, away from him above 0.</summary>
public readonly record struct Input(Vector2? Pointer = null, bool Press = false, bool Release = false, IReadOnlyList<Key>? Keys = null, string? Typed = null, float Wheel = 0);

/// <summary>One pointer, mouse or finger, and the keys. A press goes to the frontmost area under it, as it is drawn, and to nothing else.</summary>
public sealed class Pointer(World world)
{
    readonly List<Node> listeners = [];
    readonly List<(Node Node, Depth Depth)> depths = [];
    int seen;
    Node? held;
    double lastPress = double.NegativeInfinity;

    public Vector2 At { get; private set; }
    public bool IsDown { get; private set; }
    /// <summary>He presses on and on, and what he meets there has been seen for so short a time that he may not know of it. After a second he does.</summary>
    public bool IsHurried(double seenSince) => world.RealTime - lastPress < Rest && world.RealTime - seenSince < 1;
    /// <summary>For whatever costs something, or cannot be taken back: it listens only when his hand has rested since the press before this one, of the mouse, Enter or Space.</summary>
    public bool HasRested(double seenSince) => world.RealTime - Math.Max(lastPress, seenSince) >= Rest;
    const double Rest = 0.5;
    /// <summary>Where the player's letters go: the frontmost entry that is open.</summary>
    public TextEntry? Entry => FrontToBack().Find(static n => n is TextEntry) as TextEntry;

    internal void Take(Input input)
    {
        if (input.Pointer is { } at) At = at;
        if (input.Press)
        {
            IsDown = true;
            held = Under();
            if (held != null) world.Safely(held, static n => n.Pressed?.Invoke());
        }
        if (input.Release)
        {
            IsDown = false;
            if (held is { Alive: true } h) world.Safely(h, static n => n.Released?.Invoke());
            held = null;
        }
        if (input.Wheel != 0) Turn(input.Wheel);
        if (input.Keys is { Count: > 0 } keys)
            foreach (var key in keys) Press(key);
        if (input.Typed is { Length: > 0 } typed) Type(typed);
        if (input.Press || input.Keys?.Any(key => key is Key.Enter or Key.Space) == true) lastPress = world.RealTime;
    }

    /// <summary>Whatever is being held or dragged is not any more; its release reaches nobody.</summary>
    public void LetGo()
    {
        IsDown = false;
        held = null;
    }

    /// <summary>Who would take a press.</summary>
    Node? Under() => FrontToBack().Find(n => (n.Pressed ?? n.Released) != null && n.Covers(At));

    void Turn(float wheel)
    {
        if (Under() is { Wheeled: { } turn } under) world.Safely(under, _ => turn(wheel));
    }

    void Type(string typed)
    {
        if (Entry is { } entry) world.Safely(entry, e => e.Type(typed));
    }

    void Press(Key key)
    {
        if (key == Key.Escape) lastPress = double.NegativeInfinity;     // who wants out does not press on
        var taken = false;
        foreach (var n in FrontToBack().ToArray())
        {
            if (n.Alive) world.Safely(n, n => taken = n.KeyPressed?.Invoke(key) == true);
            if (taken) return;
        }
    }

    /// <summary>All that may hear something.</summary>
    List<Node> FrontToBack()
    {
        depths.Clear();
        seen = 0;
        foreach (var scene in world.Scenes) Collect(scene, Depth.None);
        depths.Sort(static (a, b) => b.Depth.CompareTo(a.Depth));
        listeners.Clear();
        foreach (var (node, _) in depths) listeners.Add(node);
        return listeners;
    }

    void Collect(Node n, Depth depth)
    {
        if (n.Hidden) return;
        depth = depth.Of(n, seen++);
        if ((n.Pressed ?? n.Released) != null || n.KeyPressed != null || n is TextEntry) depths.Add((n, depth));
        foreach (var c in n.Children.Now) Collect(c, depth);
    }
}
