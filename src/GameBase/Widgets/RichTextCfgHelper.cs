using System.Text.RegularExpressions;

namespace GameBase;

/// <summary>What stands between brackets in a rich text: a picture by its name, a face, whose pictures take turns, or a link.</summary>
public static partial class RichTextCfgHelper
{
    const string IconPrefix = "[icon_";

    static readonly Dictionary<string, SortedList<int, string>> s_faces = [];

    /// <summary>Puts the picture of a name on an image.</summary>
    public static Action<Image, string>? SpriteTool { get; set; }

    /// <summary>Makes what a link does; without it links are left out.</summary>
    public static Func<IZylLinkParam>? LinkParamCreator { get; set; }

    public static string IconName(string sprite) => $"{IconPrefix}{sprite}]";

    /// <param name="frameNo">From 1.</param>
    public static void AddExpressData(string format, string iconName, int frameNo)
    {
        if (!s_faces.TryGetValue(format, out var frames))
            s_faces.Add(format, frames = []);
        frames[frameNo] = iconName;
    }

    /// <summary>null: no picture.</summary>
    internal static IList<string>? PicturesOf(string token)
    {
        if (s_faces.TryGetValue(token, out var frames))
            return frames.Values;
        if (token.StartsWith(IconPrefix, StringComparison.Ordinal))
            return [token[IconPrefix.Length..^1]];
        return null;
    }

    internal static bool IsLink(string token) => Link().IsMatch(token);

    internal static IZylLinkParam? LinkOf(string token, object? parmValue)
    {
        var link = LinkParamCreator?.Invoke();
        link?.InitParam(token, parmValue);
        return link;
    }

    /// <summary>Kind, words and four numbers.</summary>
    [GeneratedRegex(@"^\[\d+\|.+\|\d+\|\d+\|\d+\|\d+\]$")]
    private static partial Regex Link();
}
