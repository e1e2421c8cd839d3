namespace BattleCore;

/// <summary>A list of rows a key, in file order.</summary>
public sealed class ResDictionaryList<K, T> : ResDataBase<T> where K : notnull where T : class, BProtoBaseStruct, new()
{
    private ConvertDictionaryKey<K, T> m_convKey = null!;
    private Dictionary<K, List<T>> m_data = [];

    public Dictionary<K, List<T>> Data
    {
        get
        {
            CheckLoad();
            return m_data;
        }
    }

    public void Init(ConvertDictionaryKey<K, T> convKey) => Init("", convKey);

    public void Init(string fileName, ConvertDictionaryKey<K, T> convKey)
    {
        m_fileName = fileName;
        m_convKey = convKey;
    }

    public List<T>? Find(K key) => Data.GetValueOrDefault(key);

    protected override List<T>? LoadFromFile(string fileName)
    {
        m_data = [];
        return ResBinUtil.ReadResBinDict(m_data, fileName, m_convKey);
    }
}
