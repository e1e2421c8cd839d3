using System.Diagnostics.CodeAnalysis;

namespace ProtoBase;

/// <summary>One row a key.</summary>
public abstract class TableDictionary<K, T>(TableSource source, ConvertDictionaryKey<K, T>? key, string fileName)
    : TableBase<T>(source, fileName)
    where K : notnull
    where T : class, BProtoBaseStruct, new()
{
    readonly Dictionary<K, T> m_data = [];
    ConvertDictionaryKey<K, T>? m_convKey = key;

    public void Init(ConvertDictionaryKey<K, T> convKey) => Init("", convKey);

    public void Init(string fileName, ConvertDictionaryKey<K, T> convKey) => (FileName, m_convKey) = (fileName, convKey);

    public Dictionary<K, T> Data
    {
        get
        {
            CheckLoad();
            return m_data;
        }
    }

    /// <summary>Null without such a row.</summary>
    public T? this[K key] => Data.GetValueOrDefault(key);

    public bool TryGetValue(K key, [MaybeNullWhen(false)] out T itemData) => Data.TryGetValue(key, out itemData);

    public override void Clear()
    {
        base.Clear();
        m_data.Clear();
    }

    protected override List<T>? LoadFromFile() => Source.ReadDict(m_data, FileName, m_convKey!);
}
