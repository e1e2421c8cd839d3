namespace ProtoBase;

/// <summary>Keys of several columns in one value.</summary>
public static class TableKey
{
    public static ulong Make64(uint key1, uint key2) => (ulong)key1 << 32 | key2;

    public static string MakeText(params uint[] keys) => string.Join("_", keys);
}
