namespace GameLogic;

/// <summary>Words for play scripts: any window by its name.</summary>
public static class WindowWords
{
    public static void Register()
    {
        Dev.Word("open", name => Find(name).Open());
        Dev.Word("close", name => UISys.Mgr.CloseWindow(name));
    }

    static Opener Find(string name)
    {
        var type = typeof(UIWindow).Assembly.GetType("GameLogic." + name) ?? throw new ArgumentException($"no window '{name}'");
        return (Opener)Activator.CreateInstance(typeof(Opener<>).MakeGenericType(type))!;
    }

    abstract class Opener
    {
        public abstract void Open();
    }

    sealed class Opener<W> : Opener where W : UIWindow, new()
    {
        public override void Open() => Ui.Open<W>();
    }
}
