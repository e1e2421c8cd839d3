/*
 * Packs and unpacks Magic, then PkgLen, two 16-bit numbers, and stops at the first error. Both
 * methods must keep the same order.
 */
using ProtoBase;
using ErrorType = ProtoBase.PbError.ErrorType;

namespace net;

/// <summary>First half of the frame head around every packet: kind and length.</summary>
public sealed class CSSecHead : ProtoBaseStruct
{
    public const ushort DefaultMagic = 0x3245;

    public ushort Magic,
        PkgLen;

    /// <summary>
    /// Sets the kind only; PkgLen is left for the caller to fill before pack.
    /// </summary>
    public void create() => Magic = DefaultMagic;

    public ErrorType pack(PbWriteBuf destBuf, uint cutVer, PbStack stack)
    {
        var result = destBuf.writeUInt16(Magic);
        return result != 0 ? result : destBuf.writeUInt16(PkgLen);
    }

    public ErrorType unpack(PbReadBuf srcBuf, uint cutVer, PbStack stack)
    {
        var result = srcBuf.readUInt16(out Magic);
        return result != 0 ? result : srcBuf.readUInt16(out PkgLen);
    }
}
