namespace ProtoBase;

/// <summary>Any number of rows a key, in file order.</summary>
public abstract class TableDictionaryList<K, T>(TableSource source, ConvertDictionaryKey<K, T>? key, string fileName)
    : TableBase<T>(source, fileName)
    where K : notnull
    where T : class, BProtoBaseStruct, new()
{
    static readonly List<T> s_none = [];

    readonly Dictionary<K, List<T>> m_data = [];
    ConvertDictionaryKey<K, T>? m_convKey = key;

    public void Init(ConvertDictionaryKey<K, T> convKey) => Init("", convKey);

    public void Init(string fileName, ConvertDictionaryKey<K, T> convKey) => (FileName, m_convKey) = (fileName, convKey);

    public Dictionary<K, List<T>> Data
    {
        get
        {
            CheckLoad();
            return m_data;
        }
    }

    /// <summary>Empty without such rows. Rows belong to the table: nobody changes the list.</summary>
    public List<T> this[K key] => Data.GetValueOrDefault(key) ?? s_none;

    public override void Clear()
    {
        base.Clear();
        m_data.Clear();
    }

    protected override List<T>? LoadFromFile() => Source.ReadDict(m_data, FileName, m_convKey!);
}
