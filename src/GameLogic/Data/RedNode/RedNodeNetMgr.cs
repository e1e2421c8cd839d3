namespace GameLogic;

public sealed class RedNodeNetMgr : NetModule<RedNodeNetMgr>
{
    public override void Init() =>
        On<CSNotifyRedNodeData>(m =>
        {
            // from the last to the first: of several with one type, the first names the parameter
            for (int i = m.RedNodeCount - 1; i >= 0; i--)
                RedNodeDataMgr.Instance.SetRedDataByType((RedNodeType)m.RedNodeList[i].RedNodeType, m.RedNodeList[i].RedNodeParam, true);
        });

    public void ClearRedNodeReq(RedNodeType nodeType, int param) =>
        Request(new CSClearRedNodeReq { RedNodeType = (int)nodeType, RedNodeParam = param });
}
