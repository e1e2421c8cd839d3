using ProtoBase;
using static ProtoBase.PbError.ErrorType;
using ErrorType = ProtoBase.PbError.ErrorType;

namespace net;

/// <summary>Length and version stand at the same place in both heads.</summary>
static class PkgFrame
{
    const int LengthAt = 4,
        VersionAt = 6;
    const ushort Version = 1;

    /// <summary>Writes what is known only after the body. A packet longer than its length field can say is refused.</summary>
    public static ErrorType Close(PbWriteBuf to, int start)
    {
        int size = to.getUsedSize() - start;
        if (size > ushort.MaxValue)
            return PB_ERR_WRITE_BUFF_INSUFFIX;
        var result = to.writeUInt16(Version, start + VersionAt);
        return result != 0 ? result : to.writeUInt16((ushort)size, start + LengthAt);
    }

    /// <summary>Refuses a packet that is not all there: reading it would leave the former one in place.</summary>
    public static ErrorType Open(PbReadBuf from)
    {
        int start = from.getUsedSize();
        var result = from.readUInt16(out ushort size, start + LengthAt);
        if (result != 0)
            return result;
        if (size > from.getLeftSize())
            return PB_ERR_INVALID_FORMAT;
        result = from.readUInt16(out ushort version, start + VersionAt);
        if (result != 0)
            return result;
        if (version == Version)
            return 0;
        return PB_ERR_NET_CUTVER_INVALID;
    }
}
