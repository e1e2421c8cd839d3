using System.Diagnostics.CodeAnalysis;

namespace BattleCore;

/// <summary>One row a pair of keys.</summary>
public sealed class ResDictionary2<K1, K2, T> : ResDataBase<T>
    where K1 : notnull where K2 : notnull where T : class, BProtoBaseStruct, new()
{
    private ConvertDictionaryKey<K1, T> m_convKey1 = null!;
    private ConvertDictionaryKey<K2, T> m_convKey2 = null!;
    private Dictionary<K1, Dictionary<K2, T>> m_data = [];

    public Dictionary<K1, Dictionary<K2, T>> Data
    {
        get
        {
            CheckLoad();
            return m_data;
        }
    }

    public void Init(ConvertDictionaryKey<K1, T> convKey1, ConvertDictionaryKey<K2, T> convKey2) => Init("", convKey1, convKey2);

    public void Init(string fileName, ConvertDictionaryKey<K1, T> convKey1, ConvertDictionaryKey<K2, T> convKey2)
    {
        m_fileName = fileName;
        m_convKey1 = convKey1;
        m_convKey2 = convKey2;
    }

    public bool TryGetValue(K1 key1, K2 key2, [NotNullWhen(true)] out T? itemData)
    {
        itemData = null;
        return Data.TryGetValue(key1, out Dictionary<K2, T>? inner) && inner.TryGetValue(key2, out itemData);
    }

    protected override List<T>? LoadFromFile(string fileName)
    {
        m_data = [];
        return ResBinUtil.ReadResBinDict(m_data, fileName, m_convKey1, m_convKey2);
    }
}
