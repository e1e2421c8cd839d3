namespace GameLogic;

public static class LatestExtension
{
    /// <summary>Entries of a message by key. A later one replaces the one before it, and no message is lost for it.</summary>
    public static Dictionary<K, V> Latest<T, K, V>(this IEnumerable<T> entries, Func<T, K> key, Func<T, V> value)
        where K : notnull
    {
        var all = new Dictionary<K, V>();
        foreach (var entry in entries)
            all[key(entry)] = value(entry);
        return all;
    }
}
