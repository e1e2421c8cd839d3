using System.Collections;

namespace ZylGameLib;

/// <summary>
/// Opens the bundle that holds what is asked for, with all that this one needs. Whatever is loaded by its path finds its
/// bundle synchronously; asynchronous callers preload it on workers.
/// </summary>
public sealed class AssetBundleLoader
{
    readonly VfsSystem m_vfsSystem;
    readonly Func<string> m_encKey;
    readonly AssetBundlePool m_pool;
    readonly Dictionary<string, Request<Bundle>> m_loading = [];
    AssetBundleDepend m_depend;

    AssetBundleLoader(VfsSystem files, AssetBundleDepend depend, Func<string> encKey)
    {
        (m_vfsSystem, m_depend, m_encKey) = (files, depend, encKey);
        m_pool = new Node("_AssetBundlePool", UBehhaviourRoot.GetRootGo()).Add<AssetBundlePool>();
        (m_pool.IsNeverExpire, m_pool.IsBusy) = (key => m_depend.IsNeverExpireAb(key), () => m_loading.Count > 0);
        Assets.Wanted = Find;
    }

    /// <summary>null while everything lies loose in the resource folder.</summary>
    public static AssetBundleLoader? Instance { get; private set; }

    public AssetBundlePool Pool => m_pool;

    /// <summary>Hears of a bundle that is needed and not here. From any thread.</summary>
    public Action<string> Missing { get; set; } = name => Log.Error("no bundle " + name);

    /// <summary>Hears of a bundle that is here and cannot be opened, or of a damaged file in one. From any thread.</summary>
    public Action Damaged { get; set; } = () => { };

    /// <summary>From now on resources come out of bundles. False without a list of what these hold.</summary>
    /// <param name="encKey">What opens enciphered bundles; asked when the first one is.</param>
    public static bool Init(VfsSystem files, Func<string> encKey)
    {
        if (AssetBundleDepend.Load(files) is not { } depend)
            return false;
        Instance = new(files, depend, encKey);
        GameCoreConfig.UseAssetBundle = true;
        return true;
    }

    /// <summary>Back to loose files.</summary>
    public static void Leave()
    {
        if (Instance != null)
            Assets.Wanted = null;
        (Instance, GameCoreConfig.UseAssetBundle) = (null, false);
    }

    /// <summary>Closes everything, so that files can be replaced.</summary>
    public void CloseAll() => m_pool.ForceUnloadAll();

    /// <summary>Takes the files as they lie there now; what has been loaded before is loaded anew when it is next asked for.</summary>
    public bool Renew()
    {
        CloseAll();
        m_vfsSystem.ClearFileExistCache();
        if (AssetBundleDepend.Load(m_vfsSystem) is not { } depend)
            return false;
        m_depend = depend;
        Assets.ReleaseAll();
        return true;
    }

    /// <summary>More bundles have come.</summary>
    public void LookAgain()
    {
        m_vfsSystem.ClearFileExistCache();
        Assets.LookAgain();
    }

    bool Find(string path)
    {
        if (
            m_depend.GetOwnerAbHashPathFromResourcePath(path) is not { } key
            || m_pool.Contains(key)
            || CreateAssetBundle(key) is not { } bundle
        )
            return false;
        m_pool.Bind(key, bundle);
        return true;
    }

    /// <summary>On any thread.</summary>
    Bundle? CreateAssetBundle(string key)
    {
        string name = AssetBundleUtil.GetAssetBundleFileName(key);
        bool isEncrypt = m_depend.IsAbFileEncrypt(key);
        Bundle? bundle;
        if (!isEncrypt && m_vfsSystem.GetPath(name) is { } path)
            bundle = Bundle.Open(path);
        else if (m_vfsSystem.Read(name) is not { } bytes)
        {
            Missing(name);
            return null;
        }
        else
            bundle = Bundle.Open(isEncrypt ? AssetBundleUtil.DecodeAb(bytes, m_encKey()) : bytes, name);
        if (bundle == null)
            Damaged();
        else
            bundle.Damaged = Damaged;
        return bundle;
    }

    /// <summary>Opens the bundle of a resource and all that it needs, each once, also when several ask for it at the same time.</summary>
    public IEnumerator LoadAssetBundleAsync(string resPath)
    {
        if (m_depend.GetOwnerAbHashPathFromResourcePath(resPath) is not { } owner)
            yield break;
        foreach (string key in m_depend.GetAssetAllDeps(owner))
            if (!m_pool.Contains(key) && !m_loading.ContainsKey(key))
                Start(key);
        foreach (string key in m_depend.GetAssetAllDeps(owner))
            while (m_loading.ContainsKey(key))
                yield return null;
    }

    void Start(string key)
    {
        var request = m_loading[key] = Background.Run(() => CreateAssetBundle(key));
        request.Finished.Add(done =>
        {
            m_loading.Remove(key);
            if (done.Result is { } bundle)
                m_pool.Bind(key, bundle);
        });
    }
}
