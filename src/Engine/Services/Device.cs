namespace Engine;

public static class Device
{
    public static string Id => "";
    public static string Model => "";
    public static string System => "";
    public static int Network => 2;
    public static string Clipboard { get; set; } = "";
    public static bool Open(string url) => false;
}

public static class WebPage
{
    public static void Show(string url, Node place) { }
    public static void Close() { }
}
