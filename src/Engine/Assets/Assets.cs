using System.Runtime.CompilerServices;
using System.Text;
using System.Text.Json;

namespace Engine;

/// <summary>Files by path without extension, each loaded once.</summary>
public static class Assets
{
    sealed record Loader(Type Type, string Extension, Func<byte[], string, object?> Load, bool AnyThread);
    sealed record Maker(Type Type, string Under, Func<string, object?> Make);

    internal static readonly JsonSerializerOptions Json = new()
    {
        IncludeFields = true,
        PropertyNameCaseInsensitive = true,
        ReadCommentHandling = JsonCommentHandling.Skip,
        AllowTrailingCommas = true,
        Converters = { new System.Text.Json.Serialization.JsonStringEnumConverter() },
    };

    static readonly List<Loader> loaders = [];
    static readonly List<Maker> makers = [];
    static readonly Dictionary<string, List<string>> index = new(StringComparer.Ordinal);
    static readonly Dictionary<(string Path, Type Type), object> loaded = [];
    static readonly HashSet<(string Path, Type Type)> missing = [];

    /// <summary>Hears the path of whatever is read or made anew.</summary>
    internal static event Action<string>? Made;

    static string Resources => Path.Combine(Files.Content, "Resources");

    /// <summary>"UI/LoginUI", without extension.</summary>
    public static T? Load<T>(string path) where T : class => Load(path, typeof(T)) as T;

    /// <summary>The file is read on a worker; what cannot be made there is made between two frames.</summary>
    public static Request<T> LoadAsync<T>(string path) where T : class
    {
        var request = new Request<T>();
        if (Known(path, typeof(T)) is T known) request.Settle(known);
        else if (FindFile(path, typeof(T)) is not var (file, loader)) App.Post(() => Finish(request, path));
        else Task.Run(() =>
        {
            var bytes = ReadFile(file);
            var made = bytes is not null && loader.AnyThread ? Make(loader, bytes, path) : null;
            App.Post(() =>
            {
                if (request.Done) return;
                if (Known(path, typeof(T)) is null && bytes is not null)
                {
                    made ??= loader.AnyThread ? null : Make(loader, bytes, path);
                    if (made is not null) Keep(path, loader.Type, made);
                }
                Finish(request, path);
            });
        });
        return request;
    }

    static void Finish<T>(Request<T> request, string path) where T : class
    {
        var result = Load<T>(path);
        request.Finish(result, result is null ? $"no {typeof(T).Name} '{path}'" : null);
    }

    /// <summary>"ResBin/ItemConfig.bytes" of the streaming folder.</summary>
    public static byte[]? Stream(string file) => ReadFile(Path.Combine(Files.Content, "StreamingAssets", file));

    /// <summary>The next `Load` makes a new object; the old one keeps working.</summary>
    public static void Release(string path)
    {
        foreach (var key in loaded.Keys.Where(key => key.Path == path).ToArray()) loaded.Remove(key);
        missing.RemoveWhere(key => key.Path == path);
    }

    /// <summary>What nobody holds any more is forgotten and read anew when asked for; what is held stays the same object.</summary>
    public static void ReleaseUnused()
    {
        missing.Clear();
        var weak = LetGo();
        GC.Collect();
        foreach (var (key, reference) in weak)
            if (reference.Target is { } held) loaded[key] = held;
    }

    [MethodImpl(MethodImplOptions.NoInlining)]
    static List<KeyValuePair<(string, Type), WeakReference>> LetGo()
    {
        var weak = loaded.Select(pair => KeyValuePair.Create(pair.Key, new WeakReference(pair.Value))).ToList();
        loaded.Clear();
        return weak;
    }

    public static void Rescan()
    {
        index.Clear();
        missing.Clear();
        if (!Directory.Exists(Resources)) return;
        foreach (var file in Directory.EnumerateFiles(Resources, "*", SearchOption.AllDirectories))
        {
            var name = Path.GetRelativePath(Resources, file).Replace('\\', '/');
            var key = name[..^Path.GetExtension(name).Length];
            if (!index.TryGetValue(key, out var files)) index.Add(key, files = []);
            files.Add(file);
        }
    }

    public static void AddLoader<T>(string extension, Func<byte[], string, T?> load, bool anyThread = false) where T : class =>
        loaders.Add(new(typeof(T), extension.StartsWith('.') ? extension : "." + extension, load, anyThread));

    /// <summary>For paths without a file; make gets what follows `under`.</summary>
    public static void Provide<T>(string under, Func<string, T?> make) where T : class => makers.Add(new(typeof(T), under, make));

    internal static object? Load(string path, Type type)
    {
        if (Known(path, type) is { } known) return known;
        if (missing.Contains((path, type))) return null;
        if (FindFile(path, type) is var (file, loader) && ReadFile(file) is { } bytes && Make(loader, bytes, path) is { } made) return Keep(path, loader.Type, made);
        if (type.IsAssignableFrom(typeof(Sprite)) && Atlas.Find(path) is { } sprite) return Keep(path, typeof(Sprite), sprite);
        if (Provided(path, type) is var (kind, provided)) return Keep(path, kind, provided);
        missing.Add((path, type));
        return null;
    }

    internal static void Open()
    {
        AddLoader<Node>(".node", (bytes, path) => NodeFile.Read(Encoding.UTF8.GetString(bytes), path));
        AddLoader<Atlas>(".atlas", Atlas.Read);
        AddLoader<byte[]>(".bytes", (bytes, _) => bytes, true);
        AddLoader<byte[]>(".txt", (bytes, _) => bytes, true);
        AddLoader<string>(".txt", (bytes, _) => Words(bytes), true);
        AddLoader<string>(".bytes", (bytes, _) => Words(bytes), true);
        Rescan();
    }

    /// <summary>Reads changed content anew and forgets what was provided.</summary>
    internal static void Forget()
    {
        foreach (var asset in loaded.Values.OfType<Asset>()) Devices.Current.Forget(asset);
        loaded.Clear();
        Rescan();
    }

    /// <summary>Another object from the same file, which nobody else holds.</summary>
    internal static T? Anew<T>(string path) where T : class => FindFile(path, typeof(T)) is var (file, loader) && ReadFile(file) is { } bytes ? Make(loader, bytes, path) as T : null;

    internal static void Reset()
    {
        loaders.Clear();
        makers.Clear();
        index.Clear();
        loaded.Clear();
        missing.Clear();
        ComponentNames.Reset();
    }

    static string Words(byte[] bytes) => Encoding.UTF8.GetString(bytes).TrimStart('\uFEFF');

    static object? Known(string path, Type type)
    {
        if (loaded.TryGetValue((path, type), out var exact)) return exact;
        if (type != typeof(Asset) && type != typeof(EngineObject) && type != typeof(object)) return null;
        foreach (var (key, value) in loaded)
            if (key.Path == path && type.IsInstanceOfType(value)) return value;
        return null;
    }

    static object Keep(string path, Type type, object made)
    {
        if (made is Asset { Path.Length: 0 } asset) asset.Path = path;
        if (made is Asset { Name.Length: 0 } named) named.Name = path[(path.LastIndexOf('/') + 1)..];
        if (loaded.TryAdd((path, type), made)) Made?.Invoke(path);
        return loaded[(path, type)];
    }

    /// <summary>From the bytes of a file that lies elsewhere.</summary>
    internal static object? Make(string name, byte[] bytes, Type type)
    {
        var path = name[..^Path.GetExtension(name).Length];
        return Choose([name], type) is var (_, loader) ? Make(loader, bytes, path) : null;
    }

    static (string File, Loader Loader)? FindFile(string path, Type type) => index.TryGetValue(path, out var files) ? Choose(files, type) : null;

    static (string File, Loader Loader)? Choose(List<string> files, Type type)
    {
        foreach (var loader in loaders)
            if (type.IsAssignableFrom(loader.Type))
                foreach (var file in files)
                    if (file.EndsWith(loader.Extension, StringComparison.OrdinalIgnoreCase)) return (file, loader);
        if (type.IsAssignableTo(typeof(EngineObject)) || type == typeof(string) || type == typeof(byte[]) || type == typeof(object)) return null;
        return files.Find(file => file.EndsWith(".json", StringComparison.OrdinalIgnoreCase)) is { } json
            ? (json, new(type, ".json", (bytes, _) => JsonSerializer.Deserialize(bytes, type, Json), true))
            : null;
    }

    static (Type Kind, object Made)? Provided(string path, Type type)
    {
        foreach (var maker in makers)
        {
            if (!type.IsAssignableFrom(maker.Type) || !path.StartsWith(maker.Under, StringComparison.Ordinal)) continue;
            try
            {
                if (Template.Build(() => maker.Make(path[maker.Under.Length..])) is { } made) return (maker.Type, made);
            }
            catch (Exception e) { Log.Fault(e, $"making '{path}'"); }
        }
        return null;
    }

    static object? Make(Loader loader, byte[] bytes, string path)
    {
        try { return Template.Build(() => loader.Load(bytes, path)); }
        catch (Exception e)
        {
            Log.Fault(e, $"reading '{path}{loader.Extension}'");
            return null;
        }
    }

    static byte[]? ReadFile(string file)
    {
        try { return File.Exists(file) ? File.ReadAllBytes(file) : null; }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Error($"cannot read '{file}': {e.Message}");
            return null;
        }
    }
}
