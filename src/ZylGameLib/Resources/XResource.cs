/*
 * Fetches assets and hands out instances of template nodes, trying what is already held before
 * doing new work. A load asks XResCacheMgr, then Assets, and stores the result if a rule covers
 * the path; LoadAsync does so in a coroutine that limits how many loads run together and heeds
 * cancellation. An instance comes from XGoPoolMgr or is a copy of the loaded template, marked for
 * recycling where its rule has a pool, and FreeGameObject sends it back there or destroys it.
 * EnableGoPoolRecycle governs both the marking and the return.
 */
using System.Collections;

namespace ZylGameLib;

/// <summary>Loads resources by path and makes, pools and frees instances of templates.</summary>
public static class XResource
{
    /// <summary>Freed instances go back to their pools only while this is on.</summary>
    public static bool EnableGoPoolRecycle { get; set; }

    /// <summary>Seconds an instance rests in its pool before it is used again.</summary>
    public static float PoolWaitReuseTime = 0.2f;

    /// <summary>Pools that are not used are emptied in time.</summary>
    public static bool PoolCacheFreeEnable;

    static int s_loading;

    public static bool LogWhenPoolFull
    {
        set => XGoPoolMgr.Instance.LogWhenPoolFull = value;
    }

    // ---- assets

    public static T? LoadAsset<T>(string path)
        where T : class => LoadAsset<T>(path, logNotFound: false);

    public static T? LoadAsset<T>(string path, bool logNotFound)
        where T : class
    {
        if (string.IsNullOrEmpty(path))
        {
            BLogger.Warning("load resource path is null");
            return null;
        }
        // An entry of another type under this path fails the test and the asset is loaded anew;
        // Cache then leaves the older entry in place.
        if (XResCacheMgr.Instance.GetCacheData(path, out _) is T cached)
            return cached;
        var asset = Assets.Load<T>(path);
        if (asset != null)
            Cache(path, asset);
        else if (logNotFound)
            BLogger.Info("load resource[{0}] failed", path);
        return asset;
    }

    public static byte[]? LoadBin(string path, bool logNotFound)
    {
        var bytes = LoadAsset<byte[]>(path);
        if (bytes == null && logNotFound)
            BLogger.Info("Resource.Load({0}) failed", path);
        return bytes;
    }

    static void Cache(string path, object asset)
    {
        // A path without a rule is not kept. The false passed below does not rule out persistence,
        // since AddCache checks the persistent paths itself.
        if (XResCacheMgr.Instance.IsNeedCache(path, out var rule))
            XResCacheMgr.Instance.AddCache(
                path,
                asset,
                GameCoreConfig.UseAssetBundle ? LoadFromType.FROM_ASSETBUNDLE : LoadFromType.FROM_RESOURCE,
                rule.m_cacheTime,
                false
            );
    }

    /// <summary>Calls back at once when the asset is at hand, else in a later frame; not at all after a cancellation.</summary>
    public static Routine? LoadAsync<T>(string path, Action<T?>? callback, BAsyncOper? oper)
        where T : class
    {
        // A hit does not look at oper and returns null, as there is no routine to stop; the
        // callback has already run by then.
        if (XResCacheMgr.Instance.GetCacheData(path, out _) is T cached)
        {
            callback?.Invoke(cached);
            return null;
        }
        // The id is taken now, not in a later frame, so that the checks in Load refer to the
        // operation current at the request.
        return Routine.Start(GlobalCoroutine.Instance, Load(path, callback, oper, oper?.CurrOperId ?? 0));
    }

    static IEnumerator Load<T>(string path, Action<T?>? callback, BAsyncOper? oper, uint id)
        where T : class
    {
        yield return null;
        while (s_loading > GameCoreConfig.ResourceMaxAsyncLoadNum)
            yield return null;
        T? asset = null;
        // Checked after the wait, so a request cancelled in the queue loads nothing. Without an
        // oper the left side is null, and null != false is true: such a request stays wanted.
        bool isWanted = oper?.IsCurrOperValid(id) != false;
        if (isWanted && !string.IsNullOrEmpty(path))
        {
            s_loading++;
            // The finally also runs when a step throws or the enumerator is disposed. A count left
            // too high could hold back later loads for good.
            try
            {
                if (AssetBundleLoader.Instance is { } bundles)
                    yield return bundles.LoadAssetBundleAsync(path);
                var request = Assets.LoadAsync<T>(path);
                yield return request;
                asset = request.Result;
            }
            finally
            {
                s_loading--;
            }
        }
        // Asked again, because the cancellation may have come during the load. With UseAssetBundle
        // the asset is then still offered to the cache, but the callback is not called.
        isWanted = oper?.IsCurrOperValid(id) != false;
        if (asset != null && (isWanted || GameCoreConfig.UseAssetBundle)) // opening a bundle again would cost more than keeping it
            Cache(path, asset);
        if (!isWanted)
        {
            BLogger.Info("curr operation is cancel: {0}", path);
            yield break;
        }
        callback?.Invoke(asset);
    }

    public static Shader? FindShader(string name) => Shader.Find(name);

    // ---- instances

    /// <summary>Keeps the template's own placement below the parent.</summary>
    public static Node? AllocOrNewInstanceGo(string resPath, Node? parentTran, bool initEnable) =>
        AllocOrNewInstanceGo(resPath, parentTran, false, default, Quaternion.Identity, initEnable);

    public static Node? AllocOrNewInstanceGo(
        string resPath,
        Node? parentTran,
        bool haveLocalPos,
        Vector3 pos,
        Quaternion rot,
        bool initEnable
    )
    {
        if (XGoPoolMgr.Instance.AllocCacheGo(resPath, parentTran, haveLocalPos, pos, rot, initEnable) is { } pooled)
            return pooled;
        if (LoadAsset<Node>(resPath, logNotFound: true) is { } template)
            return New(template, resPath, parentTran, haveLocalPos, pos, rot, initEnable);
        BLogger.Info("XResource.Load failed, ResPath[{0}]", resPath);
        return null;
    }

    public static void AllocOrNewInstanceGoAsync(
        string resPath,
        Action<Node?>? loadedAction,
        Node? parentTran,
        bool haveLocalPos,
        Vector3 localPos,
        Quaternion localRot,
        BAsyncOper? oper,
        bool initEnable
    )
    {
        if (XGoPoolMgr.Instance.AllocCacheGo(resPath, parentTran, haveLocalPos, localPos, localRot, initEnable) is { } pooled)
        {
            loadedAction?.Invoke(pooled);
            return;
        }
        // Tells a request made without a parent, which goes ahead, from one whose parent compares
        // as null once the template is there, which is dropped without calling loadedAction.
        bool hadParent = parentTran != null;
        LoadAsync<Node>(
            resPath,
            template =>
            {
                // Without loadedAction no copy is made, yet the template has been loaded and, if a
                // rule covers it, cached.
                if (loadedAction == null || hadParent && parentTran == null)
                    return;
                loadedAction(template == null ? null : New(template, resPath, parentTran, haveLocalPos, localPos, localRot, initEnable));
            },
            oper
        );
    }

    static Node New(Node template, string resPath, Node? parent, bool haveLocalPos, Vector3 pos, Quaternion rot, bool initEnable)
    {
        var go = Node.Copy(template, parent)!;
        AddRecycleGoProperty(resPath, go, template);
        if (haveLocalPos)
        {
            go.LocalPosition = pos;
            go.LocalRotation = rot;
        }
        // Comes after the recycle property and the placement, so that both are in place when this
        // switches the copy on.
        go.Active = initEnable;
        return go;
    }

    static void AddRecycleGoProperty(string resPath, Node go, Node template)
    {
        // Under a rule with m_maxPoolCnt 0 the template may be cached, but its copies get no
        // recycle property.
        if (EnableGoPoolRecycle && XResCacheMgr.Instance.IsNeedCache(resPath, out var rule) && rule.m_maxPoolCnt > 0)
            XGoPoolMgr.Instance.AddNewRecycleProperty(go, resPath, template);
    }

    /// <summary>Back to its pool where there is one, else destroyed.</summary>
    public static void FreeGameObject(Node go, bool forceNoPool = false) => FreeGameObject(go, 0, forceNoPool);

    public static void FreeGameObject(Node go, float delay, bool forceNoPool)
    {
        if (EnableGoPoolRecycle && XGoPoolMgr.HasInstance && XGoPoolMgr.Instance.IsNeedRecycle(go, forceNoPool))
            XGoPoolMgr.Instance.DelayDestroy(go, delay);
        else
            EngineObject.Destroy(go, delay);
    }

    // ---- caches

    public static void UnloadResource(string path)
    {
        XGoPoolMgr.Instance.FreeGoByResPath(path);
        XResCacheMgr.Instance.RemoveCache(path);
        Assets.Release(path);
    }

    public static void FreeAllCacheAndGo()
    {
        if (XGoPoolMgr.HasInstance)
            XGoPoolMgr.Instance.FreeAllCacheGo();
        // Persistent entries stay, as RemoveAllCache clears the expiring ones alone.
        XResCacheMgr.Instance.RemoveAllCache();
    }

    public static void ClearAllDelayDestroy() => XGoPoolMgr.Instance.ClearAllDelayDestroy();

    /// <summary>
    /// Assets already cached are still handed out during the pause, since GetCacheData does not
    /// look at PauseCache.
    /// </summary>
    public static void PauseAllCache() => XResCacheMgr.Instance.PauseCache = XGoPoolMgr.Instance.PauseGoPool = true;

    public static void ResumeAllCache() => XResCacheMgr.Instance.PauseCache = XGoPoolMgr.Instance.PauseGoPool = false;

    public static int GetGoPoolObjectCount() => XGoPoolMgr.Instance.TotalPoolObjectCount;

    public static int GetDelayDestroyCount() => XGoPoolMgr.Instance.DelayDestroyCount;

    public static int GetCacheResourceCount() => XResCacheMgr.Instance.GetCacheCount();
}
