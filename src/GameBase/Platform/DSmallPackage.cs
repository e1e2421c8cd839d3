namespace GameBase;

/// <summary>
/// Editions that start with a part of the content and fetch the rest
/// while the player plays. All others are whole from the start.
/// </summary>
public interface ISmallPackage
{
    void Init() { }
    bool IsSmallPackage() => false;
    bool IsDownloading() => false;
    bool IsDownloadComplete() => false;

    /// <summary>Bytes.</summary>
    long GetDownloadSize() => 0;
    long GetTotalSize() => 0;

    /// <summary>Bytes in a second.</summary>
    long GetDownloadSpeed() => 0;

    /// <summary>Why nothing comes, in the player's words; empty while all is well.</summary>
    string GetDownloadError() => "";
    void StartDownload() { }
    void StopDownload() { }
    void SetDownloadStateChgCB(Action callback) { }
}

public sealed class DSmallPackage : BaseClsTemplate<ISmallPackage, DSmallPackage.None>
{
    public sealed class None : ISmallPackage;

    public static void Init() => Imp.Init();

    public static bool IsSmallPackage() => Imp.IsSmallPackage();

    public static bool IsDownloading() => Imp.IsDownloading();

    public static bool IsDownloadComplete() => Imp.IsDownloadComplete();

    public static long GetDownloadSize() => Imp.GetDownloadSize();

    public static long GetTotalSize() => Imp.GetTotalSize();

    public static long GetDownloadSpeed() => Imp.GetDownloadSpeed();

    public static string GetDownloadError() => Imp.GetDownloadError();

    public static void StartDownload() => Imp.StartDownload();

    public static void StopDownload() => Imp.StopDownload();

    public static void SetDownloadStateChgCB(Action callback) => Imp.SetDownloadStateChgCB(callback);
}
