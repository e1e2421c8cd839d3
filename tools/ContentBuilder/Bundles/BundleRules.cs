using System.Globalization;
using ContentBuilder.Core;
using ProtoBase;

namespace ContentBuilder.Bundles;

/// <summary>Says which bundle a file goes to.</summary>
sealed class BundleRules
{
    /// <param name="Words">Of the file's name; 0: everything below shares one bundle.</param>
    public sealed record Rule(string Begin, int Words, bool Keep, bool Secret, bool Later);

    readonly List<Rule> m_rules = [];

    public BundleRules(string file, IEnumerable<string> lines)
    {
        int row = 0;
        foreach (string line in lines)
        {
            row++;
            string[] words = line.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            if (words.Length == 0 || words[0][0] == '#')
                continue;
            if (
                words.Length < 2
                || !int.TryParse(words[1], NumberStyles.None, CultureInfo.InvariantCulture, out int count)
                || words.Skip(2).Except(["keep", "secret", "later"]).Any()
            )
                throw new ContentException(file, row, $"'{line.Trim()}' is no rule: how the path begins, a number, keep, secret, later");
            m_rules.Add(new(words[0], count, words.Contains("keep"), words.Contains("secret"), words.Contains("later")));
        }
        m_rules.Sort((a, b) => b.Begin.Length - a.Begin.Length);
    }

    /// <param name="path">Below the resource folder, without its extension: files of one path always share a bundle.</param>
    public (string Bundle, Rule Rule) Of(string path)
    {
        var rule = m_rules.Find(rule => path.StartsWith(rule.Begin, StringComparison.Ordinal))
            ?? new(path.Split('/')[0], 0, false, false, false);
        if (rule.Words == 0)
            return (AssetBundleUtil.GetPathHash(rule.Begin + "/").TrimEnd('_'), rule);
        int name = path.LastIndexOf('/') + 1;
        return (AssetBundleUtil.GetPathHash(path[..name] + string.Join('-', path[name..].Split('-').Take(rule.Words))), rule);
    }
}
