using System.Security.Cryptography;
using System.Text;

namespace GameLogic;

/// <summary>Pictures that players have uploaded: fetched one after the other, kept on the disk, and the newest ones in memory.</summary>
public sealed class ImageLoaderMgr : Singleton<ImageLoaderMgr>
{
    const int MostInMemory = 50,
        MostBytes = 4 << 20,
        Widest = 2048;

    readonly OrderedDictionary<string, Sprite> m_dicFileCache = [];
    readonly Queue<(string Url, ImageLoaderCallbackShell Waiting)> m_queWating = [];
    WebRequest? m_download;

    /// <param name="fullPath">False: a stored address, of which only the name of the file counts.</param>
    public ImageLoaderCallbackShell AddImagePath(string url, Action<Sprite> callback, bool fullPath)
    {
        string address = fullPath ? url : PlatformConfigMgr.Instance.ConvertImagePath(GetFileNameByPath(url));
        if (string.IsNullOrEmpty(address))
            return new(null);
        var waiting = new ImageLoaderCallbackShell(callback);
        m_queWating.Enqueue((address, waiting));
        CheckWaitingQueue();
        return waiting;
    }

    /// <summary>Nothing without a slash.</summary>
    public static string GetFileNameByPath(string path)
    {
        path = path.Replace('\\', '/');
        int slash = path.LastIndexOf('/');
        return slash < 0 ? "" : path[(slash + 1)..];
    }

    /// <summary>What is known is handed out at once; a download goes on with the queue when it ends, well or not.</summary>
    void CheckWaitingQueue()
    {
        // who gets a picture may ask for the next one
        while (m_download == null && m_queWating.TryDequeue(out var next))
        {
            var (url, waiting) = next;
            if ((m_dicFileCache.GetValueOrDefault(url) ?? Keep(url, Files.Read(FileOf(url)))) is { } known)
                Guard.Call(() => waiting.OnCallback(known), url);
            else
                Download(url, waiting);
        }
    }

    void Download(string url, ImageLoaderCallbackShell waiting)
    {
        var download = m_download = Web.Get(url);
        download.Finished.Add(_ =>
        {
            if (download != m_download)
                return; // of a session that has ended
            m_download = null;
            if (download.Error == null && Keep(url, download.Result) is { } picture)
            {
                Files.Write(FileOf(url), download.Result!);
                Guard.Call(() => waiting.OnCallback(picture), url);
            }
            CheckWaitingQueue();
        });
    }

    /// <summary>By a digest long enough that no two players share a face.</summary>
    static string FileOf(string url) =>
        "ImageCache/" + Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(url)).AsSpan(0, 16));

    /// <summary>null if it is no picture, or one too large for a face.</summary>
    Sprite? Keep(string url, byte[]? bytes)
    {
        if (bytes is not { Length: <= MostBytes } || Sprite.Decode(bytes) is not { Size: { X: <= Widest, Y: <= Widest } } picture)
            return null;
        m_dicFileCache[url] = picture;
        if (m_dicFileCache.Count > MostInMemory)
            m_dicFileCache.RemoveAt(0);
        return picture;
    }

    /// <summary>Files stay.</summary>
    public void ClearData()
    {
        m_dicFileCache.Clear();
        m_queWating.Clear();
        m_download = null;
    }
}
