/*
 * Fills a fixed array from the front, with position as the end of what is written and length as
 * the limit, and reports lack of room as an error value. The write methods append, while their
 * overloads with a pos write at a given place and leave position alone. For numbers that stand
 * together a caller takes a reference from Run, writes through it and then looks at Spilled; if
 * that is set, it must call Spill, which copies what fits and returns the error.
 */
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Text;
using static ProtoBase.PbError.ErrorType;
using ErrorType = ProtoBase.PbError.ErrorType;

namespace ProtoBase;

/// <summary>Writes big-endian numbers and counted texts into an array that never grows.</summary>
public sealed class PbWriteBuf
{
    byte[]? m_spill;
    bool m_spilled;

    public byte[]? beginPtr;
    public int position;
    public int length;

    public PbWriteBuf() { }

    public PbWriteBuf(byte[]? ptr, int len) => set(ptr, len);

    public PbWriteBuf(int len) => set(new byte[len], len);

    /// <summary>Never more than the array holds: writing does not look again.</summary>
    public void set(byte[]? ptr, int len) => (beginPtr, position, length) = (ptr, 0, Math.Clamp(len, 0, ptr?.Length ?? 0));

    public void _set(byte[]? ptr, int len) => set(ptr, len);

    public void _reset() => set(null, 0);

    public void clearUsedData() => position = 0;

    public int getUsedSize() => position;

    public int getTotalSize() => length;

    public byte[]? getBeginPtr() => beginPtr;

    /// <summary>
    /// Leaves the skipped bytes as they were; a value known only later can be put there with a pos
    /// overload.
    /// </summary>
    public ErrorType reserve(int gap)
    {
        if (gap < 0 || length - position < gap)
            return PB_ERR_WRITE_BUFF_INSUFFIX;
        position += gap;
        return PB_NO_ERROR;
    }

    public ErrorType writeUInt8(byte src) => Write(src);

    public ErrorType writeInt16(short src) => Write(src);

    public ErrorType writeUInt16(ushort src) => Write(src);

    public ErrorType writeInt32(int src) => Write(src);

    public ErrorType writeUInt32(uint src) => Write(src);

    public ErrorType writeInt64(long src) => Write(src);

    public ErrorType writeUInt64(ulong src) => Write(src);

    public ErrorType writeFloat(float src) => Write(src);

    public ErrorType writeInt16(short src, int pos) => WriteAt(src, pos);

    public ErrorType writeUInt16(ushort src, int pos) => WriteAt(src, pos);

    public ErrorType writeInt32(int src, int pos) => WriteAt(src, pos);

    public ErrorType writeUInt32(uint src, int pos) => WriteAt(src, pos);

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    ErrorType Write<T>(T value)
        where T : unmanaged
    {
        var result = WriteAt(value, position);
        if (result == 0)
            position += Unsafe.SizeOf<T>();
        return result;
    }

    ErrorType WriteAt<T>(T value, int pos)
        where T : unmanaged
    {
        if (beginPtr == null)
            return PB_ERR_ARG_IS_NULL;
        // Subtracting keeps a large pos from overflowing, as pos + size could. With length 10 an
        // int fits at 6, where 4 bytes are left, but not at 7.
        if (pos < 0 || length - pos < Unsafe.SizeOf<T>())
            return PB_ERR_WRITE_BUFF_INSUFFIX;
        Wire.Put(ref beginPtr[pos], 0, value);
        return PB_NO_ERROR;
    }

    /// <summary>A count of bytes, the text in UTF-8 and a closing 0 that the count includes.</summary>
    public ErrorType writeString(string? src, int maxStrSize)
    {
        if (string.IsNullOrEmpty(src))
        {
            var result = Write(1);
            return result != 0 ? result : Write((byte)0);
        }
        int room = length - position - 4;
        // Encodes straight into place, behind the four bytes kept for the count. The limit
        // maxStrSize covers the closing 0 too.
        if (room > 0 && Encoding.UTF8.TryGetBytes(src, beginPtr.AsSpan(position + 4, Math.Min(room, maxStrSize)), out int size))
        {
            // A text that already ends in 0 gets no second one. "abc" under a limit of 4 takes 3
            // bytes and the 0, so the count is 4 and position moves by 8; under a limit of 3 it
            // cannot be closed and falls through to the errors.
            bool closed = beginPtr![position + 3 + size] == 0;
            if (!closed && size < Math.Min(room, maxStrSize))
            {
                beginPtr[position + 4 + size++] = 0;
                closed = true;
            }
            if (closed)
            {
                Wire.Put(ref beginPtr[position], 0, size);
                position += 4 + size;
                return PB_NO_ERROR;
            }
        }
        // Finds out which error applies. The limit is tested before the room, so a text that
        // breaks both is reported as too long, and position stays.
        int need = Encoding.UTF8.GetByteCount(src) + (src[^1] == 0 ? 0 : 1);
        if (need > maxStrSize)
            return PB_ERR_STR_LEN_TOO_BIG;
        // Position passes the four bytes of the count if they fit, so it can move although the
        // call fails.
        if (room >= 0)
            position += 4;
        return PB_ERR_WRITE_BUFF_INSUFFIX;
    }

    /// <summary>Room for numbers that stand together, or a spare place if there is none: then <see cref="Spilled"/> is set.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public ref byte Run(int size)
    {
        int at = position;
        if (length - at < size)
            return ref SpillRun(size);
        // Position moves before the bytes are there, so the caller must fill them all, or old
        // contents remain in the array.
        position = at + size;
        return ref Unsafe.Add(ref MemoryMarshal.GetArrayDataReference(beginPtr!), at);
    }

    public bool Spilled
    {
        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        get => m_spilled;
    }

    ref byte SpillRun(int size)
    {
        if (m_spill == null || m_spill.Length < size)
            m_spill = new byte[size];
        // Position stays where it is until Spill advances it. The flag also outlasts a call of
        // set; Spill alone clears it.
        m_spilled = true;
        return ref m_spill[0];
    }

    /// <summary>Ends a run that did not fit: the numbers before the first one too many stay written.</summary>
    public ErrorType Spill(ReadOnlySpan<byte> widths)
    {
        m_spilled = false;
        if (beginPtr == null)
            return PB_ERR_ARG_IS_NULL;
        int from = 0;
        foreach (int digit in widths)
        {
            // The character '4' gives 4. With 6 bytes left and widths "481", 4 bytes are copied,
            // the 8 does not fit and the 1 is not tried, so position moves by 4.
            int width = digit - '0';
            if (length - position < width)
                break;
            m_spill.AsSpan(from, width).CopyTo(beginPtr.AsSpan(position));
            position += width;
            from += width;
        }
        return PB_ERR_WRITE_BUFF_INSUFFIX;
    }

    public ErrorType writeArray<T>(T[] items, int count)
        where T : unmanaged
    {
        if (beginPtr == null)
            return count == 0 ? PB_NO_ERROR : PB_ERR_ARG_IS_NULL;
        // Whole elements only: three ints with 10 bytes left give 2, so 8 bytes are written and
        // stay, although the result is an error.
        int fit = Math.Min(count, (length - position) / Unsafe.SizeOf<T>());
        Wire.Put(items.AsSpan(0, fit), beginPtr.AsSpan(position));
        position += fit * Unsafe.SizeOf<T>();
        return fit == count ? PB_NO_ERROR : PB_ERR_WRITE_BUFF_INSUFFIX;
    }

    public ErrorType writeArray(string[] items, int count, int maxStrSize)
    {
        // No number of texts is written ahead of them. The first failure ends the loop, and the
        // texts before it stay written.
        for (int i = 0; i < count; i++)
            if (writeString(items[i], maxStrSize) is var result and not 0)
                return result;
        return PB_NO_ERROR;
    }
}
