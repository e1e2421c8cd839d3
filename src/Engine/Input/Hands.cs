namespace Engine;

/// <summary>The fingers, keys and letters of a script or a test.</summary>
static class Hands
{
    public static readonly Dictionary<int, Vector2> Fingers = [];
    public static readonly HashSet<Key> Keys = [];
    static string typed = "";

    /// <summary>They do something in another window.</summary>
    public static bool Away { get; set; }

    public static void Type(string text) => typed += text;

    public static string TakeTyped(string before)
    {
        if (typed.Length == 0)
            return before;
        var all = before + typed;
        typed = "";
        return all;
    }

    public static void Reset()
    {
        Fingers.Clear();
        Keys.Clear();
        typed = "";
        Away = false;
    }
}
