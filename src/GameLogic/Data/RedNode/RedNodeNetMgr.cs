namespace GameLogic;

public sealed class RedNodeNetMgr : NetModule<RedNodeNetMgr>
{
    /// <summary>Cleared here, and not yet on the server, which tells of them again after a lost connection.</summary>
    readonly HashSet<(RedNodeType Type, int Param)> m_cleared = [];

    public override void Init() =>
        On<CSNotifyRedNodeData>(m =>
        {
            // from the last to the first: of several with one type, the first names the parameter
            for (int i = m.RedNodeCount - 1; i >= 0; i--)
            {
                var (type, param) = ((RedNodeType)m.RedNodeList[i].RedNodeType, m.RedNodeList[i].RedNodeParam);
                if (m_cleared.Contains((type, param)))
                    ClearRedNodeReq(type, param);
                else
                    RedNodeDataMgr.Instance.SetRedDataByType(type, param, true);
            }
        });

    public override void OnRoleLogout() => m_cleared.Clear();

    public void ClearRedNodeReq(RedNodeType nodeType, int param)
    {
        m_cleared.Add((nodeType, param));
        Request(new CSClearRedNodeReq { RedNodeType = (int)nodeType, RedNodeParam = param }, _ => m_cleared.Remove((nodeType, param)));
    }
}
