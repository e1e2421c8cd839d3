/*
 * Turns the start-up JSON text into static settings that other classes read, such as DPlatform for
 * its version query and RSAHelper for its keys. Init parses the text and hands it to Read, which
 * assigns the settings one after another. It needs a registered IJson, since without one DJson
 * answers null and Init reports a parse error.
 */
namespace GameBase;

public enum LocalAreaType
{
    CN = 0,
    TW = 1,
    US = 2,
    INDO = 3,
    TH = 4,
}

/// <summary>The start-up configuration: edition, version, build switches.</summary>
public static class BaseConfigInfo
{
    public static string PlatformName = "";
    public static string AppVer = "";

    /// <summary>Version of the installed content; empty when it came with the program.</summary>
    public static string AbVersion = "";
    public static int CltStage;
    public static string VerCheckUrl = "";
    public static bool showFps;
    public static bool IsAssetLua;
    public static LocalAreaType LocalAreaType;
    public static bool IsReportOff,
        IsH5,
        IsEncrpHttpRequest;
    public static string BuglyAppID = "";
    public static bool BuglyDebug,
        BuglyDisable;
    public static string PPTTBattleBgImgUrl = "";

    /// <summary>
    /// AppVer "1.2" with AbVersion "34" gives "1.2.34"; with an empty AbVersion it gives "1.2".
    /// </summary>
    public static string Version => AbVersion == "" ? AppVer : $"{AppVer}.{AbVersion}";

    public static bool Init(string? platformName, string jsonText, out string errorInfo)
    {
        errorInfo = "";
        if (DJson.Deserialize(jsonText) is not { } json)
        {
            errorInfo = "parse config json error";
            return false;
        }
        // A value of the wrong kind raises InvalidCastException, and an unknown area name
        // ArgumentException. Settings assigned before the failure keep their new values.
        try
        {
            Read(platformName, json);
            return true;
        }
        catch (Exception e) when (e is InvalidCastException or ArgumentException or OverflowException)
        {
            errorInfo = e.Message;
            return false;
        }
    }

    static void Read(string? platformName, DJsonData json)
    {
        string Text(string key) => json.GetStringDataByKey(key) ?? "";
        bool IsOne(string key) => json.GetIntDataByKey(key) == 1;

        // The caller's platform name wins over the "channel" entry, which is used only when that
        // name is null or empty.
        PlatformName = string.IsNullOrEmpty(platformName) ? Text("channel") : platformName;
        AppVer = Text("version");
        CltStage = json.GetIntDataByKey("stage");
        VerCheckUrl = Text("verurl");
        // The key has the opposite sense: a missing hide_fps reads as 0 and so shows the frame
        // rate.
        showFps = json.GetIntDataByKey("hide_fps") == 0;
        string area = Text("local_area_name");
        // Parsing is case-sensitive, so "TW" works and "tw" throws. Empty text would throw too,
        // hence the separate default.
        LocalAreaType = area == "" ? LocalAreaType.CN : Enum.Parse<LocalAreaType>(area);
        IsReportOff = IsOne("isReportOff");
        IsH5 = IsOne("isH5");
        IsEncrpHttpRequest = IsOne("IsEncrpHttpRequest");
        (RSAHelper.PublicKey, RSAHelper.PrivateKey) = (Text("http_public_key"), Text("http_private_key"));
        BuglyAppID = Text("bugly_appid");
        BuglyDebug = IsOne("bugly_debug");
        BuglyDisable = IsOne("disable_bugly");
        PPTTBattleBgImgUrl = Text("PPTTBattleBgImgUrl");
    }
}
