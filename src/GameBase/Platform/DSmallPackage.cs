namespace GameBase;

/// <summary>Editions that start with a part of the content and fetch the rest while the player plays. All others are whole from the start.</summary>
public interface ISmallPackage
{
    void Init() { }
    bool IsSmallPackage() => false;
    bool IsDownloadComplete() => false;
    void StartDownload() { }
    void StopDownload() { }
    void SetDownloadStateChgCB(Action callback) { }
}

public sealed class DSmallPackage : BaseClsTemplate<ISmallPackage, DSmallPackage.None>
{
    public sealed class None : ISmallPackage;

    public static void Init() => Imp.Init();
    public static bool IsSmallPackage() => Imp.IsSmallPackage();
    public static bool IsDownloadComplete() => Imp.IsDownloadComplete();
    public static void StartDownload() => Imp.StartDownload();
    public static void StopDownload() => Imp.StopDownload();
    public static void SetDownloadStateChgCB(Action callback) => Imp.SetDownloadStateChgCB(callback);
}
