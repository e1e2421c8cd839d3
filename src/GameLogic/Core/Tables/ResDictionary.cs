namespace GameLogic;

/// <summary>A config table with one row a key: <c>new(row => row.ItemID)</c>, then <c>table[id]</c> or null.</summary>
public sealed class ResDictionary<K, T>(ConvertDictionaryKey<K, T>? key = null, string fileName = "")
    : TableDictionary<K, T>(ClientTables.Instance, key, fileName)
    where K : notnull
    where T : class, ProtoBaseStruct, new();
