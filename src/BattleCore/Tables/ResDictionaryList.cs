namespace BattleCore;

/// <summary>A list of rows a key, in file order.</summary>
public sealed class ResDictionaryList<K, T>() : TableDictionaryList<K, T>(BattleTables.Instance, null, "")
    where K : notnull
    where T : class, BProtoBaseStruct, new()
{
    /// <summary>Null without such rows: the battle tells that from an empty list.</summary>
    public List<T>? Find(K key) => Data.GetValueOrDefault(key);
}
