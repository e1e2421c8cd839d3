namespace GameLogic;

/// <summary>Reads config tables at once; the containers beside it read them when first asked.</summary>
public static class ResBinUtil
{
    public static List<T>? ReadResBin<T>(string fileName = "") where T : class, ProtoBaseStruct, new() => ClientTables.Instance.Read<T>(fileName);

    /// <summary>The first row; null without one.</summary>
    public static T? ReadOneConfig<T>() where T : class, ProtoBaseStruct, new() => ReadResBin<T>()?.FirstOrDefault();

    public static List<T>? ReadResBinDict<K, T>(Dictionary<K, T> dict, ConvertDictionaryKey<K, T> convKey)
        where K : notnull where T : class, ProtoBaseStruct, new() => ClientTables.Instance.ReadDict(dict, "", convKey);

    public static List<T>? ReadResBinDict<K, T>(Dictionary<K, List<T>> dict, ConvertDictionaryKey<K, T> convKey)
        where K : notnull where T : class, ProtoBaseStruct, new() => ClientTables.Instance.ReadDict(dict, "", convKey);

    public static ulong Make64Key(uint key1, uint key2) => TableKey.Make64(key1, key2);
    public static string MakeStringKey(uint key1, uint key2, uint key3) => TableKey.MakeText(key1, key2, key3);
    public static string MakeStringKey(uint key1, uint key2, uint key3, uint key4) => TableKey.MakeText(key1, key2, key3, key4);
}
