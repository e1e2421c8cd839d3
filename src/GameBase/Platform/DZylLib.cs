/*
 * Gives game code one static entry to the publisher's library for device data, login, payment and
 * sharing. Nearly all methods forward straight to the registered IZylLib, or to None with the
 * interface's defaults. DealCustomData first packs its fields into JSON and sends them as an
 * ordinary message, while the two privacy methods call the library by function name.
 */
namespace GameBase;

/// <summary>The publisher's library on a device. Each answer here is that of a device without it.</summary>
public interface IZylLib
{
    /// <summary>
    /// A full battery is the default, so that nothing looks low on power where the level is
    /// unknown.
    /// </summary>
    int GetBattaryLevel() => 100;
    void RestartApp() { }
    string GetDeviceID() => "";
    string GetMemoryInfo() => "";
    bool IsNotchinScreen() => false;
    /// <summary>
    /// Out parameters must be set, so all four become 0. That is an area without size, not the
    /// whole screen.
    /// </summary>
    void GetIphoneXSafeArea(out float x, out float y, out float w, out float h) => x = y = w = h = 0;
    string GetPackageName() => "";
    string GetArchName() => "";
    bool IsSDKVersion() => false;
    string GetChannelName() => "";
    /// <summary>
    /// Goes into the version query as real_channel, so by default that field is sent empty.
    /// </summary>
    string GetStatisticsName() => "";
    int GetPackageID() => 0;
    bool Login() => false;
    void GameToPlatformLogout() { }
    void DealMessage(int type, string mess) { }
    bool ExitGame() => false;
    void Pay(string itemID, string platformID, string itemName, string callbackUrl, int num, float money, string ext) { }
    void BindPhone(string mobile, string verifyCode, string worldId, string roleId, string notifyUrl, string uin) { }
    void SendCode(string mobile) { }
    /// <summary>
    /// Unlike the other yes-or-no defaults here, this one is true.
    /// </summary>
    bool SupportSwitchAccount() => true;
    string GetSdkCountryInfo() => "";
    void ReqSpringGameFBAct(int actType, bool isGetAwardBtn) { }
    bool HaveNativeGallery() => false;
    void RequestStoreReivew() { }
    /// <summary>
    /// The default is that of the type asked for: false for bool, 0 for int, null for a class.
    /// </summary>
    T? CallPlatformFunc<T>(string func, params string[] args) => default;
    void CallPlatformFunc(string func, params string[] args) { }
    bool IsYsdkChannel() => false;
    void OpenYsdkGift() { }
    bool IsOppoChannelWithForum() => false;
    void OpenOppoForum() { }
    bool SaveStringToClipboard(string str) => false;
    void WechatShare(string imgPath, int shareType) { }
    string GetSdkCfg(string cfgName) => "";
    int GetChannelId() => 0;
    string getIPAddress() => "";
    bool HaveHotNativeCode() => false;
    /// <summary>
    /// The text is "empty", not an empty string as with the other string defaults, so a check
    /// against "" does not detect it.
    /// </summary>
    string getZylUUID() => "empty";
}

public sealed class DZylLib : BaseClsTemplate<IZylLib, DZylLib.None>
{
    /// <summary>
    /// The message type under which DealCustomData sends; the receiver tells such messages apart by
    /// their CustomDataType field.
    /// </summary>
    const int CustomData = 1000;

    /// <summary>
    /// Has no members of its own. Default interface methods can be called only through the
    /// interface, which works because Imp has the type IZylLib.
    /// </summary>
    public sealed class None : IZylLib;

    /// <summary>A message that has no code of its own; it may carry one more field.</summary>
    public static void DealCustomData(string type, string key = "", string value = "")
    {
        // For type "a", key "b" and value "c" the map holds CustomDataType = a and b = c.
        var json = new DJsonData();
        json.AddDictData("CustomDataType", type);
        // Without a key the value is ignored. A key named CustomDataType would overwrite the type
        // written above.
        if (key != "")
            json.AddDictData(key, value);
        // Needs a registered IJson, as DJson otherwise serializes to empty text. A null result is
        // sent as empty text too.
        DealMessage(CustomData, DJson.Serialize(json) ?? "");
    }

    public static int GetBattaryLevel() => Imp.GetBattaryLevel();

    public static void RestartApp() => Imp.RestartApp();

    public static string GetDeviceID() => Imp.GetDeviceID();

    public static string GetMemoryInfo() => Imp.GetMemoryInfo();

    public static bool IsNotchinScreen() => Imp.IsNotchinScreen();

    public static void GetIphoneXSafeArea(out float x, out float y, out float w, out float h) =>
        Imp.GetIphoneXSafeArea(out x, out y, out w, out h);

    public static string GetPackageName() => Imp.GetPackageName();

    public static string GetArchName() => Imp.GetArchName();

    public static bool IsSDKVersion() => Imp.IsSDKVersion();

    public static string GetChannelName() => Imp.GetChannelName();

    public static string GetStatisticsName() => Imp.GetStatisticsName();

    public static int GetPackageID() => Imp.GetPackageID();

    public static bool Login() => Imp.Login();

    public static void GameToPlatformLogout() => Imp.GameToPlatformLogout();

    public static void DealMessage(int type, string mess) => Imp.DealMessage(type, mess);

    public static bool ExitGame() => Imp.ExitGame();

    public static void Pay(string itemID, string platformID, string itemName, string callbackUrl, int num, float money, string ext) =>
        Imp.Pay(itemID, platformID, itemName, callbackUrl, num, money, ext);

    public static void BindPhone(string mobile, string verifyCode, string worldId, string roleId, string notifyUrl, string uin) =>
        Imp.BindPhone(mobile, verifyCode, worldId, roleId, notifyUrl, uin);

    public static void SendCode(string mobile) => Imp.SendCode(mobile);

    public static bool SupportSwitchAccount() => Imp.SupportSwitchAccount();

    public static string GetSdkCountryInfo() => Imp.GetSdkCountryInfo();

    public static void ReqSpringGameFBAct(int actType, bool isGetAwardBtn) => Imp.ReqSpringGameFBAct(actType, isGetAwardBtn);

    public static bool HaveNativeGallery() => Imp.HaveNativeGallery();

    public static void RequestStoreReivew() => Imp.RequestStoreReivew();

    public static bool IsYsdkChannel() => Imp.IsYsdkChannel();

    public static void OpenYsdkGift() => Imp.OpenYsdkGift();

    public static bool IsOppoChannelWithForum() => Imp.IsOppoChannelWithForum();

    public static void OpenOppoForum() => Imp.OpenOppoForum();

    public static bool SaveStringToClipboard(string str) => Imp.SaveStringToClipboard(str);

    public static void WechatShare(string imgPath, int shareType) => Imp.WechatShare(imgPath, shareType);

    public static string GetSdkCfg(string cfgName) => Imp.GetSdkCfg(cfgName);

    public static int GetChannelId() => Imp.GetChannelId();

    public static string getIPAddress() => Imp.getIPAddress();

    public static bool HaveHotNativeCode() => Imp.HaveHotNativeCode();

    public static string getZylUUID() => Imp.getZylUUID();

    /// <summary>
    /// Called by name, so the text must match the library's function exactly. Without a library the
    /// answer is false.
    /// </summary>
    public static bool NeedShowUserPrivcy() => Imp.CallPlatformFunc<bool>("NeedShowUserPrivcy");

    /// <summary>
    /// No type argument is given, so this picks the overload without a result. The three texts
    /// arrive as one argument array, in which their order counts.
    /// </summary>
    public static void ShowUserPrivcyView(string type) => Imp.CallPlatformFunc("ShowUserPrivcyView", type, "false", "");
}
