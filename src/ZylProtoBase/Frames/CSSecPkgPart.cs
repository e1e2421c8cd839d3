using ProtoBase;
using ErrorType = ProtoBase.PbError.ErrorType;

namespace net;

/// <summary>The ten bytes before every packet on the wire.</summary>
public sealed class CSSecPkgPart : ProtoBaseStruct
{
    public readonly CSSecHead Head = new();
    public readonly CSSecBody Body = new();

    public void create() => Head.create();

    public ErrorType pack(PbWriteBuf destBuf, uint cutVer, PbStack stack)
    {
        var result = Head.pack(destBuf, 1, stack);
        return result != 0 ? result : Body.pack(destBuf, 1, stack);
    }

    public ErrorType unpack(PbReadBuf srcBuf, uint cutVer, PbStack stack)
    {
        var result = Head.unpack(srcBuf, 1, stack);
        return result != 0 ? result : Body.unpack(srcBuf, 1, stack);
    }
}
