/*
 * Reuses scene instances by resource path instead of destroying and building them anew.
 * AddNewRecycleProperty registers an instance by its id, IsNeedRecycle says whether a freed one
 * may be kept, AddCacheGo or DelayDestroy takes it back, and AllocCacheGo hands it out again.
 * m_goProperty knows instances in use as well as idle ones, while a Pool lists its idle ones and
 * counts the registered, so these records have to change together. OnUpdate returns delayed
 * instances and empties pools left alone too long, by a clock that OnLate sets.
 */
namespace ZylGameLib;

/// <summary>Keeps freed instances of templates and hands them out again.</summary>
public sealed class XGoPoolMgr : BBehaviourSingleton<XGoPoolMgr>
{
    /// <summary>What is known of an instance that may be pooled.</summary>
    sealed class Known
    {
        public required string Path;
        public required Node Template;
        /// <summary>
        /// Time of registration, later of the last return; the rest before reuse is counted from
        /// here.
        /// </summary>
        public float FrameTime;
    }

    sealed class Pool(ResourceCacheConfig rule)
    {
        public readonly ResourceCacheConfig Rule = rule;
        public readonly List<Node> Idle = [];

        /// <summary>Registered instances, idle or in use.</summary>
        public int Registered;
        /// <summary>
        /// Set by each return that is kept; the free time of the whole pool runs from here.
        /// </summary>
        public float ReturnedAt;
    }

    /// <summary>
    /// Id is kept beside the node so that the registration can still be found when the node has
    /// been destroyed meanwhile.
    /// </summary>
    readonly record struct Delayed(float Time, int Id, Node Go);

    readonly Dictionary<string, Pool> m_cacheGo = [];
    readonly Dictionary<int, Known> m_goProperty = [];
    readonly List<Delayed> m_delayDestroyList = [];
    readonly List<string> m_listToDel = [];
    Node? m_poolRootTrans;
    float m_frameTime;

    /// <summary>While set, instances are neither registered nor kept.</summary>
    public bool PauseGoPool { get; set; }
    public bool LogWhenPoolFull { get; set; } = true;
    /// <summary>
    /// Counts the idle instances of the pools, not those in use.
    /// </summary>
    public int TotalPoolObjectCount { get; private set; }
    public int DelayDestroyCount => m_delayDestroyList.Count;

    protected override void OnCreate() => GetRootTrans();

    protected override void OnDestroy() => m_poolRootTrans = null;

    public Node GetRootTrans()
    {
        if (m_poolRootTrans == null)
            m_poolRootTrans = new Node("_GO_POOL_ROOT") { Keep = true };
        return m_poolRootTrans;
    }

    // ---- handing out

    /// <summary>An idle instance, or null. One that has just come back rests for a moment.</summary>
    public Node? AllocCacheGo(string path, Node? parent, bool haveLocalPos, Vector3 localPos, Quaternion localRot, bool initEnable)
    {
        if (!m_cacheGo.TryGetValue(path, out var pool))
            return null;
        XResCacheMgr.Instance.GetCacheData(path, out _);
        for (int i = 0; i < pool.Idle.Count; )
        {
            var go = pool.Idle[i];
            if (go == null || !m_goProperty.TryGetValue(go.Id, out var known))
            {
                // The last entry moves into place i, so the loop looks at i again without stepping
                // on.
                TakeIdle(pool, i);
                if (go == null)
                    continue;
                BLogger.Warning("AllocCacheGo Find property failed, bug [{0}]", go.Name);
                EngineObject.Destroy(go);
                continue;
            }
            // With a wait of 1 and a return at 10, the instance is passed over while the clock
            // reads 10 to 11, both included.
            if (m_frameTime >= known.FrameTime && m_frameTime <= known.FrameTime + XResource.PoolWaitReuseTime)
            {
                i++;
                continue;
            }
            TakeIdle(pool, i);
            // Once forgotten, the instance is turned down by IsNeedRecycle when it is freed.
            if (PauseGoPool)
                RemoveGoProperty(go.Id);
            Place(go, known, parent, haveLocalPos, localPos, localRot);
            go.Active = initEnable;
            return go;
        }
        return null;
    }

    /// <summary>As a new instance would stand there.</summary>
    static void Place(Node go, Known known, Node? parent, bool haveLocalPos, Vector3 localPos, Quaternion localRot)
    {
        go.Renew(known.Template);
        go.SetParent(parent, false);
        if (haveLocalPos)
            (go.LocalPosition, go.LocalRotation) = (localPos, localRot);
    }

    void TakeIdle(Pool pool, int i)
    {
        pool.Idle[i] = pool.Idle[^1];
        pool.Idle.RemoveAt(pool.Idle.Count - 1);
        TotalPoolObjectCount--;
    }

    // ---- coming back

    public void AddNewRecycleProperty(Node go, string path, Node template)
    {
        if (PauseGoPool)
            return;
        m_goProperty[go.Id] = new Known
        {
            Path = path,
            Template = template,
            FrameTime = m_frameTime,
        };
        PoolOf(path).Registered++;
    }

    /// <summary>Whether a freed instance goes back; one that does not is forgotten.</summary>
    public bool IsNeedRecycle(Node go, bool forceNoPool)
    {
        if (!m_goProperty.TryGetValue(go.Id, out var known))
            return false;
        if (!PauseGoPool && !forceNoPool && XResCacheMgr.Instance.IsResourceCached(known.Path))
            return true;
        // Without its registration the instance no longer counts as in use; destroying it is left
        // to the caller.
        RemoveGoProperty(go.Id);
        return false;
    }

    public bool AddCacheGo(Node go)
    {
        // Without a registration there is no path to file the instance under, and without a root
        // no place to keep it, so it is destroyed.
        if (!m_goProperty.TryGetValue(go.Id, out var known) || m_poolRootTrans == null)
        {
            DoDestroy(go);
            return false;
        }
        go.Active = false;
        var pool = PoolOf(known.Path);
        // A second return of the same instance changes nothing; listed twice, it could be handed
        // to two users.
        if (pool.Idle.Contains(go))
            return true;
        if (pool.Idle.Count >= pool.Rule.m_maxPoolCnt)
        {
            if (LogWhenPoolFull)
                BLogger.Info("cache is full, ResPath[{0}] Max cache count:{1}", known.Path, pool.Rule.m_maxPoolCnt);
            DoDestroy(go);
            return false;
        }
        pool.Idle.Add(go);
        go.SetParent(m_poolRootTrans, false);
        known.FrameTime = pool.ReturnedAt = m_frameTime;
        TotalPoolObjectCount++;
        return true;
    }

    /// <summary>The instance stays where it is until its time has come.</summary>
    public void DelayDestroy(Node go, float delay)
    {
        if (delay <= 0.001f)
        {
            AddCacheGo(go);
            return;
        }
        float time = (float)Time.Now + delay;
        // Keeps the list sorted by time, which ReturnDelayed relies on: 6 goes between 5 and 7. At
        // equal times the newer entry goes first.
        int at = m_delayDestroyList.FindIndex(d => d.Time >= time);
        m_delayDestroyList.Insert(at < 0 ? m_delayDestroyList.Count : at, new Delayed(time, go.Id, go));
    }

    public void ClearAllDelayDestroy() => ReturnDelayed(float.MaxValue);

    void ReturnDelayed(float until)
    {
        int due = 0;
        while (due < m_delayDestroyList.Count && m_delayDestroyList[due].Time <= until)
            due++;
        if (due == 0)
            return;
        // The due entries leave the list before the loop, so a DelayDestroy called during it
        // cannot disturb the walk.
        var run = m_delayDestroyList.GetRange(0, due);
        m_delayDestroyList.RemoveRange(0, due);
        foreach (var (_, id, go) in run)
        {
            if (go != null)
            {
                AddCacheGo(go);
                continue;
            }
            BLogger.Warning("delay destroy gameobject is freed: {0}", m_goProperty.GetValueOrDefault(id)?.Path);
            RemoveGoProperty(id);
        }
    }

    void DoDestroy(Node go)
    {
        RemoveGoProperty(go.Id);
        EngineObject.Destroy(go);
    }

    void RemoveGoProperty(int id)
    {
        if (m_goProperty.Remove(id, out var known) && m_cacheGo.TryGetValue(known.Path, out var pool))
            pool.Registered--;
    }

    Pool PoolOf(string path)
    {
        if (m_cacheGo.TryGetValue(path, out var pool))
            return pool;
        // The rule is read once and stays with the pool until FreeGoByResPath removes it.
        XResCacheMgr.Instance.IsNeedCache(path, out var rule);
        return m_cacheGo[path] = new Pool(rule);
    }

    // ---- emptying

    /// <summary>No instance of the path is in use.</summary>
    public bool IsNeedAutoFree(string path) => !m_cacheGo.TryGetValue(path, out var pool) || pool.Idle.Count >= pool.Registered;

    /// <summary>
    /// Instances in use count too, so this can be true while AllocCacheGo finds nothing.
    /// </summary>
    public bool IsExistInCache(string path) => m_cacheGo.TryGetValue(path, out var pool) && pool.Registered > 0;

    public void FreeGoByResPath(string path)
    {
        if (!m_cacheGo.TryGetValue(path, out var pool))
            return;
        // DoDestroy touches neither the idle list nor this total, so the whole count comes off at
        // once. The pool leaves m_cacheGo last, so that RemoveGoProperty still finds it.
        TotalPoolObjectCount -= pool.Idle.Count;
        foreach (var go in pool.Idle)
            if (go != null)
                DoDestroy(go);
        m_cacheGo.Remove(path);
    }

    /// <summary>What is in use now is destroyed, not kept, when it is freed.</summary>
    public void FreeAllCacheGo()
    {
        foreach (string path in m_cacheGo.Keys.ToArray())
            FreeGoByResPath(path);
        // Instances in use lose their registration here, so IsNeedRecycle refuses them and
        // AddCacheGo destroys them.
        m_goProperty.Clear();
    }

    protected override void OnUpdate()
    {
        // Comes first because a return that is kept renews ReturnedAt, which saves its pool from
        // being emptied in the same frame.
        ReturnDelayed((float)Time.Now);
        if (!XResource.PoolCacheFreeEnable)
            return;
        // Paths are collected first because FreeGoByResPath removes from the dictionary walked
        // here. A free time of 0 means never; with 60 and a last return at 100, the pool goes once
        // the clock is past 160.
        foreach (var (path, pool) in m_cacheGo)
            if (pool.Rule.m_poolGoFreeTime != 0 && m_frameTime > pool.ReturnedAt + pool.Rule.m_poolGoFreeTime)
                m_listToDel.Add(path);
        foreach (string path in m_listToDel)
            FreeGoByResPath(path);
        m_listToDel.Clear();
    }

    /// <summary>
    /// Between two calls the clock stands still, so instances returned in that span share one time.
    /// </summary>
    protected override void OnLate() => m_frameTime = (float)Time.Now;
}
