namespace GameLogic;

/// <summary>Reads config tables at once; the containers beside it read them when first asked.</summary>
public static class ResBinUtil
{
    public static List<T>? ReadResBin<T>(string fileName = "")
        where T : class, ProtoBaseStruct, new() => ClientTables.Instance.Read<T>(fileName);

    /// <summary>The first row; null without one.</summary>
    public static T? ReadOneConfig<T>()
        where T : class, ProtoBaseStruct, new() => ReadResBin<T>()?.FirstOrDefault();

    public static List<T>? ReadResBinDict<K, T>(Dictionary<K, T> dict, ConvertDictionaryKey<K, T> convKey)
        where K : notnull
        where T : class, ProtoBaseStruct, new() => ClientTables.Instance.ReadDict(dict, "", convKey);

    public static List<T>? ReadResBinDict<K, T>(Dictionary<K, List<T>> dict, ConvertDictionaryKey<K, T> convKey)
        where K : notnull
        where T : class, ProtoBaseStruct, new() => ClientTables.Instance.ReadDict(dict, "", convKey);

    /// <summary>Numbers by their id; a later row replaces an earlier one.</summary>
    public static Dictionary<int, float> ReadParams<T>(Func<T, (int Id, float Value)> read)
        where T : class, ProtoBaseStruct, new()
    {
        var all = new Dictionary<int, float>();
        foreach (var (id, value) in (ReadResBin<T>() ?? []).Select(read))
            all[id] = value;
        return all;
    }

    // columns of any width and sign serve as they are; keys hold their lower 32 bits
    public static ulong Make64Key(long key1, long key2) => TableKey.Make64((uint)key1, (uint)key2);

    public static string MakeStringKey(long key1, long key2, long key3) => TableKey.MakeText((uint)key1, (uint)key2, (uint)key3);

    public static string MakeStringKey(long key1, long key2, long key3, long key4) =>
        TableKey.MakeText((uint)key1, (uint)key2, (uint)key3, (uint)key4);
}
