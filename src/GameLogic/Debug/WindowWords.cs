namespace GameLogic;

/// <summary>Words for play scripts: any window by its name.</summary>
public static class WindowWords
{
    public static void Register()
    {
        Dev.Word("open", Ui.Open);
        Dev.Word("close", name => UISys.Mgr.CloseWindow(name));
    }
}
