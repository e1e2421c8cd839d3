using System.Collections;

namespace GameNative;

enum FetchFault
{
    None,
    Download,
    Damaged,
    NoRoom,
}

/// <summary>One file of the content server: asked for a few times, checked, and only then kept.</summary>
sealed class AssetFetch(string url, AssetMd5FileInfo file)
{
    /// <summary>Bytes a second below which a download counts as broken off.</summary>
    const float SlowestSpeed = 50000;

    WebRequest? m_request;

    public byte[] Body { get; private set; } = [];
    public FetchFault Fault { get; private set; }

    /// <summary>What the way here said.</summary>
    public string Error { get; private set; } = "";
    public long Received => (long)((m_request?.Progress ?? 0) * file.Size);

    public IEnumerator Run()
    {
        for (int left = GameCoreConfig.WebGLAssetBundleRetryCount; left >= 0; left--)
        {
            m_request = Web.Get($"{url}/{file.Path}", GameCoreConfig.WebGLAssetBundleLoadTimeout + file.Size / SlowestSpeed);
            yield return m_request;
            (Body, Error) = (m_request.Result ?? [], m_request.Error ?? "");
            Fault = m_request.Error == null ? FetchFault.None : FetchFault.Download;
            if (Fault == FetchFault.None)
                break;
        }
    }

    /// <summary>Neither checking nor writing holds up a frame.</summary>
    public IEnumerator Store(string folder)
    {
        yield return Run();
        if (Fault != FetchFault.None)
            yield break;
        var kept = Background.Run(() =>
            !file.Fits(Body) ? FetchFault.Damaged
            : Files.Write(folder + file.Path, Body) ? FetchFault.None
            : FetchFault.NoRoom
        );
        yield return kept;
        Fault = kept.Error == null ? kept.Result : FetchFault.NoRoom;
    }

    public void Cancel() => m_request?.Cancel();
}
