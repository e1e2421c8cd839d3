namespace GameLogic;

/// <summary>Builds requests, unpacks what arrives, copies protocol structures.</summary>
public static class ProtoUtil
{
    // received packets are pooled by id and reused: copy what you keep
    static readonly Dictionary<ushort, CSMiniPkg> m_miniPkgCache = [];
    static readonly Dictionary<ushort, CSPkg> m_pkgCache = [];
    static readonly PbStack m_stack = new(),
        s_copyStack = new();
    static readonly PbWriteBuf writeBuf = new(1 << 20);
    static readonly PbReadBuf readBuf = new();
    static uint m_MsgSequeue;

    public static uint GetNextSequeue() => unchecked(++m_MsgSequeue);

    public static CSPkg BuildCSMsg(int cmdID)
    {
        var pkg = new CSPkg();
        pkg.Head.create();
        pkg.Head.Cmd = (ushort)cmdID;
        pkg.Head.Echo = GetNextSequeue();
        pkg.Body.create(cmdID);
        return pkg;
    }

    /// <summary>A request packet around a filled message.</summary>
    public static CSPkg BuildCSMsg(IMessage message)
    {
        var pkg = new CSPkg();
        pkg.Head.create();
        pkg.Head.Cmd = (ushort)message.MsgId;
        pkg.Head.Echo = GetNextSequeue();
        pkg.Body.Message = message;
        return pkg;
    }

    /// <summary>The received packet, valid until the next one of its id; null when it is broken.</summary>
    public static CSPkg? UnpackCSMsg(PbReadBuf srcBuff)
    {
        if (!PeekCmd(srcBuff, out ushort cmd))
            return null;
        if (!m_pkgCache.TryGetValue(cmd, out var pkg))
            m_pkgCache[cmd] = pkg = new CSPkg();
        var error = pkg.unpack(srcBuff, 0, m_stack);
        if (!Check(error))
            return pkg;
        DLogger.EditorFatal("unpack msg failed, CmdID[{0}], error[{1}]", cmd, error);
        return null;
    }

    public static CSMiniPkg? UnpackCSMiniMsg(PbReadBuf srcBuff)
    {
        if (!PeekCmd(srcBuff, out ushort cmd))
            return null;
        if (!m_miniPkgCache.TryGetValue(cmd, out var pkg))
            m_miniPkgCache[cmd] = pkg = new CSMiniPkg();
        return Check(pkg.unpack(srcBuff, 0, m_stack)) ? null : pkg;
    }

    static bool PeekCmd(PbReadBuf srcBuff, out ushort cmd) => !Check(srcBuff.readUInt16(out cmd, srcBuff.getUsedSize() + 2));

    /// <summary>A deep copy by packing and unpacking; null when that fails.</summary>
    public static T? Copy<T>(T src, T? dest)
        where T : class, ProtoBaseStruct, new()
    {
        dest ??= new T();
        writeBuf.clearUsedData();
        if (Check(src.pack(writeBuf, 0, s_copyStack)))
            return null;
        readBuf.set(writeBuf.getBeginPtr(), writeBuf.getUsedSize());
        return Check(dest.unpack(readBuf, 0, s_copyStack)) ? null : dest;
    }

    /// <summary>True for an error.</summary>
    public static bool Check(PbError.ErrorType errorType) => errorType != PbError.ErrorType.PB_NO_ERROR;
}
