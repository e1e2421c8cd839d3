using System.Diagnostics.CodeAnalysis;

namespace BattleCore;

/// <summary>One row a key.</summary>
public sealed class ResDictionary<K, T> : ResDataBase<T> where K : notnull where T : class, BProtoBaseStruct, new()
{
    private ConvertDictionaryKey<K, T> m_convKey = null!;
    private Dictionary<K, T> m_data = [];

    public Dictionary<K, T> Data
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

    public bool TryGetValue(K key, [NotNullWhen(true)] out T? itemData) => Data.TryGetValue(key, out itemData);

    public T? Find(K key) => Data.GetValueOrDefault(key);

    /// <summary>The next look reads the file again.</summary>
    public void Clear()
    {
        m_data = [];
        Unload();
    }

    protected override List<T>? LoadFromFile(string fileName)
    {
        m_data = [];
        return ResBinUtil.ReadResBinDict(m_data, fileName, m_convKey);
    }
}
