using System.Collections;
using static GameNative.StartupTextDefine;

namespace GameNative;

enum FetchFault
{
    None,
    Download,
    Damaged,
    NotWritten,
}

/// <summary>One file of the content server: asked for a few times, checked, and only then kept.</summary>
sealed class AssetFetch(string url, AssetMd5FileInfo file)
{
    /// <summary>The world keeps its players on the same disk, and must still be able to.</summary>
    const long Spare = 32 << 20;

    WebRequest? m_request;

    static StartupTextConfigMgr Texts => StartupTextConfigMgr.Instance;

    public byte[] Body { get; private set; } = [];
    public FetchFault Fault { get; private set; }

    /// <summary>In the player's words.</summary>
    public string Error { get; private set; } = "";
    public long Received => (long)((m_request?.Progress ?? 0) * file.Size);

    /// <summary>null: there is room for so many bytes.</summary>
    public static string? NoRoom(long bytes) =>
        bytes + Spare - Files.FreeSpace is > 0 and var missing ? Texts.Tell(ID_STARTUP_NO_ROOM, (missing >> 20) + 1) : null;

    /// <summary>Why there is no answer. What the system says of it is for the log.</summary>
    public static string Why(WebRequest request)
    {
        BLogger.Warning("the content server: {0}", request.Error);
        if (request.TimedOut)
            return Texts.Tell(ID_STARTUP_NO_ANSWER);
        if (request.Status == 404)
            return Texts.Tell(ID_STARTUP_NOT_SERVED);
        if (request.Status >= 400)
            return Texts.Tell(ID_STARTUP_SERVER_REFUSES, request.Status);
        return Texts.Tell(ID_STARTUP_CONNECTION_LOST);
    }

    public IEnumerator Run()
    {
        for (int left = GameCoreConfig.WebGLAssetBundleRetryCount; left >= 0; left--)
        {
            var request = m_request = Web.Get($"{url}/{file.Path}", GameCoreConfig.WebGLAssetBundleLoadTimeout);
            yield return request;
            (Body, Fault) = (request.Result ?? [], request.Error == null ? FetchFault.None : FetchFault.Download);
            if (Fault == FetchFault.None)
                break;
            Error = Why(request);
            if (request.TimedOut)
                break; // the player has waited long enough to be told
        }
    }

    /// <summary>Neither checking nor writing holds up a frame.</summary>
    public IEnumerator Store(string folder)
    {
        yield return Run();
        if (Fault != FetchFault.None)
            yield break;
        var kept = Background.Run(() =>
        {
            if (!file.Fits(Body))
                return FetchFault.Damaged;
            if (Files.Write(folder + file.Path, Body))
                return FetchFault.None;
            return FetchFault.NotWritten;
        });
        yield return kept;
        Fault = kept.Error == null ? kept.Result : FetchFault.NotWritten;
        if (Fault != FetchFault.None)
            Error = Texts.Tell(
                Fault == FetchFault.Damaged ? ID_STARTUP_UPDATE_CRC_CHECK_FAILED : ID_STARTUP_UPDATE_WRITE_FAILED,
                file.Path
            );
    }

    public void Cancel() => m_request?.Cancel();
}
