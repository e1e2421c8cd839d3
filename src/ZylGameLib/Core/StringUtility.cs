using System.Text;

namespace ZylGameLib;

public static class StringUtility
{
    /// <summary>Bytes before the closing 0.</summary>
    public static int strlen(byte[]? str)
    {
        if (str == null)
            return 0;
        int end = Array.IndexOf(str, (byte)0);
        return end < 0 ? str.Length : end;
    }

    public static string? UTF8BytesToString(byte[]? str) => str == null ? null : Encoding.UTF8.GetString(str, 0, strlen(str));

    public static string RemoveUtf8Bom(string str) => str.Trim('\uFEFF');

    /// <summary>A list in a file of text ends at its first empty line.</summary>
    public static IEnumerable<string> ReadList(string text) =>
        RemoveUtf8Bom(text).ReplaceLineEndings("\n").Split('\n').TakeWhile(line => line != "");
}

public static class CommHelper
{
    /// <summary>A file below a resource folder by its resource path; other paths stay.</summary>
    public static string FormatResourcePath(string? strFileName)
    {
        const string folder = "Resources/";
        string path = (strFileName ?? "").Replace('\\', '/');
        int at = path.IndexOf(folder, StringComparison.Ordinal);
        if (at < 0)
            return path;
        path = path[(at + folder.Length)..];
        int dot = path.LastIndexOf('.');
        return dot < 0 ? path : path[..dot];
    }

    public static string NormalFilePath(string? path) => FormatResourcePath(path);
}
