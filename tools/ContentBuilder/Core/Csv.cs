using System.Text.RegularExpressions;

namespace ContentBuilder.Core;

/// <summary>A file of rows under a header: commas between cells, quotes around a cell that holds a comma, a quote, a line break or outer blanks.</summary>
static partial class Csv
{
    public sealed record Line(int Number, string[] Cells);

    /// <summary>A file may hold several tables, each after its name in brackets: all that one feature needs. Without such a line the file is named like its table.</summary>
    public static IEnumerable<(string Table, List<Line> Lines)> Tables(string file, string text)
    {
        var heads = TableHead().Matches(text);
        if (heads.Count == 0)
            yield return (Path.GetFileName(file).Split('.')[0], Read(file, text));
        for (int i = 0; i < heads.Count; i++)
        {
            int from = heads[i].Index + heads[i].Length,
                to = i + 1 < heads.Count ? heads[i + 1].Index : text.Length;
            yield return (heads[i].Groups[1].Value, Read(file, text[from..to], text.AsSpan(0, from).Count('\n') + 1));
        }
    }

    [GeneratedRegex(@"^\[(\w+)\]", RegexOptions.Multiline)]
    private static partial Regex TableHead();

    /// <summary>Header and rows; blank lines and lines that begin with # are left out.</summary>
    public static List<Line> Read(string file, string text, int firstLine = 1)
    {
        var lines = new List<Line>();
        var cells = new List<string>();
        var cell = new System.Text.StringBuilder();
        int number = firstLine,
            start = firstLine,
            i = 0;
        bool quoted = false;
        while (i < text.Length)
        {
            if (cells.Count == 0 && cell.Length == 0 && text[i] == '#')
            {
                while (i < text.Length && text[i] != '\n')
                    i++;
            }
            if (i < text.Length && text[i] == '"' && cell.Length == 0)
            {
                quoted = true;
                for (i++; ; i++)
                {
                    if (i >= text.Length)
                        throw new ContentException(file, start, "a quoted cell never ends");
                    if (text[i] == '\n')
                        number++;
                    if (text[i] != '"')
                        cell.Append(text[i]);
                    else if (i + 1 < text.Length && text[i + 1] == '"')
                        cell.Append(text[i++]);
                    else
                        break;
                }
                i++;
                if (i < text.Length && text[i] is not (',' or '\n' or '\r'))
                    throw new ContentException(file, number, "text after a quoted cell");
                continue;
            }
            char c = i < text.Length ? text[i++] : '\n';
            if (c == ',')
                Next();
            else if (c == '\n')
                End();
            else if (c != '\r')
                cell.Append(c);
        }
        if (cells.Count > 0 || cell.Length > 0)
            End();
        return lines;

        void Next()
        {
            cells.Add(quoted ? cell.ToString() : cell.ToString().Trim());
            quoted = false;
            cell.Clear();
        }

        void End()
        {
            Next();
            if (cells.Exists(c => c.Length > 0))
            {
                if (lines.Count > 0 && cells.Count > lines[0].Cells.Length)
                    throw new ContentException(file, start, $"{cells.Count} cells under {lines[0].Cells.Length} columns");
                lines.Add(new Line(start, [.. cells]));
            }
            cells.Clear();
            start = ++number;
        }
    }
}
