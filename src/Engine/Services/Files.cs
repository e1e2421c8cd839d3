namespace Engine;

public static class Files
{
    public static string Data { get; internal set; } = "";
    public static string Content { get; internal set; } = "";
    public static byte[]? Read(string file) => null;
    public static bool Write(string file, byte[] bytes) => false;
    public static IReadOnlyList<string> List(string folder) => [];
}
