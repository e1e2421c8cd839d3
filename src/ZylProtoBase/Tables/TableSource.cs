namespace ProtoBase;

/// <summary>Where the tables of one side come from, and how it reports what is wrong with them.</summary>
public abstract class TableSource
{
    /// <summary>The bytes of a table file; null when there is none.</summary>
    public abstract byte[]? Load(string fileName);

    /// <summary>Raises where the side's log does.</summary>
    public abstract void Fatal(string message, params object?[] args);

    /// <summary>Raises only in the makers' tools.</summary>
    public abstract void EditorFatal(string message, params object?[] args);

    public abstract void Warning(string message, params object?[] args);

    /// <summary>Called when bytes follow the last row.</summary>
    protected virtual bool AcceptsSpareBytes(Type row) => true;

    /// <summary>All rows in file order; null when the table cannot be read.</summary>
    public List<T>? Read<T>(string fileName = "")
        where T : class, BProtoBaseStruct, new()
    {
        if (fileName == "")
            fileName = typeof(T).Name;
        var data = Load(fileName);
        if (data == null || data.Length == 0)
            return null;
        var from = new PbReadBuf(data, data.Length);
        if (ResFileHead.Read(from) is not { } head)
            return null;

        // a row takes a byte at least, so a false number of rows reserves no memory
        var rows = new List<T>((int)Math.Min(head.resnum, (uint)from.getLeftSize()));
        var stack = new PbStack();
        for (uint i = 0; i < head.resnum; i++)
        {
            var row = new T();
            var result = from.getLeftSize() > 0 ? row.unpack(from, 0, stack) : PbError.ErrorType.PB_ERR_INVALID_FORMAT;
            if (result != 0)
            {
                Fatal("解析资源容器失败: {0}, 类型:{1}, Ret:{2}", fileName, typeof(T).Name, PbError.getErrorString(result));
                return null;
            }
            rows.Add(row);
        }
        return from.getLeftSize() == 0 || AcceptsSpareBytes(typeof(T)) ? rows : null;
    }

    /// <summary>One row a key. A repeated key ends the filing; the rows before it stay.</summary>
    public List<T>? ReadDict<K, T>(Dictionary<K, T> dict, string fileName, ConvertDictionaryKey<K, T> convKey)
        where K : notnull
        where T : class, BProtoBaseStruct, new()
    {
        dict.Clear();
        if (Read<T>(fileName) is not { } rows)
            return null;
        dict.EnsureCapacity(rows.Count);
        for (int i = 0; i < rows.Count; i++)
        {
            var key = convKey(rows[i]);
            if (dict.TryAdd(key, rows[i]))
                continue;
            EditorFatal("配置表: {0} 第{1}行 有重复键值: {2} ", typeof(T).Name, i + 1, key);
            return null;
        }
        return rows;
    }

    /// <summary>All rows of a key, in file order.</summary>
    public List<T>? ReadDict<K, T>(Dictionary<K, List<T>> dict, string fileName, ConvertDictionaryKey<K, T> convKey)
        where K : notnull
        where T : class, BProtoBaseStruct, new()
    {
        dict.Clear();
        if (Read<T>(fileName) is not { } rows)
            return null;
        foreach (var row in rows)
        {
            var key = convKey(row);
            if (!dict.TryGetValue(key, out var group))
                dict[key] = group = [];
            group.Add(row);
        }
        return rows;
    }

    /// <summary>One row a pair of keys. A repeated pair ends the filing; the rows before it stay.</summary>
    public List<T>? ReadDict<K1, K2, T>(
        Dictionary<K1, Dictionary<K2, T>> dict,
        string fileName,
        ConvertDictionaryKey<K1, T> convKey1,
        ConvertDictionaryKey<K2, T> convKey2
    )
        where K1 : notnull
        where K2 : notnull
        where T : class, BProtoBaseStruct, new()
    {
        if (Read<T>(fileName) is not { } rows)
            return null;
        foreach (var row in rows)
        {
            var (key1, key2) = (convKey1(row), convKey2(row));
            if (!dict.TryGetValue(key1, out var inner))
                dict[key1] = inner = [];
            if (inner.TryAdd(key2, row))
                continue;
            Warning("配置表: {0} 有重复键值: {1}, {2}", typeof(T).Name, key1, key2);
            return null;
        }
        return rows;
    }
}
