/*
 * Answers questions about the running platform through the registered IPlatform, and builds the
 * address for the version check. Without a registered platform every Is check that goes through
 * Imp answers false, and quitting does nothing.
 */
namespace GameBase;

public interface IPlatform
{
    void Quit() { }
    bool IsEditorPlatform() => false;
    bool IsPcPlatform() => false;
    bool IsPcOrEditorPlatform() => false;
    bool IsAndroidPlatform() => false;
    bool IsIosPlatform() => false;
    bool IsWebGLPlatform() => false;
    bool IsWebGLMode() => false;
    bool IsInstantGame() => false;
    void OnGameAppLoaded() { }
}

public sealed class DPlatform : BaseClsTemplate<IPlatform, DPlatform.None>
{
    public sealed class None : IPlatform;

    public static void QuitGame() => Imp.Quit();

    public static bool IsEditorPlatform() => Imp.IsEditorPlatform();

    public static bool IsPcPlatform() => Imp.IsPcPlatform();

    public static bool IsPcOrEditorPlatform() => Imp.IsPcOrEditorPlatform();

    public static bool IsAndroidPlatform() => Imp.IsAndroidPlatform();

    public static bool IsIosPlatform() => Imp.IsIosPlatform();

    public static bool IsWebGLPlatform() => Imp.IsWebGLPlatform();

    public static bool IsWebGLMode() => Imp.IsWebGLMode();

    public static bool IsInstantGame() => Imp.IsInstantGame();

    public static void OnGameAppLoaded() => Imp.OnGameAppLoaded();

    /// <summary>
    /// Comes from GameCoreConfig, not from the registered platform.
    /// </summary>
    public static bool IsUseAssetBundle() => GameCoreConfig.UseAssetBundle;

    /// <summary>
    /// Reads BaseConfigInfo at the time of the call, so Init must have run before.
    /// </summary>
    public static string GetCheckVersionUrl(bool repairClient)
    {
        static string Flag(bool on) => on ? "1" : "0";
        // Free texts are escaped so that they cannot break up the query: a channel "a&b" is sent
        // as "a%26b".
        string query =
            $"channel={Uri.EscapeDataString(BaseConfigInfo.PlatformName)}"
            + $"&real_channel={Uri.EscapeDataString(DZylLib.GetStatisticsName())}&ver={Uri.EscapeDataString(BaseConfigInfo.Version)}"
            + $"&lua={Flag(BaseConfigInfo.IsAssetLua)}&stage={BaseConfigInfo.CltStage}&repairClient={Flag(repairClient)}"
            + $"&pid={DZylLib.GetPackageID()}&haveHotNativeCode={Flag(DZylLib.HaveHotNativeCode())}";
        // Only the query is wrapped, as the server's address must stay readable. If wrapping fails
        // despite a public key, Wrap returns empty text and the address ends in "?".
        return $"{BaseConfigInfo.VerCheckUrl}?{RSAHelper.Wrap(query)}";
    }
}
