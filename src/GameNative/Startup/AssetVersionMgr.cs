using System.Collections;
using System.Text;
using static GameNative.StartupTextDefine;

namespace GameNative;

/// <summary>
/// Brings the content up to what the content server has: only what is new, and each file checked before it counts. What has
/// arrived stays when the way is interrupted, and nothing takes its place before all of it is there.
/// </summary>
public sealed class AssetVersionMgr(VfsSystem content)
{
    const string DownTempDir = "download/";
    /// <summary>Everything has arrived: names what has yet to be put in its place, the root list last.</summary>
    const string InstallList = "install.txt";
    /// <summary>Bytes a second below which a download counts as broken off.</summary>
    const float SlowestSpeed = 50000;

    readonly Dictionary<string, AssetMd5FileInfo> m_localAssetMd5Dict = [];
    readonly List<AssetMd5FileInfo> m_downAssetMd5Dict = [];
    WebRequest? m_request;
    byte[] m_body = [];
    long m_downloaded, m_kept;
    int m_arriving;

    static StartupTextConfigMgr Texts => StartupTextConfigMgr.Instance;

    /// <summary>Why the update ended early; null when it did not.</summary>
    public string? error { get; private set; }
    /// <summary>Bytes of the files that are new; 0 while nobody knows.</summary>
    public long TotalSize { get; private set; }
    public long DownloadedSize => m_downloaded + (long)((m_request?.Progress ?? 0) * m_arriving);
    /// <summary>Without what an earlier try has brought.</summary>
    public long ReceivedSize => DownloadedSize - m_kept;

    /// <summary>Of the content that the game would start with now.</summary>
    public static string ReadVersion(VfsSystem content) => Read(content, AssetMd5List.RootFile)?.Version ?? "";

    static AssetMd5List? Read(VfsSystem content, string list) => content.Read(list) is { } text ? AssetMd5List.Parse(list, text, out _) : null;

    /// <param name="repair">Also looks whether the files that are here are whole.</param>
    public IEnumerator Update(string url, bool repair)
    {
        foreach (var list in Read(content, AssetMd5List.RootFile)?.Files ?? [])
            foreach (var file in Read(content, list.Path)?.Files ?? []) m_localAssetMd5Dict[file.Path] = file;
        yield return DownloadLatestIndex(url, repair);
        if (error != null) yield break;
        TotalSize = m_downAssetMd5Dict.Sum(file => (long)file.Size);
        foreach (var file in m_downAssetMd5Dict)
        {
            if (IsDownloaded(file)) m_kept += file.Size;
            else yield return Download(url, file);
            if (error != null) yield break;
            m_downloaded += file.Size;
        }
        string[] names = [.. m_downAssetMd5Dict.Select(file => file.Path), AssetMd5List.RootFile];
        if (!Files.Write(InstallList, Encoding.UTF8.GetBytes(string.Join('\n', names)))) Fail(ID_STARTUP_UPDATE_WRITE_FAILED, InstallList);
    }

    IEnumerator DownloadLatestIndex(string url, bool repair)
    {
        yield return Fetch(url, AssetMd5List.RootFile, 0, fault => Fail(ID_STARTUP_UPDATE_READ_LOCAL_FAILED, 1, fault));
        if (error != null) yield break;
        byte[] rootText = m_body;
        if (Parse(AssetMd5List.RootFile, rootText) is not { } root) yield break;
        foreach (var index in root.Files)
        {
            if (!IsDownloaded(index)) yield return Download(url, index);
            if (error != null || Parse(index.Path, Files.Read(DownTempDir + index.Path) ?? []) is not { } list) yield break;
            m_downAssetMd5Dict.AddRange(list.Files.Where(file => IsNeedUpdate(file, repair)).Append(index));
        }
        if (m_downAssetMd5Dict.GroupBy(file => file.Path).FirstOrDefault(same => same.Count() > 1) is { } twice) Fail(ID_STARTUP_UPDATE_CRC_CHECK_FAILED, twice.Key);
        else if (!Files.Write(DownTempDir + AssetMd5List.RootFile, rootText)) Fail(ID_STARTUP_UPDATE_WRITE_FAILED, AssetMd5List.RootFile);
    }

    AssetMd5List? Parse(string name, byte[] text)
    {
        var list = AssetMd5List.Parse(name, text, out string fault);
        if (list != null && list.Files.All(file => AssetBundleUtil.IsFileName(file.Path) && file.Path != AssetMd5List.RootFile)) return list;
        BLogger.Warning("{0}", list == null ? fault : name + " names files that are none of ours");
        Fail(ID_STARTUP_UPDATE_READ_LOCAL_FAILED_NO_ERRORCODE, 2);
        return null;
    }

    bool IsNeedUpdate(AssetMd5FileInfo file, bool repair)
        => m_localAssetMd5Dict.GetValueOrDefault(file.Path) != file || !content.IsFileExist(file.Path) || repair && !file.Fits(content.Read(file.Path));

    /// <summary>An earlier try has brought it.</summary>
    static bool IsDownloaded(AssetMd5FileInfo file) => Files.Read(DownTempDir + file.Path) is { } bytes && file.Fits(bytes);

    IEnumerator Download(string url, AssetMd5FileInfo file)
    {
        yield return Fetch(url, file.Path, file.Size, fault => Fail(ID_STARTUP_UPDATE_ASSET_DOWNLOAD_FAILED, fault, file.Path));
        if (error != null) yield break;
        if (!file.Fits(m_body)) Fail(ID_STARTUP_UPDATE_CRC_CHECK_FAILED, file.Path);
        else if (!Files.Write(DownTempDir + file.Path, m_body)) Fail(ID_STARTUP_UPDATE_WRITE_FAILED, file.Path);
    }

    /// <summary>A few tries before anybody is asked.</summary>
    IEnumerator Fetch(string url, string name, int size, Action<string> failed)
    {
        m_arriving = size;
        for (int left = GameCoreConfig.WebGLAssetBundleRetryCount; ; left--)
        {
            m_request = Web.Get($"{url}/{name}", GameCoreConfig.WebGLAssetBundleLoadTimeout + size / SlowestSpeed);
            yield return m_request;
            var (body, fault) = (m_request.Result, m_request.Error);
            if (fault != null && left > 0) continue;
            m_request = null;
            if (fault != null) failed(fault);
            else m_body = body ?? [];
            yield break;
        }
    }

    void Fail(StartupTextDefine text, params object[] args)
    {
        error = Texts.GetText(text, args) is { Length: > 0 } told ? told : $"{(int)text} {string.Join(' ', args)}";
        BLogger.Warning("update: {0}", error);
    }

    /// <summary>
    /// Puts what has arrived in its place. It may be broken off anywhere and goes on at the next start: until the list is
    /// gone, nobody reads the files.
    /// </summary>
    public static bool Install()
    {
        if (Files.Read(InstallList) is not { } list) return true;
        var waiting = Files.List(DownTempDir).ToHashSet();
        foreach (string name in Encoding.UTF8.GetString(list).Split('\n'))
            if (waiting.Contains(name) && !Files.Move(DownTempDir + name, AssetBundlePrepare.DestAbDir + name)) return false;
        foreach (string rest in Files.List(DownTempDir)) Files.Delete(DownTempDir + rest);
        return Files.Delete(InstallList);
    }

    /// <summary>Nothing of what was downloaded is of use any more.</summary>
    public static void Forget()
    {
        Files.Delete(InstallList);
        foreach (string folder in new[] { DownTempDir, AssetBundlePrepare.DestAbDir })
            foreach (string file in Files.List(folder)) Files.Delete(folder + file);
    }
}
