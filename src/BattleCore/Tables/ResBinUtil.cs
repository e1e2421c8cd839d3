/*
 * Ties table reading to the battle's host. BattleTables gets file bytes from the battle's driver
 * and passes messages to BLogger; ResBinUtil offers reading and key building as static calls, with
 * all reads going through the shared instance.
 */
namespace BattleCore;

/// <summary>The battle's own table files, as its host hands them over.</summary>
public sealed class BattleTables : TableSource
{
    public static readonly BattleTables Instance = new();

    /// <summary>
    /// The driver is asked at each call, so it must be in place before the first table is read.
    /// </summary>
    public override byte[]? Load(string fileName) => BattleContext.Driver.LoadBinAsset(fileName);

    public override void Fatal(string message, params object?[] args) => BLogger.Fatal(message, args);

    public override void EditorFatal(string message, params object?[] args) => BLogger.EditorFatal(message, args);

    public override void Warning(string message, params object?[] args) => BLogger.Warning(message, args);
}

public static class ResBinUtil
{
    /// <summary>All rows in file order; null without such a table.</summary>
    public static List<T>? ReadResBin<T>(string fileName = "")
        where T : class, BProtoBaseStruct, new() => BattleTables.Instance.Read<T>(fileName);

    public static List<T>? ReadResBinDict<K, T>(Dictionary<K, T> dict, ConvertDictionaryKey<K, T> convKey, string fileName = "")
        where K : notnull
        where T : class, BProtoBaseStruct, new() => BattleTables.Instance.ReadDict(dict, fileName, convKey);

    /// <summary>
    /// Callers must give both parts in the same order when storing and when looking up.
    /// </summary>
    public static ulong Make64Key(uint key1, uint key2) => TableKey.Make64(key1, key2);

    public static string MakeStringKey(uint key1, uint key2, uint key3, uint key4) => TableKey.MakeText(key1, key2, key3, key4);
}
