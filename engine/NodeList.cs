using System.Collections;

namespace VellowMere.Engine;

/// <summary>`Children = { new Sprite(...), new Label(...) }` reads like a picture of the scene.
/// A `foreach` goes over the children as they are when it begins, so they may come, go and move meanwhile.</summary>
public sealed class NodeList(Node owner) : IReadOnlyList<Node>
{
    Node[] list = [];
    bool lent;

    public int Count { get; private set; }
    public Node this[int i] => i < Count ? list[i] : throw new ArgumentOutOfRangeException(nameof(i));
    public void Add(Node child) => owner.Add(child);

    internal ReadOnlySpan<Node> Now => list.AsSpan(0, Count);

    internal void Take(Node child)
    {
        Own(Count + 1);
        list[Count++] = child;
    }

    internal void Drop(Node child)
    {
        var at = Array.IndexOf(list, child, 0, Count);
        if (at < 0) return;
        Own(Count);
        Array.Copy(list, at + 1, list, at, --Count - at);
        list[Count] = null!;
    }

    /// <summary>Before a change: a list that somebody may be going over stays as it is.</summary>
    void Own(int room)
    {
        if (!lent && room <= list.Length) return;
        var mine = new Node[Math.Max(room, room > list.Length ? list.Length * 2 : list.Length)];
        Array.Copy(list, mine, Count);
        (list, lent) = (mine, false);
    }

    public Enumerator GetEnumerator()
    {
        lent = true;
        return new(list, Count);
    }
    IEnumerator<Node> IEnumerable<Node>.GetEnumerator() => GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    public struct Enumerator(Node[] list, int count) : IEnumerator<Node>
    {
        int at = -1;
        public readonly Node Current => list[at];
        readonly object IEnumerator.Current => Current;
        public bool MoveNext() => ++at < count;
        public void Reset() => at = -1;
        public readonly void Dispose() { }
    }
}
