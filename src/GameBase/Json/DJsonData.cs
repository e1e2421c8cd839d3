/*
 * Holds a JSON array as a list or a JSON object as an ordered map, and reads and writes its
 * entries by index or key. Input collections are wrapped level by level, so a nested array or
 * object is itself a DJsonData. The typed readers fetch the raw object and then cast it. They
 * count on whole numbers being stored as long and others as double, which the Add methods keep to.
 */
using System.Collections;

namespace GameBase;

/// <summary>
/// A JSON object or array. What is missing reads as null or 0; a value of another kind than asked for is an error,
/// but every number can be read as whole or not.
/// </summary>
public sealed class DJsonData
{
    List<object?>? m_listData;
    OrderedDictionary<string, object?>? m_dictData;

    public DJsonData() { }

    /// <summary>
    /// Data that is neither a map nor a list leaves both fields null, so both type checks answer
    /// false until something is added.
    /// </summary>
    public DJsonData(object? data)
    {
        if (data is IDictionary<string, object?> dict)
            SetDictData(dict);
        else if (data is IList list)
            SetListData(list);
    }

    public int ArrayCount => m_listData?.Count ?? 0;
    public bool IsArrayType => m_listData != null;
    public bool IsTableType => m_dictData != null;

    public static bool IsComplexData(object? data) => data is IDictionary<string, object?> or IList;

    /// <summary>
    /// Replaces the whole map. When a key occurs twice the last value wins but stays at the first
    /// one's position.
    /// </summary>
    public void SetDictData(IEnumerable<KeyValuePair<string, object?>> dataSet)
    {
        m_dictData = [];
        foreach (var (key, value) in dataSet)
            m_dictData[key] = Nested(value);
    }

    public void SetListData(IEnumerable dataSet) => m_listData = [.. dataSet.Cast<object?>().Select(Nested)];

    /// <summary>
    /// A value that already is a DJsonData passes through unwrapped, as it is neither a map nor a
    /// list itself.
    /// </summary>
    static object? Nested(object? value) => IsComplexData(value) ? new DJsonData(value) : value;

    /// <summary>The list when there is one, else the map.</summary>
    public object? GetJsonDataObject() => (object?)m_listData ?? m_dictData;

    public string[]? GetDictKeyList() => m_dictData is { Count: > 0 } ? [.. m_dictData.Keys] : null;

    public bool ContainsKey(string key) => m_dictData?.ContainsKey(key) == true;

    // ---- reading

    public T? GetDataByKey<T>(string key) =>
        m_dictData != null && m_dictData.TryGetValue(key, out object? value) && value != null ? (T)value : default;

    /// <summary>
    /// An index out of range or a null entry gives the default. Unboxing needs the exact type, so
    /// asking for int where a long is stored throws; GetIntDataByIndex therefore goes through long.
    /// </summary>
    public T? GetDataByIndex<T>(int index) => index >= 0 && index < ArrayCount && m_listData![index] is { } value ? (T)value : default;

    public DJsonData? GetJsonDataByKey(string key) => GetDataByKey<DJsonData>(key);

    public string? GetStringDataByKey(string key) => GetDataByKey<string>(key);

    public long GetInt64DataByKey(string key) => Whole(GetDataByKey<object>(key));

    /// <summary>
    /// Keeps the low 32 bits instead of throwing: 4294967297 reads as 1.
    /// </summary>
    public int GetIntDataByKey(string key) => unchecked((int)GetInt64DataByKey(key));

    public float GetFloatDataByKey(string key) => Fraction(GetDataByKey<object>(key));

    public DJsonData? GetJsonDataByIndex(int index) => GetDataByIndex<DJsonData>(index);

    public string? GetStringDataByIndex(int index) => GetDataByIndex<string>(index);

    public long GetInt64DataByIndex(int index) => Whole(GetDataByIndex<object>(index));

    public int GetIntDataByIndex(int index) => unchecked((int)GetInt64DataByIndex(index));

    public float GetFloatDataByIndex(int index) => Fraction(GetDataByIndex<object>(index));

    /// <summary>
    /// A double loses its fraction, so 3.9 gives 3 and -3.9 gives -3. Null gives 0, and a string
    /// fails the cast.
    /// </summary>
    static long Whole(object? value) => value is double number ? (long)number : (long)(value ?? 0L);

    /// <summary>
    /// The double must be unboxed as double before it is narrowed; a direct cast of the object to
    /// float would throw.
    /// </summary>
    static float Fraction(object? value) => value is long number ? number : (float)(double)(value ?? 0d);

    /// <summary>False when the key is missing or holds something else.</summary>
    public bool TryGetInt(string key, out int value)
    {
        // Only a stored long is accepted. A double such as 3.0 gives false here, though
        // GetIntDataByKey would read it as 3.
        value = 0;
        if (m_dictData == null || !m_dictData.TryGetValue(key, out object? found) || found is not long number)
            return false;
        value = unchecked((int)number);
        return true;
    }

    // ---- writing

    public void AddDictData(string key, DJsonData? value) => Add(key, value);

    public void AddDictData(string key, string? value) => Add(key, value);

    public void AddDictData(string key, long value) => Add(key, value);

    /// <summary>
    /// Widened to double because Fraction can unbox only long or double.
    /// </summary>
    public void AddDictData(string key, float value) => Add(key, (double)value);

    /// <summary>
    /// The map is created on the first write, and an existing key is overwritten. A DJsonData is
    /// stored by reference, so later changes to it show up here.
    /// </summary>
    void Add(string key, object? value) => (m_dictData ??= [])[key] = value;

    public void AddArrayData(DJsonData? value) => Add(value);

    public void AddArrayData(string? value) => Add(value);

    public void AddArrayData(long value) => Add(value);

    public void AddArrayData(float value) => Add((double)value);

    void Add(object? value) => (m_listData ??= []).Add(value);
}
