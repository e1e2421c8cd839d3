namespace BattleCore;

public delegate K ConvertDictionaryKey<out K, in T>(T row);

/// <summary>The head of a table file.</summary>
public sealed class ResFileHead
{
    public const int Size = 20;
    public const uint Tag = 11759;

    public uint tag;
    public uint len;
    public uint version;
    public uint resnum;
    public uint crc32;
}

/// <summary>Reads the battle's own table files into rows. Null means that there is no such table, or that it is broken.</summary>
public static class ResBinUtil
{
    public static List<T>? ReadResBin<T>() where T : class, BProtoBaseStruct, new() => ReadResBin<T>(typeof(T).Name);

    public static List<T>? ReadResBin<T>(string fileName) where T : class, BProtoBaseStruct, new()
    {
        byte[]? bytes = BattleContext.Driver.LoadBinAsset(fileName);
        if (bytes == null || bytes.Length == 0)
            return null;
        var readBuf = new PbReadBuf(bytes, bytes.Length);
        ResFileHead? head = ParseHead(readBuf);
        if (head == null)
            return null;

        var rows = new List<T>((int)Math.Min(head.resnum, (uint)bytes.Length));
        var stack = new PbStack();
        for (uint i = 0; i < head.resnum; i++)
        {
            var row = new T();
            PbError.ErrorType result = row.unpack(readBuf, 0, stack);
            if (result != PbError.ErrorType.PB_NO_ERROR)
            {
                BLogger.Fatal("解析资源容器失败: {0}, 类型:{1}, Ret:{2}", fileName, typeof(T).Name, result);
                return null;
            }
            rows.Add(row);
        }
        return rows;
    }

    public static ResFileHead? ParseHead(PbReadBuf readBuf)
    {
        if (readBuf.getLeftSize() < ResFileHead.Size)
            return null;
        var head = new ResFileHead();
        readBuf.readUInt32(out head.tag);
        readBuf.readUInt32(out head.len);
        readBuf.readUInt32(out head.version);
        readBuf.readUInt32(out head.resnum);
        readBuf.readUInt32(out head.crc32);
        return head.tag == ResFileHead.Tag ? head : null;
    }

    public static List<T>? ReadResBinDict<K, T>(Dictionary<K, T> dict, ConvertDictionaryKey<K, T> convKey)
        where K : notnull where T : class, BProtoBaseStruct, new() => ReadResBinDict(dict, typeof(T).Name, convKey);

    /// <summary>A repeated key ends the load: the rows before it stay.</summary>
    public static List<T>? ReadResBinDict<K, T>(Dictionary<K, T> dict, string fileName, ConvertDictionaryKey<K, T> convKey)
        where K : notnull where T : class, BProtoBaseStruct, new()
    {
        List<T>? rows = ReadResBin<T>(fileName);
        if (rows == null)
            return null;
        dict.Clear();
        for (int i = 0; i < rows.Count; i++)
        {
            K key = convKey(rows[i]);
            if (dict.TryAdd(key, rows[i]))
                continue;
            BLogger.EditorFatal("配置表: {0} 第{1}行 有重复键值: {2} ", typeof(T).Name, i + 1, key);
            return null;
        }
        return rows;
    }

    public static List<T>? ReadResBinDict<K, T>(Dictionary<K, List<T>> dict, ConvertDictionaryKey<K, T> convKey)
        where K : notnull where T : class, BProtoBaseStruct, new() => ReadResBinDict(dict, typeof(T).Name, convKey);

    public static List<T>? ReadResBinDict<K, T>(Dictionary<K, List<T>> dict, string fileName, ConvertDictionaryKey<K, T> convKey)
        where K : notnull where T : class, BProtoBaseStruct, new()
    {
        List<T>? rows = ReadResBin<T>(fileName);
        if (rows == null)
            return null;
        dict.Clear();
        foreach (T row in rows)
        {
            K key = convKey(row);
            if (!dict.TryGetValue(key, out List<T>? group))
                dict.Add(key, group = []);
            group.Add(row);
        }
        return rows;
    }

    public static List<T>? ReadResBinDict<K1, K2, T>(
        Dictionary<K1, Dictionary<K2, T>> dict, ConvertDictionaryKey<K1, T> convKey1, ConvertDictionaryKey<K2, T> convKey2)
        where K1 : notnull where K2 : notnull where T : class, BProtoBaseStruct, new() =>
        ReadResBinDict(dict, typeof(T).Name, convKey1, convKey2);

    public static List<T>? ReadResBinDict<K1, K2, T>(
        Dictionary<K1, Dictionary<K2, T>> dict, string fileName, ConvertDictionaryKey<K1, T> convKey1, ConvertDictionaryKey<K2, T> convKey2)
        where K1 : notnull where K2 : notnull where T : class, BProtoBaseStruct, new()
    {
        List<T>? rows = ReadResBin<T>(fileName);
        if (rows == null)
            return null;
        foreach (T row in rows)
        {
            K1 key1 = convKey1(row);
            K2 key2 = convKey2(row);
            if (!dict.TryGetValue(key1, out Dictionary<K2, T>? inner))
                dict.Add(key1, inner = []);
            if (inner.TryAdd(key2, row))
                continue;
            BLogger.Warning("{0}: repeated keys {1}, {2}", typeof(T).Name, key1, key2);
            return null;
        }
        return rows;
    }

    public static ulong Make64Key(uint key1, uint key2) => (ulong)key1 << 32 | key2;

    public static string MakeStringKey(uint key1, uint key2, uint key3, uint key4) => $"{key1}_{key2}_{key3}_{key4}";
}
