namespace ContentBuilder.Core;

/// <summary>A file of rows under a header: commas between cells, quotes around a cell that holds a comma, a quote, a line break or outer blanks.</summary>
static class Csv
{
    public sealed record Line(int Number, string[] Cells);

    /// <summary>Header and rows; blank lines and lines that begin with # are left out.</summary>
    public static List<Line> Read(string file, string text)
    {
        var lines = new List<Line>();
        var cells = new List<string>();
        var cell = new System.Text.StringBuilder();
        int number = 1, start = 1, i = 0;
        bool quoted = false;
        while (i < text.Length)
        {
            if (cells.Count == 0 && cell.Length == 0 && text[i] == '#')
            {
                while (i < text.Length && text[i] != '\n') i++;
            }
            if (i < text.Length && text[i] == '"' && cell.Length == 0)
            {
                quoted = true;
                for (i++; ; i++)
                {
                    if (i >= text.Length) throw new ContentException(file, start, "a quoted cell never ends");
                    if (text[i] == '\n') number++;
                    if (text[i] != '"') cell.Append(text[i]);
                    else if (i + 1 < text.Length && text[i + 1] == '"') cell.Append(text[i++]);
                    else break;
                }
                i++;
                if (i < text.Length && text[i] is not (',' or '\n' or '\r')) throw new ContentException(file, number, "text after a quoted cell");
                continue;
            }
            char c = i < text.Length ? text[i++] : '\n';
            if (c == ',') Next();
            else if (c == '\n') End();
            else if (c != '\r') cell.Append(c);
        }
        if (cells.Count > 0 || cell.Length > 0) End();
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
