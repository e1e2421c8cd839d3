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

    readonly Dictionary<string, AssetMd5FileInfo> m_localAssetMd5Dict = [];
    readonly List<AssetMd5FileInfo> m_downAssetMd5Dict = [];
    readonly HashSet<string> m_later = [.. SmallPackageMgr.Later(content).Where(name => !content.IsFileExist(name))];
    AssetFetch? m_fetch;
    long m_downloaded,
        m_kept;

    static StartupTextConfigMgr Texts => StartupTextConfigMgr.Instance;

    /// <summary>Why the update ended early; null when it did not.</summary>
    public string? error { get; private set; }

    /// <summary>Size of the download in bytes; 0 while unknown.</summary>
    public long TotalSize { get; private set; }
    public long DownloadedSize => m_downloaded + (m_fetch?.Received ?? 0);

    /// <summary>Without what an earlier try has brought.</summary>
    public long ReceivedSize => DownloadedSize - m_kept;

    /// <summary>Of the content that the game would start with now.</summary>
    public static string ReadVersion(VfsSystem content) => Read(content, AssetMd5List.RootFile)?.Version ?? "";

    static AssetMd5List? Read(VfsSystem content, string list) =>
        content.Read(list) is { } text ? AssetMd5List.Parse(list, text, out _) : null;

    /// <summary>All files that belong to the content, also those that are not here.</summary>
    public static IEnumerable<AssetMd5FileInfo> ReadFiles(VfsSystem content) =>
        (Read(content, AssetMd5List.RootFile)?.Files ?? []).SelectMany(list => Read(content, list.Path)?.Files ?? []);

    /// <param name="repair">Also looks whether the files that are here are whole.</param>
    public IEnumerator Update(string url, bool repair)
    {
        foreach (var file in ReadFiles(content))
            m_localAssetMd5Dict[file.Path] = file;
        yield return DownloadLatestIndex(url, repair);
        if (error != null)
            yield break;
        var lacking = Background.Run(() => m_downAssetMd5Dict.Where(file => !IsDownloaded(file)).ToList());
        yield return lacking;
        if (lacking.Result is not { } files)
        {
            Fail(ID_STARTUP_UPDATE_READ_LOCAL_FAILED, 4, lacking.Error ?? "");
            yield break;
        }
        long left = files.Sum(file => (long)file.Size);
        error = AssetFetch.NoRoom(left);
        TotalSize = m_downAssetMd5Dict.Sum(file => (long)file.Size);
        m_downloaded = m_kept = TotalSize - left;
        foreach (var file in files)
        {
            if (error != null)
                yield break;
            yield return Download(url, file);
            m_downloaded += file.Size;
        }
        if (error != null)
            yield break;
        string[] names = [.. m_downAssetMd5Dict.Select(file => file.Path), AssetMd5List.RootFile];
        if (!Files.Write(InstallList, Encoding.UTF8.GetBytes(string.Join('\n', names))))
            Fail(ID_STARTUP_UPDATE_WRITE_FAILED, InstallList);
    }

    IEnumerator DownloadLatestIndex(string url, bool repair)
    {
        var fetch = new AssetFetch(url, new(AssetMd5List.RootFile, "", 0, 0));
        yield return fetch.Run();
        if (fetch.Fault != FetchFault.None)
            Fail(ID_STARTUP_UPDATE_READ_LOCAL_FAILED, 1, fetch.Error);
        if (error != null || Parse(AssetMd5List.RootFile, fetch.Body) is not { } root)
            yield break;
        foreach (var index in root.Files)
        {
            if (!IsDownloaded(index))
                yield return Download(url, index);
            if (error != null || Parse(index.Path, Files.Read(DownTempDir + index.Path) ?? []) is not { } list)
                yield break;
            var needed = Background.Run(() => list.Files.Where(file => IsNeedUpdate(file, repair)).ToList());
            yield return needed;
            if (needed.Result is not { } files)
            {
                Fail(ID_STARTUP_UPDATE_READ_LOCAL_FAILED, 3, needed.Error ?? "");
                yield break;
            }
            m_downAssetMd5Dict.AddRange([.. files, index]);
        }
        if (m_downAssetMd5Dict.GroupBy(file => file.Path).FirstOrDefault(same => same.Count() > 1) is { } twice)
            Fail(ID_STARTUP_UPDATE_CRC_CHECK_FAILED, twice.Key);
        else if (!Files.Write(DownTempDir + AssetMd5List.RootFile, fetch.Body))
            Fail(ID_STARTUP_UPDATE_WRITE_FAILED, AssetMd5List.RootFile);
    }

    AssetMd5List? Parse(string name, byte[] text)
    {
        var list = AssetMd5List.Parse(name, text, out string fault);
        if (list != null && list.Files.All(file => AssetBundleUtil.IsFileName(file.Path) && file.Path != AssetMd5List.RootFile))
            return list;
        BLogger.Warning("{0}", list == null ? fault : name + " names files that are none of ours");
        Fail(ID_STARTUP_UPDATE_READ_LOCAL_FAILED_NO_ERRORCODE, 2);
        return null;
    }

    /// <summary>What may come later does not hold up the start.</summary>
    bool IsNeedUpdate(AssetMd5FileInfo file, bool repair) =>
        !m_later.Contains(file.Path)
        && (
            m_localAssetMd5Dict.GetValueOrDefault(file.Path) != file
            || !content.IsFileExist(file.Path)
            || repair && !file.Fits(content.Read(file.Path))
        );

    /// <summary>An earlier try has brought it.</summary>
    static bool IsDownloaded(AssetMd5FileInfo file) => Files.Read(DownTempDir + file.Path) is { } bytes && file.Fits(bytes);

    IEnumerator Download(string url, AssetMd5FileInfo file)
    {
        var fetch = m_fetch = new(url, file);
        yield return fetch.Store(DownTempDir);
        m_fetch = null;
        if (fetch.Fault == FetchFault.Download)
            Fail(ID_STARTUP_UPDATE_ASSET_DOWNLOAD_FAILED, fetch.Error, file.Path);
        else if (fetch.Fault != FetchFault.None)
            error = fetch.Error;
    }

    void Fail(StartupTextDefine text, params object[] args)
    {
        error = Texts.Tell(text, args);
        BLogger.Warning("update: {0}", error);
    }

    /// <summary>
    /// Puts what has arrived in its place. An interrupted installation
    /// is resumed at the next start, before any file is read.
    /// </summary>
    public static bool Install()
    {
        if (Files.Read(InstallList) is not { } list)
            return true;
        var waiting = Files.List(DownTempDir).ToHashSet();
        foreach (string name in Encoding.UTF8.GetString(list).Split('\n'))
            if (waiting.Contains(name) && !Files.Move(DownTempDir + name, AssetBundlePrepare.DestAbDir + name))
                return false;
        foreach (string rest in Files.List(DownTempDir))
            Files.Delete(DownTempDir + rest);
        return Files.Delete(InstallList);
    }

    /// <summary>Nothing of what was downloaded is of use any more.</summary>
    public static void Forget()
    {
        Files.Delete(InstallList);
        foreach (string folder in new[] { DownTempDir, AssetBundlePrepare.DestAbDir })
        foreach (string file in Files.List(folder))
            Files.Delete(folder + file);
    }
}
