namespace GameLogic;

public static partial class Ui
{
    abstract class Opener
    {
        public abstract void Open();
    }

    sealed class Opener<W> : Opener where W : UIWindow, new()
    {
        public override void Open() => Ui.Open<W>();
    }

    static readonly Dictionary<string, Opener?> s_openers = [];

    static Opener? Find(string window)
    {
        if (s_openers.TryGetValue(window, out var known)) return known;
        var type = typeof(UIWindow).Assembly.GetType("GameLogic." + window);
        return s_openers[window] = type?.IsSubclassOf(typeof(UIWindow)) == true ? (Opener?)Activator.CreateInstance(typeof(Opener<>).MakeGenericType(type)) : null;
    }

    /// <summary>Not every feature has its window yet: a button to one that is missing stays hidden.</summary>
    public static bool HasWindow(string window) => Find(window) != null;

    /// <summary>By the name of its class.</summary>
    public static void Open(string window) => (Find(window) ?? throw new ArgumentException($"no window '{window}'")).Open();
}
