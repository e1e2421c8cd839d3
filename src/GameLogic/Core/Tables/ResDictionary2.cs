namespace GameLogic;

/// <summary>A config table with one row a pair of keys.</summary>
public sealed class ResDictionary2<K1, K2, T>(
    ConvertDictionaryKey<K1, T>? key1 = null,
    ConvertDictionaryKey<K2, T>? key2 = null,
    string fileName = ""
) : TableDictionary2<K1, K2, T>(ClientTables.Instance, key1, key2, fileName)
    where K1 : notnull
    where K2 : notnull
    where T : class, ProtoBaseStruct, new();
