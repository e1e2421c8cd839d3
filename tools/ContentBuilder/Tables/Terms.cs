using System.Text.RegularExpressions;
using ContentBuilder.Core;

namespace ContentBuilder.Tables;

/// <summary>The list of terms: one word for one thing, in both languages.</summary>
static partial class Terms
{
    public const string File = "docs/terms.md";

    public static IEnumerable<ContentException> Check(string list, IReadOnlyList<GameText> texts)
    {
        foreach (var row in Row().Matches(list).Where(row => row.Groups[2].Value.Any(char.IsAsciiLetter)))
        {
            string thing = row.Groups[1].Value,
                unused = row.Groups[3].Value;
            string[] words = row.Groups[2].Value.Split(", ");
            var banned = unused == "" ? null : new Regex(char.IsAscii(unused[0]) ? $@"\b{unused}\b" : unused, RegexOptions.IgnoreCase);
            foreach (var text in texts)
                if (text.Chinese == thing && !words.Any(word => Is(text.English.Trim(), word)))
                    yield return new(text.File, text.Line, $"{thing} is called {words[0]}, see {File}");
                else if (banned?.IsMatch(text.Chinese) == true || banned?.IsMatch(text.English) == true)
                    yield return new(text.File, text.Line, $"say {thing}, {words[0]} in place of {unused}, see {File}");
        }
    }

    static bool Is(string text, string word) =>
        text.Equals(word, StringComparison.OrdinalIgnoreCase) || text.Equals(word + "s", StringComparison.OrdinalIgnoreCase);

    [GeneratedRegex(@"^\| (\p{IsCJKUnifiedIdeographs}+) \| (.+?) \| ?(.*?) ?\|\r?$", RegexOptions.Multiline)]
    private static partial Regex Row();
}
