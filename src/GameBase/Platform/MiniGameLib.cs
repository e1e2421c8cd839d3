namespace GameBase;

/// <summary>The host of browser editions. No other edition has one.</summary>
public interface IMiniGameLib
{
    bool IsMiniGame() => false;
    bool IsIosPlatform() => false;
    string GetConfigText() => "";
    string GetStorageSync(string key) => "";
    void SetStorageSync(string key, string value) { }
}

public sealed class MiniGameLib : BaseClsTemplate<IMiniGameLib, MiniGameLib.None>
{
    public sealed class None : IMiniGameLib;

    public static bool IsMiniGame() => Imp.IsMiniGame();
    public static bool IsIosPlatform() => Imp.IsIosPlatform();
    public static string GetConfigText() => Imp.GetConfigText();
    public static string GetStorageSync(string key) => Imp.GetStorageSync(key);
    public static void SetStorageSync(string key, string value) => Imp.SetStorageSync(key, value);
}

/// <summary>The invitation through which a player came.</summary>
public static class MiniGameShareInfo
{
    public static string m_inviter_svrid = "", m_inviter_roleid = "", m_inviter_chapterId = "", m_invite_time = "";
    public static int m_inviter_type;
}

public static class MiniGameAuthDefine
{
    public static bool IsFromAd;
}
