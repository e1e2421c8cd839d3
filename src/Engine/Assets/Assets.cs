using System.Runtime.CompilerServices;
using System.Text;
using System.Text.Json;

namespace Engine;

/// <summary>Files by path without extension, each loaded once.</summary>
public static class Assets
{
    sealed record Loader(Type Type, string Extension, Func<byte[], string, object?> Load, bool AnyThread);

    sealed record Maker(Type Type, string Under, Func<string, object?> Make);

    /// <summary>A file on disk, or in a bundle.</summary>
    readonly record struct Place(string File, Bundle? In)
    {
        public byte[]? Read() => In is null ? ReadFile(File) : In.Read(File);
    }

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
    static readonly Dictionary<string, List<Place>> index = new(StringComparer.Ordinal);
    static readonly List<Bundle> bundles = [];
    static readonly Dictionary<(string Path, Type Type), object> loaded = [];
    static readonly HashSet<(string Path, Type Type)> missing = [];

    /// <summary>Hears the path of whatever is read or made anew.</summary>
    internal static event Action<string>? Made;

    /// <summary>Hears a path that no file at hand has; true when there is one now.</summary>
    public static Func<string, bool>? Wanted { get; set; }

    static string Resources => Path.Combine(Files.Content, "Resources");

    /// <summary>"UI/LoginUI", without extension.</summary>
    public static T? Load<T>(string path)
        where T : class => Load(path, typeof(T)) as T;

    /// <summary>The file is read on a worker; what cannot be made there is made between two frames.</summary>
    public static Request<T> LoadAsync<T>(string path)
        where T : class
    {
        var request = new Request<T>();
        if (Known(path, typeof(T)) is T known)
            request.Settle(known);
        else if (FindFile(path, typeof(T)) is not var (place, loader))
            App.Post(() => Finish(request, path));
        else
            Task.Run(() =>
            {
                var bytes = place.Read();
                var made = bytes is not null && loader.AnyThread ? Make(loader, bytes, path) : null;
                App.Post(() =>
                {
                    if (request.Done)
                        return;
                    if (Known(path, typeof(T)) is null && bytes is not null)
                    {
                        made ??= loader.AnyThread ? null : Make(loader, bytes, path);
                        if (made is not null)
                            Keep(path, loader.Type, made);
                    }
                    Finish(request, path);
                });
            });
        return request;
    }

    static void Finish<T>(Request<T> request, string path)
        where T : class
    {
        var result = Load<T>(path);
        request.Finish(result, result is null ? $"no {typeof(T).Name} '{path}'" : null);
    }

    /// <summary>"ResBin/ItemConfig.bytes" of the streaming folder.</summary>
    public static byte[]? Stream(string file) => ReadFile(Path.Combine(Files.Content, "StreamingAssets", file));

    /// <summary>"Config/Level/1.json" as it lies in the resource folder. It is not kept.</summary>
    public static byte[]? Bytes(string file)
    {
        if (FindFiles(WithoutExtension(file)) is not { } places)
            return null;
        var extension = Path.GetExtension(file);
        foreach (var place in places)
            if (place.File.EndsWith(extension, StringComparison.Ordinal))
                return place.Read();
        return null;
    }

    /// <summary>Its files count as those of the resource folder until it is taken away.</summary>
    public static void Add(Bundle bundle)
    {
        bundles.Add(bundle);
        Index(bundle);
        missing.RemoveWhere(key => index.ContainsKey(key.Path));
    }

    /// <summary>What was loaded from it stays.</summary>
    public static void Remove(Bundle bundle)
    {
        if (!bundles.Remove(bundle))
            return;
        foreach (var file in bundle.Files)
        {
            var key = WithoutExtension(file);
            if (!index.TryGetValue(key, out var places))
                continue;
            places.RemoveAll(place => place.In == bundle);
            if (places.Count == 0)
                index.Remove(key);
        }
    }

    static void Index(Bundle bundle)
    {
        foreach (var file in bundle.Files)
            Index(file, new(file, bundle));
    }

    static void Index(string name, Place place)
    {
        var key = WithoutExtension(name);
        if (!index.TryGetValue(key, out var places))
            index.Add(key, places = []);
        places.Add(place);
    }

    static string WithoutExtension(string file) => file[..^Path.GetExtension(file.AsSpan()).Length];

    /// <summary>The next `Load` makes a new object; the old one keeps working.</summary>
    public static void Release(string path)
    {
        foreach (var key in loaded.Keys.Where(key => key.Path == path).ToArray())
            loaded.Remove(key);
        missing.RemoveWhere(key => key.Path == path);
    }

    /// <summary>Files have come: what was missing is looked for again.</summary>
    public static void LookAgain() => missing.Clear();

    /// <summary>The same for all paths.</summary>
    public static void ReleaseAll()
    {
        loaded.Clear();
        missing.Clear();
    }

    /// <summary>
    /// Drops the strong references of the cache: unused assets are
    /// collected and read anew on demand, used ones stay the same object.
    /// </summary>
    public static void ReleaseUnused()
    {
        missing.Clear();
        var weak = LetGo();
        GC.Collect();
        foreach (var (key, reference) in weak)
            if (reference.Target is { } held)
                loaded[key] = held;
        Devices.Current.ForgetGone();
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
        if (Directory.Exists(Resources))
            foreach (var file in Directory.EnumerateFiles(Resources, "*", SearchOption.AllDirectories))
                Index(Path.GetRelativePath(Resources, file).Replace('\\', '/'), new(file, null));
        foreach (var bundle in bundles)
            Index(bundle);
    }

    public static void AddLoader<T>(string extension, Func<byte[], string, T?> load, bool anyThread = false)
        where T : class => loaders.Add(new(typeof(T), extension.StartsWith('.') ? extension : "." + extension, load, anyThread));

    /// <summary>For paths without a file; make gets what follows `under`.</summary>
    public static void Provide<T>(string under, Func<string, T?> make)
        where T : class => makers.Add(new(typeof(T), under, make));

    /// <summary>True when the asset is in memory, so that the next load is immediate.</summary>
    public static bool IsLoaded(string path) => Known(path, typeof(object)) != null;

    internal static object? Load(string path, Type type)
    {
        if (Known(path, type) is { } known)
            return known;
        if (missing.Contains((path, type)))
            return null;
        if (FindFile(path, type) is var (place, loader) && place.Read() is { } bytes && Make(loader, bytes, path) is { } made)
            return Keep(path, loader.Type, made);
        if (type.IsAssignableFrom(typeof(Sprite)) && Atlas.Find(path) is { } sprite)
            return Keep(path, typeof(Sprite), sprite);
        if (Provided(path, type) is var (kind, provided))
            return Keep(path, kind, provided);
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
        foreach (var asset in loaded.Values.OfType<Asset>())
            Devices.Current.Forget(asset);
        loaded.Clear();
        Rescan();
    }

    /// <summary>For a file that is not read yet: what `Load` gives, or what is made to stand for it; null without a file.</summary>
    internal static T? Later<T>(string path, Func<T> make)
        where T : Asset => Known(path, typeof(T)) as T ?? (FindFile(path, typeof(T)) is null ? null : (T)Keep(path, typeof(T), make()));

    /// <summary>Reads the file, on any thread; null without one.</summary>
    internal static Func<byte[]?>? Reader<T>(string path)
        where T : class => FindFile(path, typeof(T)) is var (place, _) ? () => place.Read() : null;

    internal static void Reset()
    {
        loaders.Clear();
        makers.Clear();
        index.Clear();
        foreach (var bundle in bundles)
            bundle.Close();
        bundles.Clear();
        Wanted = null;
        loaded.Clear();
        missing.Clear();
        ComponentNames.Reset();
    }

    static string Words(byte[] bytes) => Encoding.UTF8.GetString(bytes).TrimStart('\uFEFF');

    static object? Known(string path, Type type)
    {
        if (loaded.TryGetValue((path, type), out var exact))
            return exact;
        if (type != typeof(Asset) && type != typeof(EngineObject) && type != typeof(object))
            return null;
        foreach (var (key, value) in loaded)
            if (key.Path == path && type.IsInstanceOfType(value))
                return value;
        return null;
    }

    static object Keep(string path, Type type, object made)
    {
        if (made is Asset { Path.Length: 0 } asset)
            asset.Path = path;
        if (made is Asset { Name.Length: 0 } named)
            named.Name = path[(path.LastIndexOf('/') + 1)..];
        if (loaded.TryAdd((path, type), made))
            Made?.Invoke(path);
        return loaded[(path, type)];
    }

    static List<Place>? FindFiles(string path) =>
        index.TryGetValue(path, out var places) || Wanted?.Invoke(path) == true && index.TryGetValue(path, out places) ? places : null;

    static (Place Place, Loader Loader)? FindFile(string path, Type type) => FindFiles(path) is { } places ? Choose(places, type) : null;

    static (Place Place, Loader Loader)? Choose(List<Place> places, Type type)
    {
        foreach (var loader in loaders)
            if (type.IsAssignableFrom(loader.Type))
                foreach (var place in places)
                    if (place.File.EndsWith(loader.Extension, StringComparison.OrdinalIgnoreCase))
                        return (place, loader);
        if (type.IsAssignableTo(typeof(EngineObject)) || type == typeof(string) || type == typeof(byte[]) || type == typeof(object))
            return null;
        return places.Find(place => place.File.EndsWith(".json", StringComparison.OrdinalIgnoreCase)) is { File: not null } json
            ? (json, new(type, ".json", (bytes, _) => JsonSerializer.Deserialize(bytes, type, Json), true))
            : null;
    }

    static (Type Kind, object Made)? Provided(string path, Type type)
    {
        foreach (var maker in makers)
        {
            if (!type.IsAssignableFrom(maker.Type) || !path.StartsWith(maker.Under, StringComparison.Ordinal))
                continue;
            try
            {
                if (Template.Build(() => maker.Make(path[maker.Under.Length..])) is { } made)
                    return (maker.Type, made);
            }
            catch (Exception e)
            {
                Log.Fault(e, $"making '{path}'");
            }
        }
        return null;
    }

    static object? Make(Loader loader, byte[] bytes, string path)
    {
        try
        {
            return Template.Build(() => loader.Load(bytes, path));
        }
        catch (Exception e)
        {
            Log.Fault(e, $"reading '{path}{loader.Extension}'");
            return null;
        }
    }

    static byte[]? ReadFile(string file)
    {
        try
        {
            return File.Exists(file) ? File.ReadAllBytes(file) : null;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Error($"cannot read '{file}': {e.Message}");
            return null;
        }
    }
}
