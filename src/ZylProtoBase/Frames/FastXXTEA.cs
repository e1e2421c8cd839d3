using System.Buffers.Binary;
using System.Runtime.InteropServices;

namespace ProtoBase;

/// <summary>The cipher of frames and enciphered files. Only whole groups of 16 bytes are touched, all of them as one block.</summary>
public static class FastXXTEA
{
    const uint Delta = 0x9E3779B9;

    public static byte[] Dexx(byte[] bytes, uint[] key) => DexxV2(bytes, 0, bytes.Length, key);

    /// <summary>Enciphers in place.</summary>
    public static byte[] DoxxV2(byte[] bytes, int start, int length, uint[] key)
    {
        Encipher(bytes.AsSpan(start, length), key);
        return bytes;
    }

    /// <summary>Deciphers in place.</summary>
    public static byte[] DexxV2(byte[] bytes, int start, int length, uint[] key)
    {
        Decipher(bytes.AsSpan(start, length), key);
        return bytes;
    }

    /// <summary>Little-endian words, the last one filled with zeros; with the flag one more that holds the length.</summary>
    public static uint[] ToUInt32Array(byte[] bytes, bool includeLength)
    {
        int n = (bytes.Length + 3) / 4;
        var words = new uint[includeLength ? n + 1 : n];
        for (int i = 0; i < bytes.Length; i++)
            words[i / 4] |= (uint)bytes[i] << 8 * (i % 4);
        if (includeLength)
            words[n] = (uint)bytes.Length;
        return words;
    }

    public static void Encipher(Span<byte> bytes, ReadOnlySpan<uint> key)
    {
        var v = Words(bytes);
        if (v.Length == 0)
            return;
        Span<uint> k = stackalloc uint[4];
        Take(key, k);
        uint sum = 0,
            z = v[^1];
        for (int rounds = 6 + 52 / v.Length; rounds > 0; rounds--)
        {
            sum += Delta;
            uint e = sum >> 2 & 3;
            uint y = v[0];
            for (int p = 0; p < v.Length - 1; p++)
            {
                uint own = y;
                y = v[p + 1];
                z = v[p] = own + Mix(z, y, sum, k[(int)((uint)p & 3 ^ e)]);
            }
            z = v[^1] += Mix(z, v[0], sum, k[(int)(3 ^ e)]);
        }
        Swap(v);
    }

    public static void Decipher(Span<byte> bytes, ReadOnlySpan<uint> key)
    {
        var v = Words(bytes);
        if (v.Length == 0)
            return;
        Span<uint> k = stackalloc uint[4];
        Take(key, k);
        int rounds = 6 + 52 / v.Length;
        uint y = v[0];
        for (uint sum = (uint)rounds * Delta; sum != 0; sum -= Delta)
        {
            uint e = sum >> 2 & 3;
            for (int p = v.Length - 1; p >= 0; p--)
                y = v[p] -= Mix(v[p > 0 ? p - 1 : v.Length - 1], y, sum, k[(int)((uint)p & 3 ^ e)]);
        }
        Swap(v);
    }

    static uint Mix(uint z, uint y, uint sum, uint key) => (z >> 5 ^ y << 2) + (y >> 3 ^ z << 4) ^ (sum ^ y) + (key ^ z);

    static void Take(ReadOnlySpan<uint> key, Span<uint> four)
    {
        four.Clear();
        key[..Math.Min(key.Length, 4)].CopyTo(four);
    }

    static Span<uint> Words(Span<byte> bytes)
    {
        var words = MemoryMarshal.Cast<byte, uint>(bytes[..(bytes.Length / 16 * 16)]);
        Swap(words);
        return words;
    }

    static void Swap(Span<uint> words)
    {
        if (!BitConverter.IsLittleEndian)
            BinaryPrimitives.ReverseEndianness(words, words);
    }
}
