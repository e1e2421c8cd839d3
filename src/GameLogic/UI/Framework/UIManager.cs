namespace GameLogic;

/// <summary>Opens, orders and closes windows.</summary>
public sealed class UIManager
{
    readonly List<UIWindow> m_windows = [];

    public void ShowTipMsg(string text) => Log.Info(text);
    public void ShowTipMsg(TextDefine id, params object[] args) => ShowTipMsg(TextConfigMgr.Instance.GetText(id, args));
    public void ShowTipMsg(ProtoResult result) => ShowTipMsg((TextDefine)result.Ret);
    public void ShowLogUI(string text) => Log.Info(text);

    public void ShowWindowAsync<T>(Action<T>? onCreated = null) where T : UIWindow, new()
    {
        var window = GetWindow<T>();
        if (window == null) m_windows.Add(window = new T());
        onCreated?.Invoke(window);
    }

    public T? GetWindow<T>() where T : UIWindow => m_windows.OfType<T>().FirstOrDefault();
    public UIWindow? GetCurTopWindow() => m_windows.LastOrDefault();
    public void CloseWindow(UIWindow window) => m_windows.Remove(window);
    public void CloseAllWindow(bool isLogout) => m_windows.Clear();
}
