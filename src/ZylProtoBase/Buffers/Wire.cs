/*
 * Moves numbers between memory and big-endian bytes. The overloads that take a place and an offset
 * handle one number or a few, while the span overloads convert whole arrays in one pass; both
 * kinds end in a Swap that reverses bytes only on little-endian machines. Check judges a count
 * before it is used for an array, and All and Texts make arrays without null elements.
 */
using System.Buffers.Binary;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using static ProtoBase.PbError.ErrorType;

namespace ProtoBase;

/// <summary>What all generated records share: big-endian numbers at a place, whole arrays of them, checked counts.</summary>
public static class Wire
{
    /// <summary>Any number, or a struct of one number such as the battle's fixed point.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static void Put<T>(ref byte place, int offset, T value)
        where T : unmanaged => Unsafe.WriteUnaligned(ref Unsafe.Add(ref place, offset), Swap(value));

    /// <summary>
    /// Nothing here checks bounds: the caller must know that offset plus the size of T still lies
    /// within the buffer.
    /// </summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static void Get<T>(ref byte place, int offset, out T value)
        where T : unmanaged => value = Swap(Unsafe.ReadUnaligned<T>(ref Unsafe.Add(ref place, offset)));

    /// <summary>A few numbers that always travel together.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static void Put<T>(ref byte place, int offset, T[] items, int count)
        where T : unmanaged
    {
        // The span checks count against the array once, and throws if the array is shorter.
        var few = items.AsSpan(0, count);
        for (int i = 0; i < few.Length; i++)
            Put(ref place, offset + i * Unsafe.SizeOf<T>(), few[i]);
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static void Get<T>(ref byte place, int offset, T[] items, int count)
        where T : unmanaged
    {
        var few = items.AsSpan(0, count);
        for (int i = 0; i < few.Length; i++)
            Get(ref place, offset + i * Unsafe.SizeOf<T>(), out few[i]);
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    static T Swap<T>(T value)
        where T : unmanaged
    {
        // A big-endian machine already holds its numbers in wire order.
        if (!BitConverter.IsLittleEndian)
            return value;
        // The size of T is a constant to the JIT, so only the matching branch remains in the
        // machine code. A ushort 0x1234 lies in little-endian memory as 34 12 and leaves here as
        // 12 34.
        if (Unsafe.SizeOf<T>() == 2)
            return Unsafe.BitCast<ushort, T>(BinaryPrimitives.ReverseEndianness(Unsafe.BitCast<T, ushort>(value)));
        if (Unsafe.SizeOf<T>() == 4)
            return Unsafe.BitCast<uint, T>(BinaryPrimitives.ReverseEndianness(Unsafe.BitCast<T, uint>(value)));
        if (Unsafe.SizeOf<T>() == 8)
            return Unsafe.BitCast<ulong, T>(BinaryPrimitives.ReverseEndianness(Unsafe.BitCast<T, ulong>(value)));
        return value;
    }

    public static void Put<T>(ReadOnlySpan<T> items, Span<byte> dest)
        where T : unmanaged => Swap<T>(MemoryMarshal.AsBytes(items), dest);

    public static void Get<T>(ReadOnlySpan<byte> src, Span<T> items)
        where T : unmanaged
    {
        // The length of items decides how much is read: three uints take 12 bytes. A longer src is
        // fine, a shorter one throws at the slice.
        var bytes = MemoryMarshal.AsBytes(items);
        Swap<T>(src[..bytes.Length], bytes);
    }

    static void Swap<T>(ReadOnlySpan<byte> from, Span<byte> to)
        where T : unmanaged
    {
        // Too short a destination throws here, before anything is written; a longer one keeps its
        // tail.
        to = to[..from.Length];
        // Single bytes have no order to reverse. The last branch takes whatever is not 1, 2 or 4
        // bytes wide as 8, so T must have one of these four sizes.
        if (!BitConverter.IsLittleEndian || Unsafe.SizeOf<T>() == 1)
            from.CopyTo(to);
        else if (Unsafe.SizeOf<T>() == 2)
            BinaryPrimitives.ReverseEndianness(MemoryMarshal.Cast<byte, ushort>(from), MemoryMarshal.Cast<byte, ushort>(to));
        else if (Unsafe.SizeOf<T>() == 4)
            BinaryPrimitives.ReverseEndianness(MemoryMarshal.Cast<byte, uint>(from), MemoryMarshal.Cast<byte, uint>(to));
        else
            BinaryPrimitives.ReverseEndianness(MemoryMarshal.Cast<byte, ulong>(from), MemoryMarshal.Cast<byte, ulong>(to));
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static PbError.ErrorType Check(int count, int capacity)
    {
        // One comparison covers both ends: as uint, -1 becomes 4294967295 and exceeds any
        // capacity. With a capacity of 4, a count of 4 passes, 5 is too big and -1 too small.
        if ((uint)count <= (uint)capacity)
            return PB_NO_ERROR;
        if (count < 0)
            return PB_ERR_REF_LEN_TOO_SMALL;
        return PB_ERR_REF_LEN_TOO_BIG;
    }

    /// <summary>
    /// Compared unsigned, so that a count above int.MaxValue is refused rather than turned negative
    /// by a cast.
    /// </summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static PbError.ErrorType Check(uint count, int capacity) => count <= (uint)capacity ? PB_NO_ERROR : PB_ERR_REF_LEN_TOO_BIG;

    /// <summary>An array with all its elements made.</summary>
    public static T[] All<T>(int count)
        where T : class, new()
    {
        var items = new T[count];
        for (int i = 0; i < count; i++)
            items[i] = new T();
        return items;
    }

    public static string[] Texts(int count)
    {
        var items = new string[count];
        // A new string array holds nulls; this makes each element an empty text.
        Array.Fill(items, "");
        return items;
    }
}
