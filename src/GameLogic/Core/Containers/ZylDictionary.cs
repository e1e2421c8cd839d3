/*
 * Pairs a dictionary with a list of its keys, so that entries can be read by key or by position.
 * Add, Remove and Clear change both, which must hold the same keys.
 */
using System.Diagnostics.CodeAnalysis;

namespace GameLogic;

/// <summary>A dictionary that keeps the order in which its keys came.</summary>
public class ZylDictionary<K, V>
    where K : notnull
{
    readonly List<K> KeyList = [];
    readonly Dictionary<K, V> Dic = [];

    public List<K> Keys => KeyList;
    public int Count => KeyList.Count;

    public V this[K key]
    {
        get => Dic[key];
        set
        {
            // A known key keeps its position when its value changes.
            if (Dic.ContainsKey(key))
                Dic[key] = value;
            else
                Add(key, value);
        }
    }

    public K GetKey(int index) => KeyList[index];

    public V GetValue(int index) => Dic[KeyList[index]];

    public virtual void Add(K key, V item)
    {
        // Dic comes first: it throws on a duplicate key before KeyList is touched.
        Dic.Add(key, item);
        KeyList.Add(key);
    }

    public bool TryGetValue(K key, [MaybeNullWhen(false)] out V value) => Dic.TryGetValue(key, out value);

    public bool ContainsKey(K key) => Dic.ContainsKey(key);

    public bool Remove(K key) => KeyList.Remove(key) && Dic.Remove(key);

    public void Clear()
    {
        KeyList.Clear();
        Dic.Clear();
    }
}
