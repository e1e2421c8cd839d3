using System.Text.RegularExpressions;
using ContentBuilder.Core;

namespace ContentBuilder.Pictures;

/// <summary>Pictures that the windows' own files ask for. "@name" is one unless looks.ui explains it.</summary>
static partial class WindowPictures
{
    public static IEnumerable<(string Name, string File, int Line)> Find(Sources sources, string folder)
    {
        string[] files = [.. sources.Find(folder, "*.ui")];
        var looks = files.SelectMany(sources.Lines).Select(line => Look().Match(line).Groups[1].Value).Append("none").ToHashSet();
        foreach (string file in files)
        foreach (var (number, line) in sources.Lines(file).Index())
        foreach (Match word in Word().Matches(Aside().Replace(line, "")))
            if (!looks.Contains(word.Groups[1].Value))
                yield return (word.Groups[1].Value, file, number + 1);
    }

    /// <summary>Comments and captions.</summary>
    [GeneratedRegex("""(^|\s)//.*$|"[^"]*"$""")]
    private static partial Regex Aside();

    [GeneratedRegex(@"^@([\w-]+)")]
    private static partial Regex Look();

    [GeneratedRegex(@" @([\w-]+)")]
    private static partial Regex Word();
}
