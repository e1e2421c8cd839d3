using System.Buffers.Binary;

namespace ZylFixLib;

/// <summary>The sine table of <see cref="FP"/>, loaded once before the first battle.</summary>
public static class Fix64LutData
{
    private const int HeadSize = 8;

    public static long[] SinLut = [];
    public static long[] TanLut = [];

    /// <summary>A battle without the table would run with wrong angles, so none is made before this is true.</summary>
    public static bool IsLoaded => SinLut.Length == FP.LUT_SIZE;

    /// <summary>Replaces the tables, or throws and leaves the earlier ones in place.</summary>
    public static void LoadLut(byte[]? bytes)
    {
        if (bytes == null || bytes.Length == 0)
            return;
        LoadLutData(bytes, ref SinLut, ref TanLut);
    }

    public static void LoadLutData(ReadOnlySpan<byte> bytes, ref long[] sinLut, ref long[] tanLut)
    {
        if (bytes.Length < HeadSize)
            throw new InvalidDataException("sine table: no head");
        int sinCount = BinaryPrimitives.ReadInt32BigEndian(bytes);
        int tanCount = BinaryPrimitives.ReadInt32BigEndian(bytes[4..]);
        if (sinCount != FP.LUT_SIZE || tanCount < 0)
            throw new InvalidDataException($"sine table: {sinCount} and {tanCount} entries");
        if (bytes.Length != HeadSize + 8L * ((long)sinCount + tanCount))
            throw new InvalidDataException($"sine table: {bytes.Length} bytes for {sinCount} and {tanCount} entries");

        long[] sin = ReadEntries(bytes.Slice(HeadSize, 8 * sinCount));
        long[] tan = ReadEntries(bytes[(HeadSize + 8 * sinCount)..]);
        sinLut = sin;
        tanLut = tan;
    }

    private static long[] ReadEntries(ReadOnlySpan<byte> bytes)
    {
        long[] entries = new long[bytes.Length / 8];
        for (int i = 0; i < entries.Length; i++)
            entries[i] = BinaryPrimitives.ReadInt64BigEndian(bytes[(8 * i)..]);
        return entries;
    }
}
