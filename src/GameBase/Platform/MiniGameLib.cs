namespace GameBase;

/// <summary>The host of browser editions. No other edition has one.</summary>
public interface IMiniGameLib
{
    bool IsMiniGame() => false;
    bool IsIosPlatform() => false;
    string GetConfigText() => "";
    string GetStorageSync(string key) => "";
    void SetStorageSync(string key, string value) { }
    void DoWXOpenPage(string openLink) { }
    void AddListenerWXOnShow(Action cb) { }
    void RemoveListenerWXOnShow(Action cb) { }
    void CreateUserInfoButton(
        Action<bool, string, string> onTap,
        int left,
        int top,
        int width,
        int height,
        string lang,
        bool withCredentials
    ) { }
    void ShowUserInfoButton() { }
    void HideUserInfoButton() { }
    void DestroyUserInfoButton() { }
}

public sealed class MiniGameLib : BaseClsTemplate<IMiniGameLib, MiniGameLib.None>
{
    public sealed class None : IMiniGameLib;

    public static bool IsMiniGame() => Imp.IsMiniGame();

    public static bool IsIosPlatform() => Imp.IsIosPlatform();

    public static string GetConfigText() => Imp.GetConfigText();

    public static string GetStorageSync(string key) => Imp.GetStorageSync(key);

    public static void SetStorageSync(string key, string value) => Imp.SetStorageSync(key, value);

    public static void DoWXOpenPage(string openLink) => Imp.DoWXOpenPage(openLink);

    /// <summary>Whenever the host brings the game back to the front.</summary>
    public static void AddListenerWXOnShow(Action cb) => Imp.AddListenerWXOnShow(cb);

    public static void RemoveListenerWXOnShow(Action cb) => Imp.RemoveListenerWXOnShow(cb);

    /// <summary>The host's own button over a part of the screen, through which the player shows his name and picture there.</summary>
    /// <param name="onTap">Whether he did, then his name and the address of his picture.</param>
    public static void CreateUserInfoButton(
        Action<bool, string, string> onTap,
        int left,
        int top,
        int width,
        int height,
        string lang,
        bool withCredentials
    ) => Imp.CreateUserInfoButton(onTap, left, top, width, height, lang, withCredentials);

    public static void ShowUserInfoButton() => Imp.ShowUserInfoButton();

    public static void HideUserInfoButton() => Imp.HideUserInfoButton();

    public static void DestroyUserInfoButton() => Imp.DestroyUserInfoButton();
}

/// <summary>The invitation through which a player came.</summary>
public static class MiniGameShareInfo
{
    public static string m_inviter_svrid = "",
        m_inviter_roleid = "",
        m_inviter_chapterId = "",
        m_invite_time = "";
    public static int m_inviter_type;
}

public static class MiniGameAuthDefine
{
    public static bool IsFromAd;
}
