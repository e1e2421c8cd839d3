namespace GameLogic;

/// <summary>A config table with any number of rows a key: <c>table[id]</c> is empty without one.</summary>
public sealed class ResDictionaryList<K, T>(ConvertDictionaryKey<K, T>? key = null, string fileName = "")
    : TableDictionaryList<K, T>(ClientTables.Instance, key, fileName)
    where K : notnull
    where T : class, ProtoBaseStruct, new();
