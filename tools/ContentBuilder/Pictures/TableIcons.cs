using System.Text.RegularExpressions;
using ContentBuilder.Core;

namespace ContentBuilder.Pictures;

/// <summary>Sprite names that the game's tables ask for.</summary>
static partial class TableIcons
{
    public static IEnumerable<string> Find(Sources sources, string folder)
    {
        var names = new SortedSet<string>(StringComparer.Ordinal);
        foreach (string file in sources.Find(folder, "*.csv"))
        {
            string[] lines = sources.Lines(file);
            if (lines.Length == 0) continue;
            string[] heads = lines[0].Split(',');
            var columns = Enumerable.Range(0, heads.Length).Where(i => IconColumn().IsMatch(heads[i])).ToList();
            if (columns.Count == 0) continue;
            foreach (string line in lines.Skip(1))
            {
                string[] cells = line.Split(',');
                names.UnionWith(columns.Where(c => c < cells.Length).Select(c => cells[c].Trim()).Where(c => SpriteName().IsMatch(c)));
            }
        }
        return names;
    }

    [GeneratedRegex("Icon|Sprite|Img|PictureName")]
    private static partial Regex IconColumn();

    [GeneratedRegex("^[A-Za-z]+_?[A-Za-z0-9_]+$")]
    private static partial Regex SpriteName();
}
