/*
 * Holds loaded assets by path and lets go of those unused for longer than their rule allows. Rules
 * and persistent path parts are registered first; a loader then asks IsNeedCache for the rule,
 * stores with AddCache and looks up with GetCacheData, which also renews the time of last use.
 * XResCacheBehaveCaller creates the ticker through Init and drives it from its own update; the
 * ticker runs CheckExpireCache, which drops an expired entry and frees the pooled instances of its
 * path.
 */
namespace ZylGameLib;

public enum LoadFromType
{
    FROM_INVALD = 0,
    FROM_ASSETBUNDLE = 1,
    FROM_RESOURCE = 2,
}

/// <summary>How long assets of a path are kept, and how many idle instances.</summary>
/// <param name="m_cacheTime">Seconds after the last use; 0: for ever.</param>
/// <param name="m_maxPoolCnt">0: instances are not pooled.</param>
/// <param name="m_poolGoFreeTime">Seconds without a return after which the pool is emptied; 0: never.</param>
public readonly record struct ResourceCacheConfig(
    string m_resPath,
    int m_cacheTime,
    int m_maxPoolCnt,
    int m_poolGoFreeTime,
    int m_minPoolCnt
);

/// <summary>Keeps loaded assets by path under the rules of the cache configuration.</summary>
public sealed class XResCacheMgr : BSingleton<XResCacheMgr>
{
    sealed class Entry
    {
        public required object Asset;
        public required LoadFromType From;
        public required int ExpireTime;
        public float UsedAt;
    }

    /// <summary>
    /// A path stands in at most one of the two: AddCache moves an entry across but does not store a
    /// second. Expiry and removal touch m_cachePool alone.
    /// </summary>
    readonly Dictionary<string, Entry> m_cachePool = [],
        m_persistCachePool = [];
    readonly List<ResourceCacheConfig> m_needCacheResList = [];
    readonly List<string> m_needPersistResList = [],
        m_listToDel = [];
    BTimerTick? m_tickCheckExpire;

    /// <summary>
    /// Asks for the driver, whose OnStart calls Init; until Init has run, OnUpdate finds no ticker
    /// and does nothing.
    /// </summary>
    public XResCacheMgr() => _ = XResCacheBehaveCaller.Instance;

    /// <summary>While set, nothing new is kept.</summary>
    public bool PauseCache { get; set; }
    public int CacheCount => m_cachePool.Count;
    public int PersistCount => m_persistCachePool.Count;

    public int GetCacheCount() => CacheCount + PersistCount;

    public void Init() => m_tickCheckExpire = new BTimerTick(1, CheckExpireCache);

    public void OnUpdate() => m_tickCheckExpire?.OnUpdate();

    public void RegCacheResPath(string path, int cacheTime, int poolCnt, int poolFreeTime, int minPoolCnt) =>
        m_needCacheResList.Add(new(path, cacheTime, poolCnt, poolFreeTime, minPoolCnt));

    public void RegPersistResPath(IEnumerable<string> paths) => m_needPersistResList.AddRange(paths);

    /// <summary>The first rule whose path begins the given one; persistent paths have one of their own.</summary>
    public bool IsNeedCache(string path, out ResourceCacheConfig rule)
    {
        // Order of registration decides: with "ui/" before "ui/icons/", the path "ui/icons/a" gets
        // the rule of "ui/", so the narrower path must be registered first.
        foreach (var r in m_needCacheResList)
        {
            if (!path.StartsWith(r.m_resPath, StringComparison.Ordinal))
                continue;
            rule = r;
            return true;
        }
        bool persist = IsNeedPersist(path);
        rule = persist ? new(path, 0, GameCoreConfig.PersistCachePoolCount, 0, 0) : default;
        return persist;
    }

    public bool IsNeedPersist(string path)
    {
        // Matches a part anywhere in the path, unlike the prefix test in IsNeedCache.
        foreach (string part in m_needPersistResList)
            if (path.Contains(part, StringComparison.Ordinal))
                return true;
        return false;
    }

    public bool AddCache(string path, object? asset, LoadFromType from, int cacheTime, bool forcePersist)
    {
        if (asset == null)
        {
            BLogger.Info("add cache failed, resPath: {0}", path);
            return false;
        }
        if (m_persistCachePool.ContainsKey(path))
            return true;
        bool persist = forcePersist || IsNeedPersist(path);
        if (m_cachePool.TryGetValue(path, out var known))
        {
            if (!persist)
                return true;
            // The entry moves over as it is: the asset stored first stays, and the one passed in
            // is not taken.
            m_cachePool.Remove(path);
            m_persistCachePool[path] = known;
            return true;
        }
        // True here means no failure, not that the asset was stored. The move to the persistent
        // entries above still happens during a pause.
        if (PauseCache)
            return true;
        (persist ? m_persistCachePool : m_cachePool)[path] = new Entry
        {
            Asset = asset,
            From = from,
            ExpireTime = cacheTime,
            UsedAt = (float)Time.Now,
        };
        return true;
    }

    public object? GetCacheData(string path, out LoadFromType from)
    {
        from = LoadFromType.FROM_INVALD;
        if (!m_cachePool.TryGetValue(path, out var entry) && !m_persistCachePool.TryGetValue(path, out entry))
            return null;
        entry.UsedAt = (float)Time.Now;
        from = entry.From;
        return entry.Asset;
    }

    public bool IsResourceCached(string path) => m_cachePool.ContainsKey(path) || m_persistCachePool.ContainsKey(path);

    public void RemoveCache(string path) => m_cachePool.Remove(path);

    public void RemoveAllCache() => m_cachePool.Clear();

    /// <summary>An asset whose instances are still in use stays.</summary>
    public void CheckExpireCache()
    {
        float now = (float)Time.Now;
        foreach (var (path, entry) in m_cachePool)
        {
            // A time below 1 does not expire. Used at 100 with a time of 30, an entry stays
            // through 130 and goes at the first check after that.
            if (entry.ExpireTime < 1 || entry.UsedAt + entry.ExpireTime >= now)
                continue;
            // A template whose pool may not be freed yet gets a whole new period, counted from
            // now.
            if (entry.Asset is Node && !XGoPoolMgr.Instance.IsNeedAutoFree(path))
                entry.UsedAt = now;
            else
                m_listToDel.Add(path);
        }
        foreach (string path in m_listToDel)
        {
            m_cachePool.Remove(path);
            XGoPoolMgr.Instance.FreeGoByResPath(path);
        }
        // The list is reused; a path left in it would be dropped again at the next check, even if
        // loaded afresh.
        m_listToDel.Clear();
    }
}

/// <summary>Drives the expiry of the cache.</summary>
public sealed class XResCacheBehaveCaller : BBehaviourSingleton<XResCacheBehaveCaller>
{
    protected override void OnStart() => XResCacheMgr.Instance.Init();

    protected override void OnUpdate() => XResCacheMgr.Instance.OnUpdate();
}
