/*
 * Answers questions about the platform from flags that Init reads once. Until Init has run the
 * flags are false, so it must come before the first question. The two screen tests also read debug
 * switches and other values at each call, so their answers can change during the run.
 */
namespace GameLogic;

/// <summary>What kind of program this is, asked once at the start.</summary>
public static class ZylPlatform
{
    static bool m_isPcOrEditor,
        m_isEditor,
        m_isPc,
        m_isAndroid,
        m_isIos,
        m_isSdk,
        m_isUseAssetBundle,
        m_isNotchScreen;

    public static void Init()
    {
        m_isPcOrEditor = DPlatform.IsPcOrEditorPlatform();
        m_isEditor = DPlatform.IsEditorPlatform();
        m_isPc = DPlatform.IsPcPlatform();
        m_isAndroid = DPlatform.IsAndroidPlatform();
        m_isIos = DPlatform.IsIosPlatform();
        m_isSdk = DZylLib.IsSDKVersion();
        m_isUseAssetBundle = DPlatform.IsUseAssetBundle();
        m_isNotchScreen = DZylLib.IsNotchinScreen();
    }

    public static bool IsPcOrEditorPlatform() => m_isPcOrEditor;

    public static bool IsEditorPlatform() => m_isEditor;

    public static bool IsPcPlatform() => m_isPc;

    public static bool IsAndroidPlatform() => m_isAndroid;

    public static bool IsIosPlatform() => m_isIos;

    public static bool IsSDKVersion() => m_isSdk;

    public static bool IsUseAssetBundle() => m_isUseAssetBundle;

    public static void QuitGame() => DPlatform.QuitGame();

    /// <summary>A strip at the top of the screen is not for widgets.</summary>
    public static bool IsNotchScreen()
    {
        // The debug switch counts only outside SDK versions, the stored flag in all.
        if (!m_isSdk && ClientGm.Instance.debugNotchScreen || m_isNotchScreen)
            return true;
        // Upper edge of the safe area: 2200 on a screen 2340 high means a strip, 2340 means none,
        // and 0, from an empty area, does not count.
        float top = Screen.Safe.Y + Screen.Safe.H;
        return top > 0 && top < Screen.Height;
    }

    /// <summary>
    /// On a PC or in the editor only the debug switch can make this true.
    /// </summary>
    public static bool IsMiniGameScreen() => ClientGm.Instance.debugWXScreen || !m_isPcOrEditor && MiniGameLib.IsMiniGame();
}
