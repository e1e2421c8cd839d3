using System.Collections;
using System.Runtime.CompilerServices;

namespace ProtoBase;

/// <summary>
/// The structures of a counted array. There is room for all that the message may carry, but an element is made when it is
/// first touched, so that room for thousands costs nothing. Walking it gives the elements in use: those read last, or
/// those touched so far.
/// </summary>
[CollectionBuilder(typeof(ProtoList), nameof(ProtoList.Of))]
public sealed class ProtoList<T>(int capacity) : IReadOnlyList<T>
    where T : class, new()
{
    T?[] m_items = [];

    internal ProtoList(T[] items)
        : this(items.Length) => (m_items, Count, Given) = (items, items.Length, items.Length);

    public int Capacity { get; private set; } = capacity;
    public int Count { get; private set; }
    public int Length => Count;

    /// <summary>Elements that were handed over as a whole list. Those that were merely touched don't count.</summary>
    public int Given { get; }

    public T this[int index]
    {
        get
        {
            var items = m_items;
            if ((uint)index >= (uint)items.Length || items[index] is not { } item)
                return Make(index);
            if (index >= Count)
                Count = index + 1;
            return item;
        }
        set
        {
            Reach(index);
            m_items[index] = value;
        }
    }

    T Make(int index)
    {
        Reach(index);
        return m_items[index] = new T();
    }

    void Reach(int index)
    {
        ArgumentOutOfRangeException.ThrowIfNegative(index);
        ArgumentOutOfRangeException.ThrowIfGreaterThanOrEqual(index, Capacity);
        if (index >= m_items.Length)
            Array.Resize(ref m_items, Math.Min(Capacity, Math.Max(index + 1, m_items.Length * 2)));
        if (index >= Count)
            Count = index + 1;
    }

    /// <summary>Makes ready for reading that many elements from a buffer.</summary>
    public void Open(PbReadBuf from, int count)
    {
        if (from.Exact || count > Capacity)
            Capacity = count;
        if (count > m_items.Length)
            Array.Resize(ref m_items, count);
        Count = count;
    }

    /// <summary>The elements that something has touched.</summary>
    public IEnumerable<T> Made => m_items.OfType<T>();

    public IEnumerator<T> GetEnumerator()
    {
        for (int i = 0; i < Count; i++)
            yield return this[i];
    }

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    public static implicit operator ProtoList<T>(T[] items) => new(items);

    public static implicit operator ProtoList<T>(List<T> items) => new(items.ToArray());
}

public static class ProtoList
{
    public static ProtoList<T> Of<T>(ReadOnlySpan<T> items)
        where T : class, new() => new(items.ToArray());
}
