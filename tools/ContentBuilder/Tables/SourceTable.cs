using System.Text;
using System.Text.Json;
using ContentBuilder.Core;

namespace ContentBuilder.Tables;

/// <summary>A row as its author wrote it.</summary>
/// <param name="File">Where it stands.</param>
/// <param name="Cells">By path; texts in two languages under "Name.zh" and "Name.en".</param>
sealed record SourceRow(string File, int Line, Dictionary<string, string> Cells)
{
    public string this[string path] => Cells.GetValueOrDefault(path, "");

    public string Text(string path, bool english) => Cells.TryGetValue(path, out var both) ? both : this[path + (english ? ".en" : ".zh")];
}

/// <summary>
/// Rows of one table from one file of content/tables; other files may add more.
/// A column names a field, or a whole structure or list, whose numbers then
/// stand in one cell with blanks between; a column that begins with # is a remark.
/// </summary>
sealed class SourceTable
{
    public string File { get; }
    public string Name { get; }
    public List<SourceRow> Rows { get; } = [];
    public bool HasTexts => Rows.Exists(r => r.Cells.Keys.Any(k => k.EndsWith(".en", StringComparison.Ordinal)));

    SourceTable(string file, string name, int line, Func<string, Leaf[]> leavesOf, Action<SourceTable, Leaf[]> read)
    {
        (File, Name) = (file, name);
        var leaves = leavesOf(Name);
        if (leaves.Length == 0)
            throw new ContentException(file, line, $"there is no table {Name}");
        read(this, leaves);
        foreach (var row in Rows)
            CheckLanguages(row);
    }

    /// <summary>All tables of one file.</summary>
    public static IEnumerable<SourceTable> Read(string file, string text, Func<string, Leaf[]> leavesOf) =>
        file.EndsWith(".json", StringComparison.Ordinal)
            ? [new(file, Path.GetFileName(file).Split('.')[0], 1, leavesOf, (table, leaves) => table.ReadJson(text, leaves))]
            : Csv.Tables(file, text)
                .Select(t => new SourceTable(file, t.Table, t.Lines.FirstOrDefault()?.Number ?? 1, leavesOf, (table, leaves) =>
                    table.ReadCsv(t.Lines, leaves)
                ));

    void ReadCsv(List<Csv.Line> lines, Leaf[] leaves)
    {
        if (lines.Count == 0)
            return;
        var columns = lines[0].Cells.Select(c => c.StartsWith('#') ? null : Targets(c, leaves, lines[0].Number)).ToArray();
        var whole = leaves.Where(l => l.Field.IsWhole).Select(l => l.Path).ToHashSet(StringComparer.Ordinal);
        bool IsWhole(int column, int place) =>
            column < columns.Length && columns[column] is { } targets && place < targets.Length && whole.Contains(targets[place]);
        foreach (var line in lines.Skip(1).SelectMany(line => Series.Expand(File, line, IsWhole)))
        {
            var row = new SourceRow(File, line.Number, new(StringComparer.Ordinal));
            for (int i = 0; i < line.Cells.Length; i++)
                if (columns[i] is { } targets && line.Cells[i].Length > 0)
                    Fill(row, targets, line.Cells[i], lines[0].Cells[i]);
            Rows.Add(row);
        }
    }

    void ReadJson(string text, Leaf[] leaves)
    {
        byte[] bytes = Encoding.UTF8.GetBytes(text);
        var reader = new Utf8JsonReader(
            bytes,
            new JsonReaderOptions { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true }
        );
        var path = new List<string>();
        var places = new Stack<int>(); // next index of each open list, -1 in an object
        try
        {
            while (reader.Read())
            {
                int line = 1 + bytes.AsSpan(0, (int)reader.TokenStartIndex).Count((byte)'\n');
                if (reader.TokenType == JsonTokenType.PropertyName)
                {
                    path[^1] = reader.GetString()!;
                    continue;
                }
                if (reader.TokenType is JsonTokenType.EndArray or JsonTokenType.EndObject)
                {
                    places.Pop();
                    path.RemoveAt(path.Count - 1);
                    continue;
                }
                if (places.Count > 0 && places.Peek() >= 0)
                {
                    path[^1] = places.Peek().ToString();
                    places.Push(places.Pop() + 1);
                }
                if (reader.TokenType is JsonTokenType.StartArray or JsonTokenType.StartObject)
                {
                    if (places.Count == 1)
                        Rows.Add(new SourceRow(File, line, new(StringComparer.Ordinal)));
                    places.Push(reader.TokenType == JsonTokenType.StartArray ? 0 : -1);
                    path.Add("");
                    continue;
                }
                string name = string.Join('.', path.Skip(1));
                string value = reader.TokenType == JsonTokenType.String ? reader.GetString()! : Encoding.UTF8.GetString(reader.ValueSpan);
                if (Rows.Count == 0)
                    throw new ContentException(File, line, "a table is a list of rows");
                Fill(Rows[^1], Targets(name, leaves, line), value, name);
            }
        }
        catch (JsonException e)
        {
            throw new ContentException(File, e);
        }
    }

    string[] Targets(string column, Leaf[] leaves, int line)
    {
        string plain =
            column.EndsWith(".zh", StringComparison.Ordinal) || column.EndsWith(".en", StringComparison.Ordinal) ? column[..^3] : column;
        var found = leaves.Where(l => l.Path == plain).ToArray();
        if (found.Length > 0 && plain != column && !found[0].Field.IsText)
            throw new ContentException(File, line, $"{plain} is no text");
        if (found.Length > 0)
            return [column];
        var inside = leaves
            .Where(l => l.Path.StartsWith(column + ".", StringComparison.Ordinal) && !l.Field.IsText)
            .Select(l => l.Path)
            .ToArray();
        return inside.Length > 0 ? inside : throw new ContentException(File, line, $"{Name} has no column '{column}'");
    }

    void Fill(SourceRow row, string[] targets, string value, string column)
    {
        string[] values = targets.Length == 1 ? [value] : value.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        if (values.Length > targets.Length)
            throw new ContentException(File, row.Line, $"{column} has room for {targets.Length} values, not {values.Length}");
        for (int i = 0; i < values.Length; i++)
            if (!row.Cells.TryAdd(targets[i], values[i]))
                throw new ContentException(File, row.Line, $"{targets[i]} is given twice");
    }

    void CheckLanguages(SourceRow row)
    {
        foreach (var (path, value) in row.Cells)
        {
            if (path.EndsWith(".zh", StringComparison.Ordinal) && row[path[..^3] + ".en"] == "")
                throw new ContentException(File, row.Line, $"{path[..^3]} has no English text");
            if (path.EndsWith(".en", StringComparison.Ordinal) && row[path[..^3] + ".zh"] == "")
                throw new ContentException(File, row.Line, $"{path[..^3]} has no Chinese text");
            if (!path.EndsWith(".zh", StringComparison.Ordinal) && value.Any(IsChinese))
                throw new ContentException(File, row.Line, $"{path} is read by players: it needs the columns {path}.zh and {path}.en");
        }
    }

    public static bool IsChinese(char c) => c is >= '\u3000' and <= '\u9fff' or >= '\uff00' and <= '\uffef';
}
