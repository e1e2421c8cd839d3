/*
 * Copies a record by packing it into a scratch buffer kept per thread and unpacking those bytes
 * into a new object, so the copy holds only what pack writes.
 */
using static ProtoBase.PbError.ErrorType;

namespace ProtoBase;

public static class ProtoCopy
{
    const int MostBytes = 1 << 28;

    [ThreadStatic]
    static PbWriteBuf? s_bytes;

    /// <summary>A deep copy that may outlive a received packet. Its arrays are exactly as long as their counts.</summary>
    public static T Keep<T>(this T from)
        where T : class, ProtoBaseStruct, new()
    {
        var stack = new PbStack();
        var bytes = s_bytes ??= new PbWriteBuf(64 * 1024);
        while (true)
        {
            // The buffer still holds bytes of an earlier copy or a failed try.
            bytes.clearUsedData();
            var result = from.pack(bytes, 0, stack);
            if (result == 0)
                break;
            if (result != PB_ERR_WRITE_BUFF_INSUFFIX || bytes.length >= MostBytes)
                throw new InvalidOperationException($"{typeof(T).Name} cannot be copied: {PbError.getErrorString(result)}");
            // Doubles from 64 KiB up to MostBytes, 256 MiB; the next pack starts over.
            bytes.set(new byte[bytes.length * 2], bytes.length * 2);
        }
        var copy = new T();
        copy.unpack(new PbReadBuf(bytes.beginPtr, bytes.position) { Exact = true }, 0, stack);
        return copy;
    }
}
