namespace Engine;

public static class Dev
{
    public static IReadOnlyList<LogEntry> Faults => [];
    public static void Boot(AppOptions options, Action boot) => throw new NotImplementedException();
    public static void Step(int frames = 1, float seconds = 0.016666668f) { }
    public static bool Until(Func<bool> test, float seconds = 10) => test();
    public static string? Click(string target) => null;
    public static string? Drag(string target, Vector2 by) => null;
    public static void Type(string text) { }
    public static void Press(Key key) { }
    public static int Play(string scriptFile) => 1;
    public static void Touch(int finger, Vector2? at) { }
    public static void Reload() { }
    public static void Word(string name, Action<string> run) { }
    public static string Dump(Node? root = null) => "";
    public static IReadOnlyList<DrawItem> Queue(Camera camera) => [];
}
