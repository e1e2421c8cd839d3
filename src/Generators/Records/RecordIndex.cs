using WireFiles;

namespace Records;

/// <summary>What a record has to know of the others. Equal as long as none of that changes, so that editing a field writes one file anew.</summary>
sealed class RecordIndex : IEquatable<RecordIndex>
{
    readonly Dictionary<string, WireClass> m_byName = [];
    readonly Dictionary<int, string> m_byId = [];
    readonly HashSet<string> m_withUnion = [];
    readonly string m_shape;

    public RecordIndex(IEnumerable<WireClass> classes)
    {
        foreach (var c in classes)
        {
            m_byName[c.Name] = c;
            if (c.IsMessage)
                m_byId[c.Id] = c.Name;
        }
        Messages = [.. m_byName.Values.Where(c => c.IsMessage).OrderBy(c => c.Id)];
        foreach (var c in m_byName.Values)
            HoldsUnion(c.Name, 0);
        m_shape = string.Join(" ", m_byName.Values.Select(c => $"{c.Kind} {c.Id} {c.Name} {c.Member} {m_withUnion.Contains(c.Name)}"));
    }

    public List<WireClass> Messages { get; }

    public bool IsUnion(string type) => m_byName.TryGetValue(type, out var c) && c.Kind == WireKind.Union;

    /// <summary>Whether a union stands in this record, however deep.</summary>
    public bool HasUnion(string type) => m_withUnion.Contains(type);

    public string? ReplyOf(WireClass request) =>
        request.Reply ?? (m_byId.TryGetValue(request.Id + 1, out string next) && next.EndsWith("Res") ? next : null);

    bool HoldsUnion(string type, int depth)
    {
        if (m_withUnion.Contains(type))
            return true;
        if (depth > 20 || !m_byName.TryGetValue(type, out var c))
            return false;
        bool holds = c.Kind == WireKind.Union;
        foreach (var field in c.Fields)
            holds |= field.IsRecord && HoldsUnion(field.Type, depth + 1);
        if (holds)
            m_withUnion.Add(type);
        return holds;
    }

    public IEnumerable<(int, string)> Faults(List<WireClass> classes)
    {
        foreach (var c in classes)
        {
            if (m_byName[c.Name] != c)
                yield return (c.Line, $"two records named '{c.Name}'");
            if (c.IsMessage && m_byId[c.Id] != c.Name)
                yield return (c.Line, $"two messages with id {c.Id}");
            if (c.Reply != null && !m_byName.ContainsKey(c.Reply))
                yield return (c.Line, $"unknown reply '{c.Reply}'");
            foreach (var f in c.Fields)
            {
                if (f.IsRecord && !m_byName.ContainsKey(f.Type))
                    yield return (f.Line, $"unknown type '{f.Type}'");
                if (f.IsRecord && IsUnion(f.Type) != (f.Selector != null))
                    yield return (f.Line, "a union, and only a union, says by which field");
            }
        }
    }

    public bool Equals(RecordIndex? other) => other != null && m_shape == other.m_shape;

    public override bool Equals(object? other) => Equals(other as RecordIndex);

    public override int GetHashCode() => m_shape.GetHashCode();
}
