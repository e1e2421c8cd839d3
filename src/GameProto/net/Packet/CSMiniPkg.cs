using ProtoBase;
using ErrorType = ProtoBase.PbError.ErrorType;

namespace net;

/// <summary>A packet of the server with the short head: it answers no request.</summary>
public sealed class CSMiniPkg : ProtoBaseStruct
{
    public CSMiniPkgHead Head = new();
    public CSPkgBody Body = new();

    public ErrorType pack(PbWriteBuf destBuf, uint cutVer, PbStack stack)
    {
        int start = destBuf.getUsedSize();
        var result = Head.pack(destBuf, 1, stack);
        if (result == 0)
            result = Body.pack(Head.Cmd, destBuf, 1, stack);
        return result != 0 ? result : PkgFrame.Close(destBuf, start);
    }

    public ErrorType unpack(PbReadBuf srcBuf, uint cutVer, PbStack stack)
    {
        var result = PkgFrame.Open(srcBuf);
        if (result == 0)
            result = Head.unpack(srcBuf, 1, stack);
        return result != 0 ? result : Body.unpack(Head.Cmd, srcBuf, 1, stack);
    }
}
