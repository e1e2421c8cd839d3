/*
 * Answers, from lists read through VfsSystem, which bundle owns a resource path and which bundles
 * must be open with it. Load makes an instance only when the resource list has entries; the
 * constructor then reads the other lists and takes an absent or unreadable one as empty. Later
 * questions are answered from memory, and the nested dependencies of a bundle are worked out when
 * first asked for and then kept.
 */
using System.Text;
using System.Text.Json;

namespace ZylGameLib;

/// <summary>What the packer wrote down: which bundle holds an asset, which others that one needs, and how each is treated.</summary>
public sealed class AssetBundleDepend
{
    /// <summary>
    /// Keys are hashes of resource paths. When two bundles list the same asset, the first one read
    /// keeps it.
    /// </summary>
    readonly Dictionary<string, string> m_mapAsset2AbHash = [];
    readonly Dictionary<string, string[]> m_allDepends = [],
        m_allNestDeps = [];
    readonly HashSet<string> m_neverExpireAbSet,
        m_encAbMap;

    AssetBundleDepend(VfsSystem files, Dictionary<string, string[]> resources)
    {
        foreach (var (bundle, assets) in resources)
        foreach (string asset in assets)
            m_mapAsset2AbHash.TryAdd(asset, bundle);
        m_allDepends = Read<Dictionary<string, string[]>>(files, AssetBundleUtil.DependsFile) ?? [];
        m_neverExpireAbSet = [.. StringUtility.ReadList(Encoding.UTF8.GetString(files.Read(AssetBundleUtil.NeverExpireFile) ?? []))];
        m_encAbMap = Read<HashSet<string>>(files, AssetBundleUtil.EnciphersFile) ?? [];
    }

    /// <summary>null without a list of what the bundles hold; everything else may be missing.</summary>
    public static AssetBundleDepend? Load(VfsSystem files) =>
        Read<Dictionary<string, string[]>>(files, AssetBundleUtil.ResourcesFile) is { Count: > 0 } resources ? new(files, resources) : null;

    static T? Read<T>(VfsSystem files, string name)
        where T : class
    {
        if (files.Read(name) is not { } text)
            return null;
        try
        {
            return JsonSerializer.Deserialize<T>(text);
        }
        catch (JsonException e)
        {
            // A damaged list is logged and then counts as absent; of these, only the resource list
            // makes Load return null.
            Log.Error($"{name} cannot be read: {e.Message}");
            return null;
        }
    }

    public string? GetOwnerAbHashPathFromResourcePath(string path) =>
        m_mapAsset2AbHash.GetValueOrDefault(AssetBundleUtil.GetPathHash(path));

    public bool IsNeverExpireAb(string key) => m_neverExpireAbSet.Contains(key);

    /// <summary>
    /// This list holds file names, so the key is turned into one first; the never-expire list is
    /// asked with the key itself.
    /// </summary>
    public bool IsAbFileEncrypt(string key) => m_encAbMap.Contains(AssetBundleUtil.GetAssetBundleFileName(key));

    /// <summary>The bundle itself, then all that it needs, the nearest first, each once.</summary>
    public IReadOnlyList<string> GetAssetAllDeps(string key)
    {
        if (m_allNestDeps.TryGetValue(key, out var known))
            return known;
        var all = new List<string> { key };
        // The list grows while it is walked, which puts nearer bundles first, and the Contains
        // test ends cycles. If A needs B and C, and B needs D and A, the result is A, B, C, D.
        for (int i = 0; i < all.Count; i++)
            foreach (string next in m_allDepends.GetValueOrDefault(all[i]) ?? [])
                if (!all.Contains(next))
                    all.Add(next);
        return m_allNestDeps[key] = [.. all];
    }
}
