namespace ZylGameLib;

/// <summary>Switches and limits of loading, set before anything loads.</summary>
public static class GameCoreConfig
{
    /// <summary>Resources come from asset bundles; else from the loose folder.</summary>
    public static bool UseAssetBundle;
    public static int PersistCachePoolCount = 30;

    /// <summary>Seconds for the way to the content server and back, and how often it is tried again.</summary>
    public static int WebGLAssetBundleLoadTimeout = 20;
    public static int WebGLAssetBundleRetryCount = 2;
    public static int ResourceMaxAsyncLoadNum = 5;
}
