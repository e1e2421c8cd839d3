namespace GameNative;

/// <summary>
/// A desktop has no publisher's library: accounts are names with a password, and stores, adverts and sharing are not here.
/// </summary>
public sealed class DesktopZylLib : IZylLib, IZylAdLib, IZylShareLib, IWebView
{
    public void RestartApp() => App.Restart();

    public string GetDeviceID() => Device.Id;

    public string getZylUUID() => Device.Id;

    public string GetChannelName() => BaseConfigInfo.PlatformName;

    public string GetStatisticsName() => BaseConfigInfo.PlatformName;

    /// <summary>The start button must not wait for a consent that this edition does not ask for.</summary>
    public string GetSdkCfg(string cfgName) => cfgName == "IsShowPrivacy" ? "0" : "";

    public bool SaveStringToClipboard(string str)
    {
        Device.Clipboard = str;
        return true;
    }

    public bool HaveAdLib() => false;

    public bool HaveShareLib() => false;

    public void OpenWebView(int x, int y, int width, int height, string url) => Device.Open(url);

    public void OpenWebView(string url) => Device.Open(url);

    /// <summary>The page lives in the browser, and the game goes on at once.</summary>
    public void OpenH5GameWebView(string url, Action<string> callback)
    {
        Device.Open(url);
        callback("");
    }
}
