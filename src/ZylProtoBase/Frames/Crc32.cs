using System.Buffers.Binary;
using System.Runtime.InteropServices;

namespace ProtoBase;

/// <summary>The checksum of frames and downloaded files: CRC-32 as zip and PNG use it.</summary>
public sealed class Crc32
{
    const int FileBlock = 2 << 20;
    const int Ahead = 8;

    /// <summary>A table for each of the bytes that are taken at once.</summary>
    static readonly uint[] table = MakeTable();

    byte[]? m_fileCrcBuff;
    uint m_crc;

    public uint crc => m_crc;

    static uint[] MakeTable()
    {
        uint[] made = new uint[256 * Ahead];
        for (uint i = 0; i < 256; i++)
        {
            uint v = i;
            for (int bit = 0; bit < 8; bit++)
                v = (v & 1) != 0 ? v >> 1 ^ 0xEDB88320 : v >> 1;
            made[i] = v;
        }
        for (int i = 256; i < made.Length; i++)
            made[i] = made[made[i - 256] & 0xFF] ^ made[i - 256] >> 8;
        return made;
    }

    public void StartComputed() => m_crc = uint.MaxValue;

    public void AppendData(byte[] bytes, int offset, int size) => m_crc = size < 1 ? m_crc : Append(m_crc, bytes.AsSpan(offset, size));

    public void Finish() => m_crc = ~m_crc;

    public uint ComputeChecksum(byte[] bytes) => m_crc = Of(bytes);

    public uint ComputeChecksum(byte[] bytes, int offset, int size) => m_crc = Of(bytes.AsSpan(offset, size));

    public static uint Of(ReadOnlySpan<byte> bytes) => ~Append(uint.MaxValue, bytes);

    static uint Append(uint v, ReadOnlySpan<byte> bytes)
    {
        var t = table.AsSpan();
        // as words, not byte by byte through a reader: code compiled ahead would call into another library for each
        var words = MemoryMarshal.Cast<byte, uint>(bytes[..(bytes.Length / Ahead * Ahead)]);
        for (int i = 0; i + 1 < words.Length; i += 2)
        {
            uint low = v ^ Little(words[i]),
                high = Little(words[i + 1]);
            v =
                t[1792 + (int)(low & 0xFF)]
                ^ t[1536 + (int)(low >> 8 & 0xFF)]
                ^ t[1280 + (int)(low >> 16 & 0xFF)]
                ^ t[1024 + (int)(low >> 24)]
                ^ t[768 + (int)(high & 0xFF)]
                ^ t[512 + (int)(high >> 8 & 0xFF)]
                ^ t[256 + (int)(high >> 16 & 0xFF)]
                ^ t[(int)(high >> 24)];
        }
        foreach (byte b in bytes[(words.Length * sizeof(uint))..])
            v = t[(int)((v ^ b) & 0xFF)] ^ v >> 8;
        return v;
    }

    static uint Little(uint word) => BitConverter.IsLittleEndian ? word : BinaryPrimitives.ReverseEndianness(word);

    /// <summary>0 for a file that does not exist; what could be read when reading fails.</summary>
    public uint ComputeFileChecksum(string path)
    {
        StartComputed();
        if (!File.Exists(path))
            return 0;
        try
        {
            using var file = File.OpenRead(path);
            m_fileCrcBuff ??= new byte[FileBlock];
            for (int n; (n = file.Read(m_fileCrcBuff)) > 0; )
                AppendData(m_fileCrcBuff, 0, n);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { }
        Finish();
        return m_crc;
    }
}
