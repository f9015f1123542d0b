using System.Collections;

namespace VellowMere.Engine;

/// <summary>`Children = { new Sprite(...), new Label(...) }` reads like a picture of the scene.
/// A `foreach` goes over the children as they are when it begins, so they may come, go and move meanwhile.</summary>
public sealed class NodeList(Node owner) : IReadOnlyList<Node>
{
    Node[] items = [];
    bool isShared;

    public int Count { get; private set; }
    public Node this[int i] => i < Count ? items[i] : throw new ArgumentOutOfRangeException(nameof(i));
    public void Add(Node child) => owner.Add(child);

    internal ReadOnlySpan<Node> Span => items.AsSpan(0, Count);

    internal void Append(Node child)
    {
        EnsureWritable(Count + 1);
        items[Count++] = child;
    }

    internal void Remove(Node child)
    {
        var at = Array.IndexOf(items, child, 0, Count);
        if (at < 0) return;
        EnsureWritable(Count);
        Array.Copy(items, at + 1, items, at, --Count - at);
        items[Count] = null!;
    }

    /// <summary>Before a change: a list that somebody may be going over stays as it is.</summary>
    void EnsureWritable(int room)
    {
        if (!isShared && room <= items.Length) return;
        var mine = new Node[Math.Max(room, room > items.Length ? items.Length * 2 : items.Length)];
        Array.Copy(items, mine, Count);
        (items, isShared) = (mine, false);
    }

    public Enumerator GetEnumerator()
    {
        isShared = true;
        return new(items, Count);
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
