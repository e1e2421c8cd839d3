namespace GameLogic;

/// <summary>Which functions the server has opened for the role. It alone decides; nothing closes again while the role plays.</summary>
public sealed partial class FuncOpenMgr : DataCenterModule<FuncOpenMgr>
{
    /// <summary>Seconds that the way into the hub waits for the first list.</summary>
    const float Patience = 5;

    readonly List<uint> m_openFuncList = [];
    readonly Dictionary<FuncType, Node> m_curTransforms = [];
    bool m_initOpenList;
    Action? m_onceKnown;
    GameTimer? m_patience;

    public override void Init() =>
        Net.On<CSGuideFuncOpenedRes>(message => CheckOpenList(message.FuncOpenedList.AsSpan(0, message.FuncOpenedCnt)));

    /// <summary>The answer comes the same way as later news.</summary>
    public void ReqFuncOpenData() =>
        GameClient.Instance.SendCSMsg(ProtoUtil.BuildCSMsg(new CSGuideFuncOpenedReq()), Net.Id<CSGuideFuncOpenedRes>(), null, true);

    /// <summary>The first list after a login is no news; what later ones add is.</summary>
    internal void CheckOpenList(ReadOnlySpan<uint> opened)
    {
        var logic = GameEvent.Get<IFuncOpenLogic>();
        if (!m_initOpenList)
        {
            m_openFuncList.AddRange(opened);
            m_initOpenList = true;
            logic.OnFuncOpenDataChange(new(m_openFuncList));
            GoOn();
            return;
        }
        int known = m_openFuncList.Count;
        foreach (uint type in opened)
            if (!m_openFuncList.Contains(type))
                m_openFuncList.Add(type);
        uint[] added = [.. m_openFuncList.Skip(known)];
        foreach (uint type in added)
            logic.OnFuncOpen((FuncType)type);
        logic.OnFuncOpenDataChange(new(added));
    }

    /// <summary>Until the first list has come, the hub would show a lock on everything.</summary>
    public void OnceKnown(Action then)
    {
        if (m_initOpenList)
        {
            then();
            return;
        }
        m_onceKnown = then;
        m_patience = GameTimerMgr.Instance.CreateUnscaleOnceTimer("first functions", Patience, GoOn);
    }

    void GoOn()
    {
        GameTimerMgr.Instance.DestroyTimer(m_patience);
        (var then, m_onceKnown, m_patience) = (m_onceKnown, null, null);
        then?.Invoke();
    }

    public bool CheckFuncOpen(FuncType funcType, bool showTips) => CheckFuncOpenUint((uint)funcType, showTips);

    /// <param name="showTips">Tells the player what is missing.</param>
    public bool CheckFuncOpenUint(uint funcType, bool showTips)
    {
        if (m_openFuncList.Contains(funcType))
            return true;
        if (showTips && FuncOpenCfgMgr.Instance.GetFuncOpenCfg(funcType) is { NotOpenTipsDesc: not "" } row)
            UISys.Mgr.ShowTipMsg(FuncOpenCfgMgr.WhyClosed(row));
        return false;
    }

    // ---- where a newly opened function flies to
    public void AddTransform(FuncType funcType, Node transform) => m_curTransforms[funcType] = transform;

    public void RemoveTransform(FuncType funcType) => m_curTransforms.Remove(funcType);

    public Node? GetTransform(FuncType funcType) => m_curTransforms.GetValueOrDefault(funcType);

    public override void OnRoleLogout()
    {
        m_openFuncList.Clear();
        m_curTransforms.Clear();
        m_initOpenList = false;
        GoOn();
    }
}
