/*
 * Two separate facades, one for video ads and one for sharing, each with its own registration.
 * Results come back through the callback object given to Init, so the implementation must be
 * registered before Init is called; otherwise None drops the callback.
 */
namespace GameBase;

public interface ADCallbackInterface
{
    void OnError(int errCode, string error);
    void OnSuccess(string param);
    void OnClickAd();
    void OnCloseAd();
}

public interface IZylAdLib
{
    void Init(ADCallbackInterface callback) { }
    void ShowVideoAd(string param) { }
    /// <summary>
    /// True is the default, so an implementation without ads has to override this.
    /// </summary>
    bool HaveAdLib() => true;
    void LoadAdReadyEvent(string param) { }
}

public sealed class DZylAdLib : BaseClsTemplate<IZylAdLib, DZylAdLib.None>
{
    public sealed class None : IZylAdLib;

    public static void Init(ADCallbackInterface callback) => Imp.Init(callback);

    public static void ShowVideoAd(string param) => Imp.ShowVideoAd(param);

    public static bool HaveAdLib() => Imp.HaveAdLib();

    public static void LoadAdReadyEvent(string param)
    {
        // An implementation that answers false does not get the event from here. ShowVideoAd has
        // no such check.
        if (HaveAdLib())
            Imp.LoadAdReadyEvent(param);
    }
}

public interface ShareCallbackInterface
{
    void OnError(int errCode, string error);
    void OnSuccess();
}

public interface IZylShareLib
{
    void Init(ShareCallbackInterface callback) { }
    void ShowShare(string param) { }
    bool HaveShareLib() => true;
}

public sealed class DZylShareLib : BaseClsTemplate<IZylShareLib, DZylShareLib.None>
{
    public sealed class None : IZylShareLib;

    public static void Init(ShareCallbackInterface callback) => Imp.Init(callback);

    public static void ShowShare(string param) => Imp.ShowShare(param);

    public static bool HaveShareLib() => Imp.HaveShareLib();
}
