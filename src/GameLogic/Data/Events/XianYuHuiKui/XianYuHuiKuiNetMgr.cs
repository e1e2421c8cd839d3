namespace GameLogic;

public sealed class XianYuHuiKuiNetMgr : NetModule<XianYuHuiKuiNetMgr>
{
    public override void Init()
    {
        On<CSNotifyReturnDiamondActConfig>(XianYuHuiKuiDataMgr.Instance.UpdateCfg);
        On<CSNotifyReturnDiamondActData>(XianYuHuiKuiDataMgr.Instance.UpdateData);
    }

    public void ReqTakeAward() => Request(new CSAwardReturnDiamondActReq());
}
