using System.Numerics;

namespace VellowMere.Engine;

public enum Key { Left, Right, Down, Up, Escape, Enter }

/// What the player did since the last frame. Positions are in units, taken with the camera at rest.
public readonly record struct Input(Vector2? Pointer = null, bool Press = false, bool Release = false, IReadOnlyList<Key>? Keys = null, string? Typed = null);

/// One pointer, mouse or finger. A press goes to the nearest area under it and to nothing else.
public sealed class Pointer(World world)
{
    Node? held;

    public Vector2 At { get; private set; }
    public bool IsDown { get; private set; }

    internal void Take(Input input)
    {
        if (input.Pointer is { } at) At = at;
        if (input.Press)
        {
            IsDown = true;
            held = FrontToBack().FirstOrDefault(n => n.Pressed != null && n.Covers(At));
            if (held != null) world.Safely(held.Pressed, held);
        }
        if (input.Release)
        {
            IsDown = false;
            if (held is { Alive: true } h) world.Safely(h.Released, h);
            held = null;
        }
        foreach (var key in input.Keys ?? [])
            foreach (var n in FrontToBack().Where(n => n.KeyPressed != null))
            {
                var taken = false;
                world.Safely(() => taken = n.KeyPressed!(key), n);
                if (taken) break;
            }
        if (input.Typed is { Length: > 0 } typed && FrontToBack().OfType<TextEntry>().FirstOrDefault() is { } entry)
            foreach (var c in typed) entry.Type(c);
    }

    /// Smaller z first; at equal z, what is drawn last.
    List<Node> FrontToBack()
    {
        var all = new List<Node>();
        void Collect(Node n)
        {
            if (n.Hidden) return;
            if (n.Pressed != null || n.KeyPressed != null || n is TextEntry) all.Add(n);
            foreach (var c in n.Children) Collect(c);
        }
        foreach (var s in world.Scenes) Collect(s);
        all.Reverse();
        return [.. all.OrderBy(n => n.WorldPlace.Z).ThenByDescending(n => n.WorldLayer).ThenByDescending(n => n.WorldOrder)];
    }
}
