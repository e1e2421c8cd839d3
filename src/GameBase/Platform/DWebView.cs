/*
 * Passes web view calls on to the registered IWebView. None takes the interface's empty default
 * bodies, so without a registration each call returns without effect and callers need no check.
 */
namespace GameBase;

public interface IWebView
{
    /// <summary>A view with these margins to the screen's edges, in pixels.</summary>
    void OpenWebView(int x, int y, int width, int height, string url) { }
    void OpenWebView(string url) { }
    void CloseWebView() { }
    void HideWebView() { }
    void ShowWebView() { }
    void UpdateWebViewCanVisible(bool canVisible) { }
    void OpenH5GameWebView(string url, Action<string> callback) { }
}

public sealed class DWebView : BaseClsTemplate<IWebView, DWebView.None>
{
    public sealed class None : IWebView;

    public static void OpenWebView(int x, int y, int width, int height, string url) => Imp.OpenWebView(x, y, width, height, url);

    public static void OpenWebView(string url) => Imp.OpenWebView(url);

    public static void CloseWebView() => Imp.CloseWebView();

    public static void HideWebView() => Imp.HideWebView();

    public static void ShowWebView() => Imp.ShowWebView();

    public static void UpdateWebViewCanVisible(bool canVisible) => Imp.UpdateWebViewCanVisible(canVisible);

    /// <summary>
    /// The callback is only handed on. With None it is dropped and never called, so no caller may
    /// depend on it to continue.
    /// </summary>
    public static void OpenH5GameWebView(string url, Action<string> callback) => Imp.OpenH5GameWebView(url, callback);
}
