using System.Globalization;

namespace GameLogic;

/// <summary>The addresses of one edition's services.</summary>
public sealed class PlatformInfo
{
    public string? DirChannelName,
        AuthPath,
        NoticePath,
        PayPath,
        CreateOrderPath,
        StopReasonPath,
        DirPath,
        FeedBackPath,
        WebPayAppID,
        PreloadGoods;
    public string? DownloadMusicPath,
        UploadImageUrlPath,
        DownloadImageUrlPath,
        CheckCommentPath,
        UserPrivacyPath;
    public string? WXUploadImageUrlPath,
        WXDownloadImageUrlPath,
        WXUploadGameClubDataPath;
}

/// <summary>Reads the platform configuration and answers for the edition that runs.</summary>
public sealed class PlatformConfigMgr : Singleton<PlatformConfigMgr>
{
    const string Path = "Config/PlatformInfo";

    readonly Dictionary<string, PlatformInfo> m_allPlatform = [];
    string? m_encKey = "";
    PlatformInfo? m_currPlatInfo;

    public PlatformConfigMgr() => LoadPlatformInfo();

    public string? AuthUrl => m_currPlatInfo?.AuthPath;
    public string? DirUrlPath => m_currPlatInfo?.DirPath;
    public string? DirChannelName => m_currPlatInfo?.DirChannelName;

    /// <summary>What services call this program: by the platform's own word, else by the edition.</summary>
    public string PackageName => DZylLib.GetSdkCfg("PkgName") is { Length: > 0 } own ? own : DirChannelName ?? "";
    public string? NoticeUrl => m_currPlatInfo?.NoticePath;
    public string? CreateOrderUrl => m_currPlatInfo?.CreateOrderPath;
    public string? PayUrl => m_currPlatInfo?.PayPath;

    /// <summary>What the page for payments in the browser knows this game by.</summary>
    public string? WebPayAppID => m_currPlatInfo?.WebPayAppID;

    /// <summary>The store of this edition wants to know the goods early.</summary>
    public bool PreloadsGoods => m_currPlatInfo?.PreloadGoods == "1";
    public string? FeedBackUrl => m_currPlatInfo?.FeedBackPath;
    public string? StopReasonPath => m_currPlatInfo?.StopReasonPath;
    public string? CheckCommentPath => m_currPlatInfo?.CheckCommentPath;
    public string? UserPrivacyPath => m_currPlatInfo?.UserPrivacyPath;
    public string? UploadImageUrlPath => m_currPlatInfo?.UploadImageUrlPath;
    public string WXUploadImageUrlPath => MiniGameLib.IsMiniGame() ? m_currPlatInfo?.WXUploadImageUrlPath ?? "" : "";
    public string WXUploadGameClubDataPath => MiniGameLib.IsMiniGame() ? m_currPlatInfo?.WXUploadGameClubDataPath ?? "" : "";

    /// <summary>With this key the connection enciphers its frames.</summary>
    public string? EncryptKey => m_encKey;

    public void LoadPlatformInfo()
    {
        if (DResources.LoadResourceAsset<string>(Path) is not { } text)
        {
            DLogger.Fatal("load platform failed, read Config/PlatformInfo.bytes asset failed!!");
            return;
        }
        if (DJson.Deserialize(text) is not { } json)
            return;
        m_encKey = json.GetStringDataByKey("EncKey");
        if (json.GetJsonDataByKey("Platform") is not { } all)
            return;
        for (int i = 0; i < all.ArrayCount; i++)
        {
            if (all.GetJsonDataByIndex(i) is { } entry)
                m_allPlatform[entry.GetStringDataByKey("Name") ?? ""] = Read(entry);
        }
        string name = BaseConfigInfo.PlatformName;
        if (!string.IsNullOrEmpty(name) && !m_allPlatform.TryGetValue(name, out m_currPlatInfo))
            DLogger.Fatal("read platform failed, find platform name[{0}] failed", name);
    }

    static PlatformInfo Read(DJsonData entry)
    {
        var info = new PlatformInfo();
        foreach (var field in typeof(PlatformInfo).GetFields())
            field.SetValue(info, entry.GetStringDataByKey(field.Name)?.Replace("{server}", GameRuntime.ServerUrl));
        return info;
    }

    public string GetDownloadImagePath() => ImageFolder(m_currPlatInfo?.DownloadImageUrlPath, m_currPlatInfo?.UploadImageUrlPath);

    public string GetWXDownloadImagePath() => ImageFolder(m_currPlatInfo?.WXDownloadImageUrlPath, m_currPlatInfo?.WXUploadImageUrlPath);

    static string ImageFolder(string? download, string? upload)
    {
        string address = string.IsNullOrEmpty(download) ? upload ?? "" : download;
        int end = address.LastIndexOf('/');
        return end < 0 ? "" : address[..end] + "/image";
    }

    /// <summary>
    /// The address of an uploaded picture. The name comes from other
    /// players: anything but a plain file name has no address.
    /// </summary>
    public string ConvertImagePath(string md5FileName)
    {
        string folder = MiniGameLib.IsMiniGame() && !DPlatform.IsInstantGame() ? GetWXDownloadImagePath() : GetDownloadImagePath();
        bool plain =
            md5FileName.Length >= 6
            && !md5FileName.Contains("..")
            && md5FileName.All(c => char.IsAsciiLetterOrDigit(c) || c is '.' or '_' or '-');
        if (folder == "" || !plain || !Hex(md5FileName[..3], out int a) || !Hex(md5FileName[3..6], out int b))
            return "";
        return $"{folder}/{a / 4}/{b / 4}/{md5FileName}";
    }

    static bool Hex(string text, out int value) =>
        int.TryParse(text, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out value);
}
