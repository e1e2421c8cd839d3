using System.Diagnostics.CodeAnalysis;

namespace ProtoBase;

/// <summary>One row a pair of keys.</summary>
public abstract class TableDictionary2<K1, K2, T>(
    TableSource source,
    ConvertDictionaryKey<K1, T>? key1,
    ConvertDictionaryKey<K2, T>? key2,
    string fileName
) : TableBase<T>(source, fileName)
    where K1 : notnull
    where K2 : notnull
    where T : class, BProtoBaseStruct, new()
{
    readonly Dictionary<K1, Dictionary<K2, T>> m_data = [];
    ConvertDictionaryKey<K1, T>? m_convKey1 = key1;
    ConvertDictionaryKey<K2, T>? m_convKey2 = key2;

    public void Init(ConvertDictionaryKey<K1, T> convKey1, ConvertDictionaryKey<K2, T> convKey2) => Init("", convKey1, convKey2);

    public void Init(string fileName, ConvertDictionaryKey<K1, T> convKey1, ConvertDictionaryKey<K2, T> convKey2) =>
        (FileName, m_convKey1, m_convKey2) = (fileName, convKey1, convKey2);

    public Dictionary<K1, Dictionary<K2, T>> Data
    {
        get
        {
            CheckLoad();
            return m_data;
        }
    }

    /// <summary>Null without such a row.</summary>
    public T? this[K1 key1, K2 key2] => TryGetValue(key1, key2, out var row) ? row : null;

    public bool TryGetValue(K1 key1, K2 key2, [MaybeNullWhen(false)] out T itemData)
    {
        itemData = null;
        return Data.TryGetValue(key1, out var inner) && inner.TryGetValue(key2, out itemData);
    }

    public override void Clear()
    {
        base.Clear();
        m_data.Clear();
    }

    protected override List<T>? LoadFromFile() => Source.ReadDict(m_data, FileName, m_convKey1!, m_convKey2!);
}
