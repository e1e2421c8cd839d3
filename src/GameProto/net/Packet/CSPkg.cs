using ProtoBase;
using ErrorType = ProtoBase.PbError.ErrorType;

namespace net;

/// <summary>A packet between client and game server: a head, then the message that its Cmd names.</summary>
public sealed class CSPkg : ProtoBaseStruct
{
    public CSPkgHead Head = new();
    public CSPkgBody Body = new();

    public void create()
    {
        Head.create();
        Body.create(Head.Cmd);
    }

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
