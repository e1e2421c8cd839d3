namespace ProtoBase;

/// <summary>The checksum of frames and downloaded files: CRC-32 as zip and PNG use it.</summary>
public sealed class Crc32
{
    const int FileBlock = 2 << 20;
    static readonly uint[] table = MakeTable();

    byte[]? m_fileCrcBuff;
    uint m_crc;

    public uint crc => m_crc;

    static uint[] MakeTable()
    {
        var made = new uint[256];
        for (uint i = 0; i < made.Length; i++)
        {
            uint v = i;
            for (int bit = 0; bit < 8; bit++)
                v = (v & 1) != 0 ? v >> 1 ^ 0xEDB88320 : v >> 1;
            made[i] = v;
        }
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
        foreach (byte b in bytes)
            v = table[(v ^ b) & 0xFF] ^ v >> 8;
        return v;
    }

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
