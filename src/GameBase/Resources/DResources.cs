/*
 * Offers static calls that load assets by path, make and free scene objects, and steer caches and
 * pools. Nearly all the work is handed to the implementation behind Imp; this class mainly fills
 * in defaults, such as an enabled object at the origin without rotation. The default bodies of the
 * interface answer with null, zero or false or do nothing, and None overrides none of them, so
 * callers have to allow for null. Asynchronous calls deliver through a callback and take an
 * optional BAsyncOper.
 */
namespace GameBase;

/// <summary>What stands behind <see cref="DResources"/>. Tests and tools may put their own there.</summary>
public interface IResources
{
    void DestroyObject(EngineObject obj, float delay) { }
    Shader? FindShader(string name) => null;
    Node? AllocGameObject(string path, Node? parent, bool initEnabled) => null;
    Node? AllocGameObject(string path, Node? parent, Vector3 position, Quaternion rotation, bool initEnabled) => null;
    /// <summary>
    /// This default never invokes the callback, unlike the one of LoadResourceAssetAsync, so code
    /// that waits for it would wait forever.
    /// </summary>
    void AllocGameObjectAsync(
        string path,
        Action<Node?>? callback,
        Node? parent,
        Vector3 position,
        Quaternion rotation,
        bool initEnabled,
        BAsyncOper? oper
    ) { }
    byte[]? LoadStreamAsset(string path) => null;
    T? LoadResourceAsset<T>(string path)
        where T : class => null;
    /// <summary>
    /// The default answers with null within the call, so a caller's callback may run before the
    /// call returns and must cope with a missing asset.
    /// </summary>
    void LoadResourceAssetAsync<T>(string path, Action<T?>? callback, BAsyncOper? oper)
        where T : class => callback?.Invoke(null);
    void InitCacheConfig() { }
    void UnloadUnusedAssets() { }
    void UnloadUnusedAb() { }
    void SeeAllAssetBundle() { }
    void UnloadBinResource(string path) { }
    /// <summary>
    /// A setter that does nothing: with this default, switching the pool on still reads back as
    /// false.
    /// </summary>
    bool GoPoolEnable
    {
        get => false;
        set { }
    }
    void SetPoolFullLog(bool on) { }
    void PauseAllCache() { }
    void ResumeAllCache() { }
    void FreeCacheAndPool() { }
    void SetPoolWaitReuseTime(float seconds) { }
    void SetPoolCacheFreeEnable(bool on) { }
    void ClearAllDelayDestroy() { }
    int GetGoPoolObjectCount() => 0;
    int GetDelayFreeObjectCount() => 0;
    int GetCacheResourceCount() => 0;
}

/// <summary>Loads assets, and makes and frees scene objects, by path.</summary>
public sealed class DResources : BaseClsTemplate<IResources, DResources.None>
{
    public sealed class None : IResources;

    // ---- scene objects

    public static Node? AllocGameObject(string path, Node? parent = null) => Imp.AllocGameObject(path, parent, true);

    public static Node? AllocGameObject(string path, Node? parent, Vector3 position, Quaternion rotation) =>
        Imp.AllocGameObject(path, parent, position, rotation, true);

    /// <summary>Within the call when it is at hand, else later; never after a cancellation or when the parent has gone.</summary>
    public static void AllocGameObjectAsync(string path, Action<Node?>? callback, BAsyncOper? oper) =>
        AllocGameObjectAsync(path, callback, null, Vector3.Zero, Quaternion.Identity, true, oper);

    /// <summary>
    /// Chosen when only a path and a callback are given, since the overload above demands its oper.
    /// The parent is then null.
    /// </summary>
    public static void AllocGameObjectAsync(string path, Action<Node?>? callback, Node? parent = null, BAsyncOper? oper = null) =>
        AllocGameObjectAsync(path, callback, parent, Vector3.Zero, Quaternion.Identity, true, oper);

    /// <summary>
    /// The short form for an object that should start disabled; position and rotation take their
    /// neutral values.
    /// </summary>
    public static void AllocGameObjectAsync(string path, Action<Node?>? callback, Node? parent, bool initEnabled, BAsyncOper? oper) =>
        AllocGameObjectAsync(path, callback, parent, Vector3.Zero, Quaternion.Identity, initEnabled, oper);

    public static void AllocGameObjectAsync(
        string path,
        Action<Node?>? callback,
        Node? parent,
        Vector3 position,
        Quaternion rotation,
        BAsyncOper? oper
    ) => AllocGameObjectAsync(path, callback, parent, position, rotation, true, oper);

    /// <summary>
    /// A Vector3 in fifth place is a direction to face, not a set of angles; Calc.Look turns it
    /// into the rotation. The overload above takes a finished Quaternion there, so the argument's
    /// type alone decides between the two.
    /// </summary>
    public static void AllocGameObjectAsync(
        string path,
        Action<Node?>? callback,
        Node? parent,
        Vector3 position,
        Vector3 forward,
        BAsyncOper? oper
    ) => AllocGameObjectAsync(path, callback, parent, position, Calc.Look(forward), true, oper);

    /// <summary>
    /// The other asynchronous overloads end here, so this is the one place where such a request
    /// reaches the implementation.
    /// </summary>
    public static void AllocGameObjectAsync(
        string path,
        Action<Node?>? callback,
        Node? parent,
        Vector3 position,
        Quaternion rotation,
        bool initEnabled,
        BAsyncOper? oper
    ) => Imp.AllocGameObjectAsync(path, callback, parent, position, rotation, initEnabled, oper);

    /// <summary>A scene object made here goes back to its pool; anything else is destroyed.</summary>
    public static void DestroyObject(EngineObject obj, float delay = 0) => Imp.DestroyObject(obj, delay);

    /// <summary>
    /// Accepts null and does nothing then, which spares callers the check before DestroyObject. The
    /// delay is 0.
    /// </summary>
    public static void DestroyObjectByTransform(Node? node)
    {
        if (node != null)
            DestroyObject(node);
    }

    // ---- assets

    public static T? LoadResourceAsset<T>(string path)
        where T : class => Imp.LoadResourceAsset<T>(path);

    public static void LoadResourceAssetAsync<T>(string path, Action<T?>? callback, BAsyncOper? oper = null)
        where T : class => Imp.LoadResourceAssetAsync(path, callback, oper);

    /// <summary>
    /// The loaded asset is discarded and the callback told nothing, so it also runs when the load
    /// answered null: it means that the attempt is over, not that it succeeded. The type asked for
    /// is Asset, whatever the path holds.
    /// </summary>
    public static void PreloadResourceAssetAsync(string path, Action? callback, BAsyncOper? oper = null) =>
        Imp.LoadResourceAssetAsync<Asset>(path, _ => callback?.Invoke(), oper);

    /// <summary>Scene objects are no assets, but they are what is asked for most.</summary>
    public static void PreloadResourceAsset(string path)
    {
        // An empty path counts as nothing to preload, so optional paths from configuration can be
        // passed in unchecked.
        if (path != "")
            Imp.LoadResourceAsset<EngineObject>(path);
    }

    public static Shader? FindShader(string name) => Imp.FindShader(name);

    /// <summary>
    /// Asks for the asset as a string, so the implementation has to support string as an asset
    /// type; null means that none was delivered.
    /// </summary>
    public static string? LoadTextResource(string path) => LoadResourceAsset<string>(path);

    public static Mixer? LoadAudioMixer(string path) => LoadResourceAsset<Mixer>(path);

    public static byte[]? LoadStreamAsset(string path) => Imp.LoadStreamAsset(path);

    /// <summary>
    /// A missing file and an empty one both give null, so the caller never receives an empty byte
    /// array's text. Other content is decoded as UTF-8.
    /// </summary>
    public static string? LoadStreamTextAsset(string path) =>
        LoadStreamAsset(path) is { Length: > 0 } bytes ? StringUtility.UTF8BytesToString(bytes) : null;

    // ---- caches and pools

    public static void InitCacheConfig() => Imp.InitCacheConfig();

    public static void UnloadUnusedAssets() => Imp.UnloadUnusedAssets();

    /// <summary>Closes idle bundles; assets loaded from them stay.</summary>
    public static void UnloadUnusedAb() => Imp.UnloadUnusedAb();

    /// <summary>Names the open bundles in the log.</summary>
    public static void SeeAllAssetBundle() => Imp.SeeAllAssetBundle();

    public static void UnloadBinResource(string path) => Imp.UnloadBinResource(path);

    /// <summary>
    /// Setter and getter go to the same property, so the implementation holds the only state and
    /// may refuse the change.
    /// </summary>
    public static void SetGoPoolEnable(bool enable) => Imp.GoPoolEnable = enable;

    public static bool IsGoPoolEnable() => Imp.GoPoolEnable;

    public static void SetPoolFullLog(bool enable) => Imp.SetPoolFullLog(enable);

    public static void PauseAllCache() => Imp.PauseAllCache();

    public static void ResumeAllCache() => Imp.ResumeAllCache();

    public static void FreeCacheAndPool() => Imp.FreeCacheAndPool();

    public static void SetPoolWaitReuseTime(float seconds) => Imp.SetPoolWaitReuseTime(seconds);

    public static void SetPoolCacheFreeEnable(bool enable) => Imp.SetPoolCacheFreeEnable(enable);

    public static void ClearAllDelayDestroy() => Imp.ClearAllDelayDestroy();

    public static int GetGoPoolObjectCount() => Imp.GetGoPoolObjectCount();

    public static int GetDelayFreeObjectCount() => Imp.GetDelayFreeObjectCount();

    public static int GetCacheResourceCount() => Imp.GetCacheResourceCount();

    /// <summary>
    /// Read from the game's configuration and not from Imp, so replacing the implementation doesn't
    /// change this answer.
    /// </summary>
    public static bool IsUseAssetBundle() => GameCoreConfig.UseAssetBundle;

    /// <summary>
    /// A full, blocking collection with the default settings, so it can cost a visible pause when
    /// called during play.
    /// </summary>
    public static void CollectGC() => GC.Collect();
}
