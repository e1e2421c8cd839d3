namespace GameLogic;

/// <summary>Words for play scripts: any window by its name.</summary>
public static class WindowWords
{
    public static void Register()
    {
        Dev.Word("open", Open);
        Dev.Word("logout", _ =>
        {
            if (GameLogicMain.IsStarted)
                DataCenterSys.Instance.AuthMgr.OnPlatformLogout();
        });
        Dev.Word("close", name => UISys.Mgr.CloseWindow(name));
        Dev.Word("tab", id => UISys.Mgr.GetAllWindowList().OfType<SceneWindow>().Last().ShowPage(int.Parse(id)));
    }

    static void Open(string name)
    {
        var window = typeof(UIWindow).Assembly.GetType($"{nameof(GameLogic)}.{name}") ?? throw new ArgumentException($"no window '{name}'");
        typeof(Ui).GetMethod(nameof(Ui.Open))!.MakeGenericMethod(window).Invoke(null, [null, false]);
    }
}
