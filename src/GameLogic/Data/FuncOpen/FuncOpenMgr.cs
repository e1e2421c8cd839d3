namespace GameLogic;

/// <summary>Which functions the role has opened.</summary>
public sealed class FuncOpenMgr : DataCenterModule<FuncOpenMgr>
{
    readonly HashSet<uint> m_opened = [];

    public void ReqFuncOpenData() => Net.Request(new CSGuideFuncOpenedReq(), reply =>
    {
        m_opened.Clear();
        for (int i = 0; i < reply.FuncOpenedCnt; i++) m_opened.Add(reply.FuncOpenedList[i]);
    });

    public bool CheckFuncOpen(FuncType funcType, bool showTips) => CheckFuncOpenUint((uint)funcType, showTips);

    /// <param name="showTips">Tells the player what is missing.</param>
    public bool CheckFuncOpenUint(uint funcType, bool showTips)
    {
        if (m_opened.Contains(funcType)) return true;
        if (showTips && FuncOpenCfgMgr.Instance.GetFuncOpenCfg(funcType) is { NotOpenTipsDesc: not "" } row) UISys.Mgr.ShowTipMsg(row.NotOpenTipsDesc);
        return false;
    }

    public override void OnRoleLogout() => m_opened.Clear();
}
