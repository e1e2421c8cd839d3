namespace Engine;

public static class App
{
    public static int FrameRate { get; set; } = 60;
    public static IReadOnlyList<string> Args { get; internal set; } = [];

    public static int Run(AppOptions options, Action boot) => throw new NotImplementedException();
    public static void Quit(int code = 0) { }
    public static void Restart() { }
    public static void Post(Action work) { }
}
