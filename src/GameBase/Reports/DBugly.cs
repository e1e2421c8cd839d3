/*
 * Passes exceptions and the user's id to a registered reporter once Init has succeeded. The static
 * flag m_inited gates the other two calls, and the disabling setting is read again on each of
 * them.
 */
namespace GameBase;

public interface IBugly
{
    void Init(string appID, bool enableDebug, string channelName, string assetVersion) { }
    void SetUserID(string userId) { }
    void ReportException(string exception, string message, string stackTrace) { }
}

/// <summary>Reports of unexpected conditions. Nothing is kept for later: before the start they are dropped.</summary>
public sealed class DBugly : BaseClsTemplate<IBugly, DBugly.None>
{
    public sealed class None : IBugly;

    static bool m_inited;

    public static void Init(string channelName, string assetVersion)
    {
        // Without a registered reporter the flag stays false, so Init can be tried again later;
        // after a success, further calls change nothing.
        if (BaseConfigInfo.BuglyDisable || m_inited || !IsRegistered)
            return;
        Imp.Init(BaseConfigInfo.BuglyAppID, BaseConfigInfo.BuglyDebug, channelName, assetVersion);
        m_inited = true;
    }

    public static void SetUserID(string userID)
    {
        if (m_inited && !BaseConfigInfo.BuglyDisable)
            Imp.SetUserID(userID);
    }

    public static void ReportException(string exception, string message, string stackTrace)
    {
        if (m_inited && !BaseConfigInfo.BuglyDisable)
            Imp.ReportException(exception, message, stackTrace);
    }
}
