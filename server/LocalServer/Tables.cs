using System.Collections.Concurrent;
using System.Text.Json;

namespace LocalServer;

/// <summary>The same tables as the client's.</summary>
sealed class Tables(ContentFiles content, bool english) : TableSource
{
    // hundreds of players ask at once: only what is not read yet is waited for
    readonly ConcurrentDictionary<Type, object> m_rows = [],
        m_byKey = [],
        m_byGroup = [];
    readonly ConcurrentDictionary<object, object> m_made = new(ReferenceEqualityComparer.Instance);

    public string EncryptKey { get; } = ReadKey(content);

    static string ReadKey(ContentFiles content)
    {
        foreach (string name in (string[])["PlatformInfo.txt", "PlatformInfo.json", "PlatformInfo.bytes"])
        {
            if (content.Read("Resources/Config/" + name) is not { } file)
                continue;
            using var json = JsonDocument.Parse(file);
            return json.RootElement.GetProperty("EncKey").GetString() ?? "";
        }
        throw new FileNotFoundException("no PlatformInfo in the content: it has not been built");
    }

    /// <summary>All rows of a table, read once.</summary>
    public IReadOnlyList<T> Rows<T>()
        where T : class, BProtoBaseStruct, new()
    {
        if (m_rows.TryGetValue(typeof(T), out object? known))
            return (List<T>)known;
        lock (m_rows)
            return (List<T>)m_rows.GetOrAdd(typeof(T), _ => Read<T>() ?? []);
    }

    /// <summary>The row with this key, whose columns stand behind "one by" in the .wire file; null without one.</summary>
    public T? Find<T>(long key, long second = 0, long third = 0, long fourth = 0)
        where T : class, BProtoBaseStruct, IKeyedRow, new()
    {
        if (!m_byKey.TryGetValue(typeof(T), out object? rows))
            rows = m_byKey.GetOrAdd(typeof(T), _ => Rows<T>().DistinctBy(row => row.Key).ToDictionary(row => row.Key));
        return ((Dictionary<RowKey, T>)rows).GetValueOrDefault(new(key, second, third, fourth));
    }

    /// <summary>A row that must be there.</summary>
    public T Get<T>(long key)
        where T : class, BProtoBaseStruct, IKeyedRow, new() => Find<T>(key) ?? throw new KeyNotFoundException($"{typeof(T).Name} {key}");

    /// <summary>All rows of a group, whose columns stand behind "group by" in the .wire file.</summary>
    public IEnumerable<T> Group<T>(long key, long second = 0)
        where T : class, BProtoBaseStruct, IGroupedRow, new()
    {
        if (!m_byGroup.TryGetValue(typeof(T), out object? rows))
            rows = m_byGroup.GetOrAdd(typeof(T), _ => Rows<T>().ToLookup(row => row.Group));
        return ((ILookup<RowKey, T>)rows)[new(key, second)];
    }

    /// <summary>What follows from the tables alone, worked out once.</summary>
    public T Once<T>(Func<Tables, T> make)
        where T : class => (T)m_made.GetOrAdd(make, static (made, tables) => ((Func<Tables, T>)made)(tables), this);

    /// <summary>Reloads changed tables: later reads get the new rows.</summary>
    public void Forget()
    {
        m_rows.Clear();
        m_byKey.Clear();
        m_byGroup.Clear();
        m_made.Clear();
    }

    public float Param(FuncIdDef id) => Find<FuncParamConfig>((int)id)?.FuncVal ?? 0;

    public override byte[]? Load(string fileName)
    {
        byte[]? In(string folder) => content.Read($"StreamingAssets/{folder}/{fileName}.bytes");
        return (english ? In("ResBin_en") : null) ?? In("ResBin");
    }

    public override void Fatal(string message, params object?[] args) => throw new InvalidDataException(string.Format(message, args));

    public override void EditorFatal(string message, params object?[] args) => Fatal(message, args);

    public override void Warning(string message, params object?[] args) => Console.Error.WriteLine(message, args);
}
