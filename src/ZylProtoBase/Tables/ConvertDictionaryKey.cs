namespace ProtoBase;

/// <summary>The key of a row.</summary>
public delegate K ConvertDictionaryKey<K, T>(T row);
