/*
 * Registers the desktop implementations with the static entry points through which the game
 * reaches its services. InitLib covers the general services and Init the publisher's library; both
 * do nothing when called again.
 */
namespace GameNative;

/// <summary>Puts the implementations behind the game's services, once.</summary>
public static class BaseLibMgr
{
    const uint AllLevels = 31;
    static bool m_inited;

    public static void InitLib()
    {
        if (m_inited)
            return;
        // The log comes first, so that whatever follows can already write to it.
        BLogger.SetLogHandler(new EngineLogHandler());
        BLogger.SetLevel(AllLevels);
        DResources.RegistImp(new ResourcesImp());
        DHttpRequest.RegistImp(new HttpRequestImp());
        DJson.RegistImp(new JsonImp());
        DPlatform.RegistImp(new DesktopPlatform());
        DGameClientFactory.RegistImp(GameClientFactoryImp.Instance);
        DFileUtil.RegistImp(new FileUtilImp());
        DBugly.RegistImp(new BuglyImp());
        // Set last, so if a registration throws, a later call goes through them all again. Init
        // below sets its flag first and is not repeated.
        m_inited = true;
    }
}

/// <summary>The same for what a device's own library offers.</summary>
public static class ZylNativeMgr
{
    static bool m_inited;

    public static void Init()
    {
        if (m_inited)
            return;
        m_inited = true;
        // One object serves all four services.
        var desktop = new DesktopZylLib();
        DZylLib.RegistImp(desktop);
        DWebView.RegistImp(desktop);
        DZylAdLib.RegistImp(desktop);
        DZylShareLib.RegistImp(desktop);
    }
}
