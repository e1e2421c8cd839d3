namespace GameLogic;

/// <summary>A config table without a key: its rows in file order, or sorted.</summary>
public sealed class ResList<T>(Comparison<T>? comparer = null, string fileName = "") : TableBase<T>(ClientTables.Instance, fileName)
    where T : class, ProtoBaseStruct, new()
{
    Comparison<T>? m_comparer = comparer;

    public void Init(Comparison<T>? comparer = null) => m_comparer = comparer;

    public List<T> Data => RawList;

    protected override List<T>? LoadFromFile()
    {
        var rows = Source.Read<T>(FileName);
        return rows == null || m_comparer == null ? rows : [.. rows.Order(Comparer<T>.Create(m_comparer))];
    }
}
