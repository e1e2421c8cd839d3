using System.Collections.Concurrent;
using System.Text.Json;

namespace LocalServer;

/// <summary>The same tables as the client's.</summary>
sealed class Tables(string content, bool english) : TableSource
{
    // hundreds of players ask at once: only what is not read yet is waited for
    readonly ConcurrentDictionary<Type, object> m_rows = [];

    public string EncryptKey { get; } = ReadKey(content);

    static string ReadKey(string content)
    {
        foreach (string name in (string[])["PlatformInfo.txt", "PlatformInfo.json", "PlatformInfo.bytes"])
        {
            string file = Path.Combine(content, "Resources", "Config", name);
            if (!File.Exists(file)) continue;
            using var json = JsonDocument.Parse(File.ReadAllBytes(file));
            return json.RootElement.GetProperty("EncKey").GetString() ?? "";
        }
        throw new FileNotFoundException($"no PlatformInfo below {content}: the content has not been built");
    }

    /// <summary>All rows of a table, read once.</summary>
    public IReadOnlyList<T> Rows<T>() where T : class, BProtoBaseStruct, new()
    {
        if (m_rows.TryGetValue(typeof(T), out object? known)) return (List<T>)known;
        lock (m_rows) return (List<T>)m_rows.GetOrAdd(typeof(T), _ => Read<T>() ?? []);
    }

    public float Param(FuncIdDef id)
    {
        foreach (var row in Rows<FuncParamConfig>())
            if (row.FuncID == (int)id) return row.FuncVal;
        return 0;
    }

    public override byte[]? Load(string fileName)
    {
        foreach (string folder in (string[])(english ? ["ResBin_en", "ResBin"] : ["ResBin"]))
        {
            string file = Path.Combine(content, "StreamingAssets", folder, fileName + ".bytes");
            if (File.Exists(file)) return File.ReadAllBytes(file);
        }
        return null;
    }

    public override void Fatal(string message, params object?[] args) => throw new InvalidDataException(string.Format(message, args));
    public override void EditorFatal(string message, params object?[] args) => Fatal(message, args);
    public override void Warning(string message, params object?[] args) => Console.Error.WriteLine(message, args);
}
