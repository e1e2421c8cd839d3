namespace ZylGameLib;

/// <summary>
/// Keeps open bundles and closes those that nobody has read for a while. What was loaded from them lives on, and a closed
/// one opens again when it is needed, so nobody has to hold on to any.
/// </summary>
public sealed class AssetBundlePool : Component
{
    const float Interval = 0.5f;
    const int MostAtOnce = 5;

    /// <summary>Seconds without a reader.</summary>
    public const double ExpireTime = 20;

    readonly Dictionary<string, Bundle> m_allAssetBundle = [];
    readonly List<string> m_unloadTempList = [];
    double m_lastCheck;

    /// <summary>These stay open.</summary>
    public Func<string, bool> IsNeverExpire { get; set; } = _ => false;

    /// <summary>Nothing is closed in the middle of a load.</summary>
    public Func<bool> IsBusy { get; set; } = () => false;

    public int Count => m_allAssetBundle.Count;

    public IEnumerable<string> Names => m_allAssetBundle.Keys;

    public bool Contains(string key) => m_allAssetBundle.ContainsKey(key);

    /// <summary>A second one of the same name is closed.</summary>
    public void Bind(string key, Bundle bundle)
    {
        if (m_allAssetBundle.TryAdd(key, bundle))
            Assets.Add(bundle);
        else
            bundle.Close();
    }

    void Free(string key)
    {
        if (!m_allAssetBundle.Remove(key, out var bundle))
            return;
        Assets.Remove(bundle);
        bundle.Close();
    }

    protected override void OnUpdate()
    {
        if (Time.Real < m_lastCheck + Interval)
            return;
        m_lastCheck = Time.Real;
        if (!IsBusy())
            Free(ExpireTime, MostAtOnce);
    }

    /// <summary>All that may be closed, at once.</summary>
    public void UnloadAllUnused()
    {
        if (!IsBusy())
            Free(-1, int.MaxValue);
    }

    void Free(double idle, int most)
    {
        foreach (var (key, bundle) in m_allAssetBundle)
            if (m_unloadTempList.Count < most && Time.Real - bundle.UsedAt > idle && !IsNeverExpire(key))
                m_unloadTempList.Add(key);
        foreach (string key in m_unloadTempList)
            Free(key);
        m_unloadTempList.Clear();
    }

    public void ForceUnloadAll()
    {
        foreach (string key in m_allAssetBundle.Keys.ToArray())
            Free(key);
    }
}
