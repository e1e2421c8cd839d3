namespace Engine;

public record FilePart(string Field, string FileName, byte[] Bytes);

public sealed class WebRequest : Request<byte[]>
{
    public int Status { get; internal set; }
    public bool NetworkError { get; internal set; }
    public bool TimedOut { get; internal set; }
    public string Text => Result is null ? "" : System.Text.Encoding.UTF8.GetString(Result);
}

public static class Web
{
    public static WebRequest Get(string url, float seconds = 10) => new();
    public static WebRequest Post(string url, IReadOnlyDictionary<string, string> form, FilePart? file = null, float seconds = 10) => new();
}
