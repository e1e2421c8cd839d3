namespace GameBase;

/// <summary>What stands between brackets in a rich text: a picture by its name, or a face, whose pictures take turns.</summary>
public static class RichTextCfgHelper
{
    const string IconPrefix = "[icon_";

    static readonly Dictionary<string, SortedList<int, string>> s_faces = [];

    /// <summary>Puts the picture of a name on an image.</summary>
    public static Action<Image, string>? SpriteTool { get; set; }

    public static string IconName(string sprite) => $"{IconPrefix}{sprite}]";

    /// <param name="frameNo">From 1.</param>
    public static void AddExpressData(string format, string iconName, int frameNo)
    {
        if (!s_faces.TryGetValue(format, out var frames)) s_faces.Add(format, frames = []);
        frames[frameNo] = iconName;
    }

    /// <summary>null: the brackets are nothing but brackets.</summary>
    internal static IList<string>? PicturesOf(string token)
        => s_faces.TryGetValue(token, out var frames) ? frames.Values : token.StartsWith(IconPrefix, StringComparison.Ordinal) ? [token[IconPrefix.Length..^1]] : null;
}
