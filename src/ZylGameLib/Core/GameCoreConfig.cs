namespace ZylGameLib;

/// <summary>Switches and limits of loading, set before anything loads.</summary>
public static class GameCoreConfig
{
    public static bool s_runWebGLPlatform;
    static bool s_runInstant;

    /// <summary>Resources come from asset bundles; else from the loose folder.</summary>
    public static bool UseAssetBundle;
    public static int PersistCachePoolCount = 30;
    public static int WebGLAssetBundleLoadTimeout = 20;
    public static int WebGLAssetBundleRetryCount = 2;
    public static int WebGLAssetBundleFailConfirmTimeout = 20;
    public static int ResourceMaxAsyncLoadNum = 5;
    public static bool EnableResourceAsyncLimit = true;

    public static bool RunInstant { get => s_runInstant; set => s_runInstant = value; }
    /// <summary>Everything arrives later, nothing can be loaded at once.</summary>
    public static bool RunWebGLMode => s_runWebGLPlatform || s_runInstant;
}
