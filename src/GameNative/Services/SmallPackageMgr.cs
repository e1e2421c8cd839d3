using System.Collections;
using System.Text.Json;

namespace GameNative;

/// <summary>
/// A game that came without a part of its content fetches that while somebody plays: one file after the other, what is
/// missed most first. It stops and goes on as the player likes.
/// </summary>
public sealed class SmallPackageMgr(VfsSystem content, IVfsDriver shipped, Func<string?> server) : ISmallPackage
{
    const int MaxRetryCount = 3;
    const float RetryDelay = 0.5f;

    readonly List<AssetMd5FileInfo> m_listWaiting = [];
    Action m_stateChanged = () => { };
    Routine? m_work;
    AssetFetch? m_fetch;
    long m_totalSize,
        m_completeSize,
        m_speed,
        m_sampleSize;
    double m_sampleAt;
    HashSet<string>? m_later;
    bool m_isSmall;
    string m_error = "";

    /// <summary>Files that a game may start without, in the order in which they shall come.</summary>
    public static IReadOnlyList<string> Later(VfsSystem content)
    {
        if (content.Read(AssetBundleUtil.PriorityFile) is not { } list)
            return [];
        try
        {
            return JsonSerializer.Deserialize<string[]>(list) ?? [];
        }
        catch (JsonException e)
        {
            Log.Error($"{AssetBundleUtil.PriorityFile} cannot be read: {e.Message}");
            return [];
        }
    }

    /// <summary>Looks what is missing; what is on its way stays so.</summary>
    public void Init()
    {
        if (m_work != null)
            return;
        var files = AssetVersionMgr.ReadFiles(content).ToDictionary(file => file.Path);
        var later = Later(content).Where(files.ContainsKey).Select(name => files[name]).ToList();
        m_isSmall = later.Exists(file => !shipped.IsFileExist(file.Path));
        m_listWaiting.Clear();
        m_listWaiting.AddRange(later.Where(file => !content.IsFileExist(file.Path)));
        m_totalSize = later.Sum(file => (long)file.Size);
        m_completeSize = m_totalSize - m_listWaiting.Sum(file => (long)file.Size);
    }

    /// <summary>Moves a missing file to the front of the queue. False for files that belong to the first package.</summary>
    public bool Miss(string name)
    {
        int at = m_listWaiting.FindIndex(file => file.Path == name);
        if (at < 0)
            return (m_later ??= [.. Later(content)]).Contains(name);
        var file = m_listWaiting[at];
        m_listWaiting.RemoveAt(at);
        m_listWaiting.Insert(0, file);
        return true;
    }

    public bool IsSmallPackage() => m_isSmall;

    public bool IsDownloading() => m_work != null;

    public bool IsDownloadComplete() => m_listWaiting.Count == 0;

    public long GetTotalSize() => m_totalSize;

    public long GetDownloadSize() => m_completeSize + (m_fetch?.Received ?? 0);

    public string GetDownloadError() => m_error == "" ? "" : char.ToUpperInvariant(m_error[0]) + m_error[1..];

    public void SetDownloadStateChgCB(Action callback) => m_stateChanged = callback;

    /// <summary>Of the last whole second.</summary>
    public long GetDownloadSpeed()
    {
        if (m_work == null)
            return 0;
        double passed = Time.Real - m_sampleAt;
        if (passed < 1)
            return m_speed;
        long size = GetDownloadSize();
        (m_speed, m_sampleSize, m_sampleAt) = ((long)((size - m_sampleSize) / passed), size, Time.Real);
        return m_speed = Math.Max(0, m_speed);
    }

    public void StartDownload()
    {
        if (m_work != null || IsDownloadComplete())
            return;
        string? url = server();
        m_error = (
            url == null
                ? StartupTextConfigMgr.Instance.Tell(StartupTextDefine.ID_STARTUP_NOT_SERVED)
                : AssetFetch.NoRoom(m_totalSize - m_completeSize)
        ) ?? "";
        if (url == null || m_error != "")
        {
            m_stateChanged();
            return;
        }
        (m_speed, m_sampleSize, m_sampleAt) = (0, m_completeSize, Time.Real);
        m_work = Routine.Start(null, Download(url));
        m_stateChanged();
    }

    public void StopDownload()
    {
        if (m_work == null)
            return;
        m_work.Stop();
        m_fetch?.Cancel();
        End();
    }

    void End()
    {
        (m_work, m_fetch) = (null, null);
        m_stateChanged();
    }

    IEnumerator Download(string url)
    {
        yield return null; // whoever starts it has to know of it first
        for (int failures = 0; m_listWaiting.Count > 0 && failures <= MaxRetryCount; )
        {
            var file = m_listWaiting[0];
            var fetch = m_fetch = new(url, file);
            yield return fetch.Store(AssetBundlePrepare.DestAbDir);
            m_fetch = null;
            m_listWaiting.Remove(file);
            if (fetch.Fault != FetchFault.None)
            {
                m_listWaiting.Add(file); // it holds up nobody else
                m_error = fetch.Error;
                BLogger.Warning("{0} did not arrive: {1} {2}", file.Path, fetch.Fault, fetch.Error);
                yield return Engine.Later.RealSeconds(RetryDelay * ++failures);
                continue;
            }
            (failures, m_error) = (0, "");
            m_completeSize += file.Size;
            AssetBundleLoader.Instance?.LookAgain();
        }
        End();
    }
}
