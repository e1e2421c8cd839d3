using System.IO.Compression;
using System.Text;
using System.Text.Json;

namespace ProtoBase;

/// <summary>
/// The made content for whoever has no screen: loose files, or the same out of bundles. They are named as they lie loose.
/// Newer bundles serve before those that came with the game, as they do in the game itself.
/// </summary>
public sealed class ContentFiles
{
    const string Resources = "Resources/",
        Streaming = "StreamingAssets/",
        ConfigFile = Streaming + "Config.bytes";

    readonly string m_folder;

    /// <summary>Each gives a bundle or a list by its name; empty while the content lies loose.</summary>
    readonly List<Func<string, byte[]?>> m_places = [];
    readonly Dictionary<string, string> m_owners = [];
    readonly HashSet<string> m_secret = [];
    readonly Dictionary<string, IReadOnlyList<ZipArchive>> m_bundles = [];

    /// <param name="newer">Folders of downloaded bundles, the newest first. "" stands for none, and a folder may be missing.</param>
    public ContentFiles(string folder, params string[] newer)
    {
        m_folder = folder;
        if (!IsPacked(folder))
            return;
        m_places.AddRange(newer.Where(place => place != "").Select(InFolder));
        string shipped = Path.Combine(folder, "ab");
        m_places.Add(Directory.Exists(shipped) ? InFolder(shipped) : InArchive(shipped + ".zip"));
        foreach (var (bundle, assets) in List<Dictionary<string, string[]>>(AssetBundleUtil.ResourcesFile) ?? [])
        foreach (string asset in assets)
            m_owners.TryAdd(asset, AssetBundleUtil.GetAssetBundleFileName(bundle));
        m_secret.UnionWith(List<string[]>(AssetBundleUtil.EnciphersFile) ?? []);
    }

    /// <summary>A folder of bundles, or the same as one archive.</summary>
    public static bool IsPacked(string folder) =>
        Directory.Exists(Path.Combine(folder, "ab")) || File.Exists(Path.Combine(folder, "ab.zip"));

    static Func<string, byte[]?> InFolder(string folder) =>
        name => Path.Combine(folder, name) is var file && File.Exists(file) ? File.ReadAllBytes(file) : null;

    static Func<string, byte[]?> InArchive(string file)
    {
        var archive = new ZipArchive(new MemoryStream(File.ReadAllBytes(file)));
        return name => archive.GetEntry(name) is { } entry ? Unpack(entry) : null;
    }

    T? List<T>(string name)
        where T : class
    {
        foreach (var place in m_places)
            try
            {
                if (place(name) is { } text)
                    return JsonSerializer.Deserialize<T>(text);
            }
            catch (JsonException e)
            {
                BLogger.Warning("{0} cannot be read: {1}", name, e.Message);
            }
        return null;
    }

    /// <param name="name">"StreamingAssets/ResBin/ItemConfig.bytes". Null where there is none.</param>
    public byte[]? Read(string name)
    {
        string loose = Path.Combine(m_folder, name);
        if (m_places.Count == 0 || name == ConfigFile)
            return File.Exists(loose) ? File.ReadAllBytes(loose) : null;
        string asset = name.StartsWith(Resources) ? name[Resources.Length..] : "Config/" + name[Streaming.Length..];
        lock (m_bundles)
            return m_owners.TryGetValue(AssetBundleUtil.GetPathHash(Path.ChangeExtension(asset, null)), out string? bundle)
                ? Open(bundle)
                    .Select(archive => archive.GetEntry(asset) is { } entry ? Unpack(entry) : null)
                    .FirstOrDefault(file => file != null)
                : null;
    }

    /// <summary>All that can be opened: behind a damaged one lies an older one, and that is better than no world.</summary>
    IReadOnlyList<ZipArchive> Open(string bundle)
    {
        if (m_bundles.TryGetValue(bundle, out var known))
            return known;
        var all = new List<ZipArchive>();
        foreach (var place in m_places)
            try
            {
                // held in memory: an update must be able to replace the file
                if (place(bundle) is { } bytes)
                    all.Add(new(new MemoryStream(m_secret.Contains(bundle) ? AssetBundleUtil.DecodeAb(bytes, Key()) : bytes)));
            }
            catch (InvalidDataException e)
            {
                BLogger.Warning("{0} is damaged: {1}", bundle, e.Message);
            }
        return m_bundles[bundle] = all;
    }

    string Key()
    {
        if (Read(ConfigFile) is not { } config)
            return "";
        using var json = JsonDocument.Parse(Encoding.UTF8.GetString(config).TrimStart('\uFEFF'));
        return json.RootElement.TryGetProperty("bundle_key", out var key) ? key.GetString() ?? "" : "";
    }

    static byte[]? Unpack(ZipArchiveEntry entry)
    {
        try
        {
            byte[] bytes = new byte[entry.Length];
            using var stream = entry.Open();
            stream.ReadExactly(bytes);
            if (Crc32.Of(bytes) == entry.Crc32)
                return bytes;
        }
        catch (Exception e) when (e is InvalidDataException or EndOfStreamException) { }
        BLogger.Warning("{0} is damaged in its bundle", entry.FullName);
        return null;
    }
}
