namespace GameLogic;

/// <summary>Hears a message, or that its reply will not come: then there is no packet.</summary>
public delegate void CSMsgDelegate(CSMsgResult result, CSPkg? pkg);

/// <summary>
/// Delivers received packets: to all handlers registered for the message id, then to the one that waits for the
/// reply to its request.
/// </summary>
public sealed class MsgDispatcher
{
    const int Slots = 256,
        CheckedPerFrame = 10;

    struct Parked
    {
        public CSMsgDelegate? Handler;
        public float Time;
        public uint Echo;
        public int ResCmd;
    }

    readonly Parked[] m_parked = new Parked[Slots];

    // one delegate for each id: a call walks a snapshot, so handlers may come and go meanwhile
    readonly Dictionary<int, CSMsgDelegate?> m_mapCmdHandle = [];
    int m_lastCheckIndex;
    float m_timeout = 5;

    public void SetTimeout(float timeout) => m_timeout = timeout;

    public void RegCmdHandle(int iCmdID, CSMsgDelegate msgDelegate)
    {
        var all = m_mapCmdHandle.GetValueOrDefault(iCmdID);
        if (all != null && Array.IndexOf(all.GetInvocationList(), msgDelegate) >= 0)
        {
            DLogger.Warning("message {0} has this handler already", iCmdID);
            return;
        }
        m_mapCmdHandle[iCmdID] = all + msgDelegate;
    }

    public void RmvCmdHandle(int iCmdID, CSMsgDelegate msgDelegate)
    {
        if (m_mapCmdHandle.TryGetValue(iCmdID, out var all))
            m_mapCmdHandle[iCmdID] = all - msgDelegate;
    }

    /// <summary>Parks the handler of a request under its echo. A request 256 numbers older that still waits has timed out.</summary>
    public void RegSeqHandle(uint dwMsgSeqID, int iResCmdID, CSMsgDelegate msgDelegate)
    {
        ref var slot = ref m_parked[dwMsgSeqID % Slots];
        if (slot.Handler != null)
            Finish(ref slot, CSMsgResult.MsgTimeOut, null);
        m_parked[dwMsgSeqID % Slots] = new Parked
        {
            Handler = msgDelegate,
            Time = GameTime.unscaledTime,
            Echo = dwMsgSeqID,
            ResCmd = iResCmdID,
        };
    }

    public void NotifyMsg(CSPkg msg)
    {
        var (cmd, echo) = ((int)msg.Head.Cmd, msg.Head.Echo);
        NotifyCmdHandle(cmd, CSMsgResult.NoError, msg);
        ref var slot = ref m_parked[echo % Slots];
        if (slot.Handler != null && slot.Echo == echo && slot.ResCmd == cmd)
            Finish(ref slot, CSMsgResult.NoError, msg);
    }

    /// <summary>A mini packet reaches the handlers of its id only.</summary>
    public void NotifyMiniMsg(CSMiniPkg msg)
    {
        var pkg = new CSPkg { Body = msg.Body };
        pkg.Head.Magic = msg.Head.Magic;
        pkg.Head.Cmd = msg.Head.Cmd;
        pkg.Head.PkgLen = msg.Head.PkgLen;
        NotifyCmdHandle(msg.Head.Cmd, CSMsgResult.NoError, pkg);
    }

    public void NotifyCmdError(int iCmdID, CSMsgResult result) => NotifyCmdHandle(iCmdID, result, null);

    /// <summary>True when at least one handler was called.</summary>
    public bool NotifyCmdHandle(int cmdID, CSMsgResult result, CSPkg? pkg)
    {
        if (m_mapCmdHandle.GetValueOrDefault(cmdID) is not { } all)
            return false;
        foreach (var handler in Delegate.EnumerateInvocationList(all))
            Call(handler, result, pkg);
        return true;
    }

    /// <summary>Looks at some slots each frame for replies that are overdue.</summary>
    public void Update()
    {
        float now = GameTime.unscaledTime;
        for (int i = 0; i < CheckedPerFrame; i++)
        {
            m_lastCheckIndex = (m_lastCheckIndex + 1) % Slots;
            ref var slot = ref m_parked[m_lastCheckIndex];
            if (slot.Handler != null && now > slot.Time + m_timeout)
                Finish(ref slot, CSMsgResult.MsgTimeOut, null);
        }
    }

    /// <summary>The slot is free before the call: whatever the handler does, it is called once.</summary>
    static void Finish(ref Parked slot, CSMsgResult result, CSPkg? pkg)
    {
        var (handler, echo) = (slot.Handler!, slot.Echo);
        slot = default;
        if (echo != 0)
            GameEvent.Get<ICommUI>().FinWaitUI(echo);
        Call(handler, result, pkg);
    }

    /// <summary>Calls a handler guarded: an exception is logged and does not stop the others.</summary>
    public static void Call(CSMsgDelegate handler, CSMsgResult result, CSPkg? pkg)
    {
        try
        {
            handler(result, pkg);
        }
        catch (Exception e)
        {
            Engine.Log.Fault(e, $"{handler.Method.DeclaringType?.Name}.{handler.Method.Name}");
        }
    }
}
