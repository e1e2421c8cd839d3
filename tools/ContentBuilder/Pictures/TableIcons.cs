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
            foreach (var (_, lines) in Csv.Tables(file, sources.Text(file)).Where(t => t.Lines.Count > 0))
            {
                string[] heads = lines[0].Cells;
                int[] columns = [.. Enumerable.Range(0, heads.Length).Where(i => IconColumn().IsMatch(heads[i]))];
                foreach (var line in lines.Skip(1)) names.UnionWith(columns.Where(c => c < line.Cells.Length).Select(c => line.Cells[c]).Where(c => SpriteName().IsMatch(c)));
            }
        }
        return names;
    }

    [GeneratedRegex("Icon|Sprite|Img|PictureName")]
    private static partial Regex IconColumn();

    [GeneratedRegex("^[A-Za-z]+_?[A-Za-z0-9_]+$")]
    private static partial Regex SpriteName();
}
