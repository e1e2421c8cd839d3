using System.Collections;

namespace GameLogic;

/// <summary>Entries by key, in the order in which they arrived.</summary>
public sealed class KeyedList<K, V>(Func<V, K> key) : IEnumerable<V>
    where K : notnull
    where V : class
{
    readonly OrderedDictionary<K, V> m_all = [];

    public int Count => m_all.Count;

    /// <summary>Null when there is none.</summary>
    public V? this[K k] => m_all.GetValueOrDefault(k);

    /// <param name="whole">The items replace all; else each replaces the one of its key, new ones come last.</param>
    public void Update(bool whole, IEnumerable<V> items)
    {
        if (whole)
            m_all.Clear();
        foreach (var item in items)
            m_all[key(item)] = item;
    }

    public void Remove(IEnumerable<K> keys)
    {
        foreach (var k in keys)
            m_all.Remove(k);
    }

    public IEnumerator<V> GetEnumerator() => m_all.Values.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
