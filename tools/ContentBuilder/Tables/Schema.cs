using ContentBuilder.Core;
using WireFiles;

namespace ContentBuilder.Tables;

/// <summary>A number or text of a row, with its way from the row: "AttrList.0.AttrID".</summary>
sealed record Leaf(string Path, WireField Field);

/// <summary>The tables of one side, client or battle core.</summary>
sealed class Schema
{
    readonly Dictionary<string, WireClass> m_classes = new(StringComparer.Ordinal);
    readonly Dictionary<string, Leaf[]> m_leaves = new(StringComparer.Ordinal);

    public IEnumerable<WireClass> Tables => m_classes.Values.Where(c => c.Kind == WireKind.Table);

    public Schema(Sources sources, string folder)
    {
        foreach (string file in sources.Find(folder, "*.wire"))
        foreach (var record in WireFile.Parse(sources.Text(file), (line, message) => throw new ContentException(file, line, message)))
            m_classes.Add(record.Name, record);
    }

    public WireClass? Table(string name) => m_classes.TryGetValue(name, out var found) && found.Kind == WireKind.Table ? found : null;

    /// <summary>All numbers and texts of a table's row in the order of the file.</summary>
    public Leaf[] Leaves(string table)
    {
        if (m_leaves.TryGetValue(table, out var known))
            return known;
        var leaves = new List<Leaf>();
        if (Table(table) is { } record)
            Add(record, "");
        return m_leaves[table] = [.. leaves];

        void Add(WireClass record, string before)
        {
            foreach (var field in record.Fields)
                for (int i = 0; i < Math.Max(1, field.Capacity); i++)
                {
                    string path = before + field.Name + (field.Capacity > 0 ? $".{i}" : "");
                    if (field.IsRecord)
                        Add(m_classes[field.Type], path + ".");
                    else
                        leaves.Add(new Leaf(path, field));
                }
        }
    }
}
