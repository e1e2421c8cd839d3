/*
 * Gives the game its resource service by passing calls on to XResource, the engine's assets and
 * the bundle loader. It holds no state: pool switches and counts live in XResource and are shared
 * by all its users. What is decided here is how objects are destroyed, what counts as a missing
 * stream and how the cache rules are read at the start.
 */
namespace GameNative;

public sealed class ResourcesImp : IResources
{
    const string CacheList = "Config/CacheConfig/need_cache_list",
        PersistList = "Config/CacheConfig/need_persist_list";

    /// <summary>
    /// Nodes go back through XResource, which also hands them out in AllocGameObject; other objects
    /// are destroyed by the engine directly.
    /// </summary>
    public void DestroyObject(EngineObject obj, float delay)
    {
        if (obj is Node go)
            XResource.FreeGameObject(go, delay, false);
        else
            EngineObject.Destroy(obj, delay);
    }

    public Shader? FindShader(string name) => XResource.FindShader(name);

    public Node? AllocGameObject(string path, Node? parent, bool initEnabled) => XResource.AllocOrNewInstanceGo(path, parent, initEnabled);

    public Node? AllocGameObject(string path, Node? parent, Vector3 position, Quaternion rotation, bool initEnabled) =>
        XResource.AllocOrNewInstanceGo(path, parent, true, position, rotation, initEnabled);

    public void AllocGameObjectAsync(
        string path,
        Action<Node?>? callback,
        Node? parent,
        Vector3 position,
        Quaternion rotation,
        bool initEnabled,
        BAsyncOper? oper
    ) => XResource.AllocOrNewInstanceGoAsync(path, callback, parent, true, position, rotation, oper, initEnabled);

    /// <summary>
    /// An empty asset is answered like a missing one, so a caller that gets bytes has at least one.
    /// </summary>
    public byte[]? LoadStreamAsset(string path) => Assets.Stream(path) is { Length: > 0 } bytes ? bytes : null;

    public T? LoadResourceAsset<T>(string path)
        where T : class => XResource.LoadAsset<T>(path, logNotFound: true);

    public void LoadResourceAssetAsync<T>(string path, Action<T?>? callback, BAsyncOper? oper)
        where T : class => XResource.LoadAsync(path, callback, oper);

    /// <summary>
    /// Assets are released first, and the bundles are looked at after that.
    /// </summary>
    public void UnloadUnusedAssets()
    {
        Assets.ReleaseUnused();
        UnloadUnusedAb();
    }

    /// <summary>
    /// Without a bundle loader there is nothing to unload, and the call does nothing.
    /// </summary>
    public void UnloadUnusedAb() => AssetBundleLoader.Instance?.Pool.UnloadAllUnused();

    public void SeeAllAssetBundle()
    {
        if (AssetBundleLoader.Instance is { } loader)
            BLogger.Warning("{0} bundles open: {1}", loader.Pool.Count, string.Join(' ', loader.Pool.Names));
    }

    public void UnloadBinResource(string path) => XResource.UnloadResource(path);

    public bool GoPoolEnable
    {
        get => XResource.EnableGoPoolRecycle;
        set => XResource.EnableGoPoolRecycle = value;
    }

    public void SetPoolFullLog(bool on) => XResource.LogWhenPoolFull = on;

    public void PauseAllCache() => XResource.PauseAllCache();

    public void ResumeAllCache() => XResource.ResumeAllCache();

    public void FreeCacheAndPool() => XResource.FreeAllCacheAndGo();

    public void SetPoolWaitReuseTime(float seconds) => XResource.PoolWaitReuseTime = seconds;

    public void SetPoolCacheFreeEnable(bool on) => XResource.PoolCacheFreeEnable = on;

    public void ClearAllDelayDestroy() => XResource.ClearAllDelayDestroy();

    public int GetGoPoolObjectCount() => XResource.GetGoPoolObjectCount();

    public int GetDelayFreeObjectCount() => XResource.GetDelayDestroyCount();

    public int GetCacheResourceCount() => XResource.GetCacheResourceCount();

    /// <summary>
    /// DJson must have its implementation by now, since the rules are parsed with it. Either list
    /// may be absent: it is then passed over, and a rule list that fails does not keep the
    /// persistent paths from being registered.
    /// </summary>
    public void InitCacheConfig()
    {
        if (XResource.LoadAsset<string>(CacheList) is { } rules && !LoadCacheAndTimeConfig(rules))
            BLogger.Warning("-------------LoadCacheAndTimeConfig failed: {0}", CacheList);
        if (XResource.LoadAsset<string>(PersistList) is { } paths)
            XResCacheMgr.Instance.RegPersistResPath(StringUtility.ReadList(paths));
    }

    /// <summary>False at the first entry that is no rule; those before it hold.</summary>
    public static bool LoadCacheAndTimeConfig(string configText)
    {
        // Text that cannot be parsed and JSON whose outermost value is not an array end here,
        // before any rule is registered.
        if (DJson.Deserialize(configText) is not { IsArrayType: true } json)
            return false;
        // A missing number counts as 0, so an entry with just an asset and a time of 30 is
        // registered with 30, 0, 0, 0.
        static int Number(DJsonData entry, string key) => entry.TryGetInt(key, out int value) ? value : 0;
        try
        {
            for (int i = 0; i < json.ArrayCount; i++)
            {
                // A null entry ends the reading: if the second of three is null, the first stays
                // registered and the third is not reached.
                if (json.GetJsonDataByIndex(i) is not { } entry)
                    return false;
                // An entry without an asset is passed over, and does not count as a failure.
                if (entry.GetStringDataByKey("asset") is not { } path)
                    continue;
                XResCacheMgr.Instance.RegCacheResPath(
                    path,
                    Number(entry, "time"),
                    Number(entry, "poolcnt"),
                    Number(entry, "poolgofreetime"),
                    Number(entry, "minpoolcnt")
                );
            }
            return true;
        }
        catch (InvalidCastException)
        {
            // A value of the wrong type in an entry ends the reading in the same way.
            return false;
        }
    }
}
