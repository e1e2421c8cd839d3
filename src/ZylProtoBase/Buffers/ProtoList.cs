using System.Collections;
using System.Runtime.CompilerServices;

namespace ProtoBase;

/// <summary>
/// The structures of a counted array. It reads like an array of full capacity, but an element is made when it is first
/// touched: a message with room for thousands costs nothing until it is used.
/// </summary>
[CollectionBuilder(typeof(ProtoList), nameof(ProtoList.Of))]
public sealed class ProtoList<T>(int capacity) : IReadOnlyList<T> where T : class, new()
{
    T?[] m_items = [];

    internal ProtoList(T[] items) : this(items.Length) => m_items = items;

    public int Length { get; private set; } = capacity;
    int IReadOnlyCollection<T>.Count => Length;

    public T this[int index]
    {
        get
        {
            var items = m_items;
            return (uint)index < (uint)items.Length && items[index] is { } item ? item : Make(index);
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
        ArgumentOutOfRangeException.ThrowIfGreaterThanOrEqual(index, Length);
        if (index >= m_items.Length) Array.Resize(ref m_items, Math.Min(Length, Math.Max(index + 1, m_items.Length * 2)));
    }

    /// <summary>Makes ready for reading that many elements from a buffer.</summary>
    public void Open(PbReadBuf from, int count)
    {
        if (from.Exact || count > Length) Length = count;
        if (count > m_items.Length) Array.Resize(ref m_items, count);
    }

    /// <summary>The elements that something has touched.</summary>
    public IEnumerable<T> Made => m_items.OfType<T>();

    public IEnumerator<T> GetEnumerator()
    {
        for (int i = 0; i < Length; i++) yield return this[i];
    }

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    public static implicit operator ProtoList<T>(T[] items) => new(items);
    public static implicit operator ProtoList<T>(List<T> items) => new(items.ToArray());
}

public static class ProtoList
{
    public static ProtoList<T> Of<T>(ReadOnlySpan<T> items) where T : class, new() => new(items.ToArray());
}
