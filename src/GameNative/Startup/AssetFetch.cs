using System.Collections;

namespace GameNative;

/// <summary>One file of the content server, asked for a few times.</summary>
sealed class AssetFetch(string url, string name, int size)
{
    /// <summary>Bytes a second below which a download counts as broken off.</summary>
    const float SlowestSpeed = 50000;

    WebRequest? m_request;

    public byte[] Body { get; private set; } = [];
    /// <summary>null: it is there.</summary>
    public string? Error { get; private set; }
    public long Received => (long)((m_request?.Progress ?? 0) * size);

    public IEnumerator Run()
    {
        for (int left = GameCoreConfig.WebGLAssetBundleRetryCount; left >= 0; left--)
        {
            m_request = Web.Get($"{url}/{name}", GameCoreConfig.WebGLAssetBundleLoadTimeout + size / SlowestSpeed);
            yield return m_request;
            (Body, Error) = (m_request.Result ?? [], m_request.Error);
            if (Error == null) break;
        }
    }

    public void Cancel() => m_request?.Cancel();
}
