using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Text;
using static ProtoBase.PbError.ErrorType;
using ErrorType = ProtoBase.PbError.ErrorType;

namespace ProtoBase;

/// <summary>Reads big-endian numbers and counted texts. A number past the end reads as 0 and is no error.</summary>
public sealed class PbReadBuf
{
    /// <summary>A broken letter becomes one byte, so that what was read can be written again: peers cut long names by bytes.</summary>
    static readonly Encoding s_utf8 = Encoding.GetEncoding(
        "utf-8",
        EncoderFallback.ReplacementFallback,
        new DecoderReplacementFallback("?")
    );

    byte[]? m_short;

    public byte[]? beginPtr;
    public int position;
    public int length;
    public bool IsNetEndian = true;

    /// <summary>A number stood past the end and was read as 0: a record that must be whole is to be refused.</summary>
    public bool Overran { get; private set; }

    /// <summary>Set while a record is copied: its arrays become exactly as long as their counts.</summary>
    internal bool Exact;

    /// <summary>Gives a structure that did not travel empty arrays.</summary>
    bool m_blank;

    public PbReadBuf() { }

    public PbReadBuf(byte[]? ptr, int len) => set(ptr, len);

    /// <summary>Never more than the array holds: reading does not look again.</summary>
    public void set(byte[]? ptr, int len)
    {
        beginPtr = ptr;
        position = 0;
        length = Math.Clamp(len, 0, ptr?.Length ?? 0);
        IsNetEndian = true;
        Overran = false;
    }

    public int getUsedSize() => position;

    public int getTotalSize() => length;

    public int getLeftSize() => length - position;

    public void setUsedSize(int pos)
    {
        if (pos >= 0 && pos < length)
            position = pos;
    }

    public ErrorType readUInt8(out byte dest) => Read(out dest);

    public ErrorType readInt16(out short dest) => Read(out dest);

    public ErrorType readUInt16(out ushort dest) => Read(out dest);

    public ErrorType readInt32(out int dest) => Read(out dest);

    public ErrorType readUInt32(out uint dest) => Read(out dest);

    public ErrorType readInt64(out long dest) => Read(out dest);

    public ErrorType readUInt64(out ulong dest) => Read(out dest);

    public ErrorType readFloat(out float dest) => Read(out dest);

    public ErrorType readInt16(out short dest, int pos) => ReadAt(out dest, pos, out _);

    public ErrorType readUInt16(out ushort dest, int pos) => ReadAt(out dest, pos, out _);

    public ErrorType readInt32(out int dest, int pos) => ReadAt(out dest, pos, out _);

    public ErrorType readUInt32(out uint dest, int pos) => ReadAt(out dest, pos, out _);

    public void ConvertBytesEndian(byte[] ptr, int pos) => ptr.AsSpan(pos, 4).Reverse();

    ErrorType Read<T>(out T dest)
        where T : unmanaged
    {
        var result = ReadAt(out dest, position, out bool found);
        if (found)
            position += Unsafe.SizeOf<T>();
        else
            Overran = true;
        return result;
    }

    ErrorType ReadAt<T>(out T dest, int pos, out bool found)
        where T : unmanaged
    {
        dest = default;
        found = false;
        if (beginPtr == null)
            return PB_ERR_ARG_IS_NULL;
        if (pos < 0 || length - pos < Unsafe.SizeOf<T>())
            return PB_ERR_READ_BUFF_INSUFFIX;
        found = true;
        Wire.Get(ref beginPtr[pos], 0, out dest);
        return PB_NO_ERROR;
    }

    public ErrorType readString(out string dest, int maxStrSize)
    {
        dest = "";
        if (readInt32(out int count) is var result and not 0)
            return result;
        if (count < 1)
            return m_blank ? PB_NO_ERROR : PB_ERR_STR_LEN_TOO_SMALL;
        if (count > maxStrSize || count > length - position)
            return PB_ERR_STR_LEN_TOO_BIG;
        if (count > 1)
            dest = s_utf8.GetString(beginPtr!, position, count - 1);
        position += count;
        return PB_NO_ERROR;
    }

    /// <summary>The bytes of numbers that stand together; those missing at the end of the data are 0.</summary>
    /// <param name="widths">The numbers' widths as digits.</param>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public ref byte Run(int size, ReadOnlySpan<byte> widths)
    {
        int at = position;
        if (length - at < size)
            return ref ShortRun(size, widths);
        position = at + size;
        return ref Unsafe.Add(ref MemoryMarshal.GetArrayDataReference(beginPtr!), at);
    }

    ref byte ShortRun(int size, ReadOnlySpan<byte> widths)
    {
        if (m_short == null || m_short.Length < size)
            m_short = new byte[size];
        m_short.AsSpan().Clear();
        Overran = true;
        int to = 0;
        foreach (int digit in widths)
        {
            int width = digit - '0';
            if (length - position >= width)
            {
                beginPtr.AsSpan(position, width).CopyTo(m_short.AsSpan(to));
                position += width;
            }
            to += width;
        }
        return ref m_short[0];
    }

    /// <summary>Reads into the array that is there, or makes one of its full capacity first.</summary>
    public ErrorType readArray<T>(ref T[]? items, int count, int capacity)
        where T : unmanaged
    {
        var into = Room(ref items, count, capacity);
        int fit = Math.Min(count, (length - position) / Unsafe.SizeOf<T>());
        Wire.Get(beginPtr.AsSpan(position), into.AsSpan(0, fit));
        position += fit * Unsafe.SizeOf<T>();
        into.AsSpan(fit, count - fit).Clear();
        Overran |= fit < count;
        return PB_NO_ERROR;
    }

    public ErrorType readArray(ref string[]? items, int count, int capacity, int maxStrSize)
    {
        var into = Room(ref items, count, capacity);
        for (int i = 0; i < count; i++)
            if (readString(out into[i], maxStrSize) is var result and not 0)
                return result;
        return PB_NO_ERROR;
    }

    T[] Room<T>(ref T[]? items, int count, int capacity)
    {
        if (Exact ? items?.Length == count : items?.Length >= count)
            return items!;
        items = new T[Exact ? count : capacity];
        if (items is string[] texts)
            Array.Fill(texts, "");
        return items;
    }

    /// <summary>A structure that did not travel keeps what it holds; in a copy it is empty.</summary>
    public void Absent(ProtoBaseStruct record)
    {
        if (Exact)
            record.unpack(new PbReadBuf([], 0) { Exact = true, m_blank = true }, 1, new PbStack());
    }
}
