namespace GameLogic;

/// <summary>All state of one kind that belongs to the logged-in role. Logout drops it; the next use starts afresh.</summary>
public static class PerRole<S>
    where S : class, new()
{
    static S? s_now;

    public static S Now
    {
        get
        {
            if (s_now != null)
                return s_now;
            PerRole.AtLogout(static () => s_now = null);
            return s_now = new S();
        }
    }
}

public static class PerRole
{
    static readonly List<Action> s_drops = [];

    internal static void AtLogout(Action drop) => s_drops.Add(drop);

    public static void Drop()
    {
        foreach (var drop in s_drops)
            drop();
        s_drops.Clear();
    }
}
