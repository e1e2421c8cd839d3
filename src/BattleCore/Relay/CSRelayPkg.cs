using ErrorType = ProtoBase.PbError.ErrorType;

namespace BattleCore;

/// <summary>One packet: its head says which member of the body travels, and how long the whole is.</summary>
public sealed class CSRelayPkg
{
    public const byte Magic = 66;
    private const int LengthAt = 2;

    public readonly CSRelayPkgHead Head = new() { Magic = Magic };
    public readonly CSRelayPkgBody Body = new();

    public ErrorType pack(PbWriteBuf destBuf, uint cutVer, PbStack stack)
    {
        int start = destBuf.getUsedSize();
        ErrorType result = Head.pack(destBuf, 1, stack);
        if (result != ErrorType.PB_NO_ERROR)
            return result;
        result = Body.pack(Head.Cmd, destBuf, 1, stack);
        if (result != ErrorType.PB_NO_ERROR)
            return result;
        return destBuf.writeUInt16((ushort)(destBuf.getUsedSize() - start), start + LengthAt);
    }

    /// <summary>Refuses a datagram that is shorter than its packet.</summary>
    public ErrorType unpack(PbReadBuf srcBuf, uint cutVer, PbStack stack)
    {
        srcBuf.readUInt16(out ushort length, srcBuf.getUsedSize() + LengthAt);
        if (srcBuf.getLeftSize() < length || length < LengthAt + 2)
            return ErrorType.PB_ERR_INVALID_FORMAT;
        ErrorType result = Head.unpack(srcBuf, 1, stack);
        return result != ErrorType.PB_NO_ERROR ? result : Body.unpack(Head.Cmd, srcBuf, 1, stack);
    }
}
