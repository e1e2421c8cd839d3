/*
 * Packs and unpacks Crc, then Seq, and returns the first error at once. Both methods must keep
 * this same order, and neither uses cutVer or stack.
 */
using ProtoBase;
using ErrorType = ProtoBase.PbError.ErrorType;

namespace net;

/// <summary>Second half of the frame head: check value and running number.</summary>
public sealed class CSSecBody : ProtoBaseStruct
{
    public uint Crc;
    public ushort Seq;

    public ErrorType pack(PbWriteBuf destBuf, uint cutVer, PbStack stack)
    {
        var result = destBuf.writeUInt32(Crc);
        return result != 0 ? result : destBuf.writeUInt16(Seq);
    }

    public ErrorType unpack(PbReadBuf srcBuf, uint cutVer, PbStack stack)
    {
        // If this fails, Seq keeps its former value.
        var result = srcBuf.readUInt32(out Crc);
        return result != 0 ? result : srcBuf.readUInt16(out Seq);
    }
}
