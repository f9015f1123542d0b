using System.Collections;

namespace VellowMere.Engine;

/// <summary>The children of a node, from back to front. `foreach` uses a snapshot, so they may change meanwhile.</summary>
public sealed class NodeList(Node owner) : IReadOnlyList<Node>
{
    Node[] items = [];
    bool isShared;

    public int Count { get; private set; }
    public Node this[int i] => i < Count ? items[i] : throw new ArgumentOutOfRangeException(nameof(i));
    public void Add(Node child) => owner.Add(child);

    /// <summary>The children without a snapshot, for loops that do not change them.</summary>
    internal ReadOnlySpan<Node> Span => items.AsSpan(0, Count);

    internal void Append(Node child)
    {
        EnsureWritable(Count + 1);
        items[Count++] = child;
    }

    internal void Remove(Node child)
    {
        var index = Array.IndexOf(items, child, 0, Count);
        if (index < 0) return;
        EnsureWritable(Count);
        Array.Copy(items, index + 1, items, index, --Count - index);
        items[Count] = null!;
    }

    /// <summary>Copy-on-write: copies the array if it is too small or an enumerator may still read it.</summary>
    void EnsureWritable(int capacity)
    {
        if (!isShared && capacity <= items.Length) return;
        var copy = new Node[Math.Max(capacity, capacity > items.Length ? items.Length * 2 : items.Length)];
        Array.Copy(items, copy, Count);
        items = copy;
        isShared = false;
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
        int index = -1;
        public readonly Node Current => list[index];
        readonly object IEnumerator.Current => Current;
        public bool MoveNext() => ++index < count;
        public void Reset() => index = -1;
        public readonly void Dispose() { }
    }
}
