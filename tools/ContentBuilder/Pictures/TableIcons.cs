using System.Text.RegularExpressions;
using ContentBuilder.Core;

namespace ContentBuilder.Pictures;

/// <summary>Sprite names that the game's tables ask for.</summary>
static partial class TableIcons
{
    public static IEnumerable<(string Name, string File, int Line)> Find(Sources sources, string folder)
    {
        foreach (string file in sources.Find(folder, "*.csv"))
        foreach (var (_, lines) in Csv.Tables(file, sources.Text(file)).Where(t => t.Lines.Count > 0))
        {
            string[] heads = lines[0].Cells;
            int[] columns = [.. Enumerable.Range(0, heads.Length).Where(i => IconColumn().IsMatch(heads[i]))];
            foreach (var line in lines.Skip(1))
            foreach (int c in columns)
                if (c < line.Cells.Length && SpriteName().IsMatch(line.Cells[c]))
                    yield return (line.Cells[c], file, line.Number);
        }
    }

    [GeneratedRegex("^[^#]*(Icon|Sprite|Img|PictureName)")]
    private static partial Regex IconColumn();

    [GeneratedRegex(@"^[A-Za-z][\w-]+$")]
    private static partial Regex SpriteName();
}
