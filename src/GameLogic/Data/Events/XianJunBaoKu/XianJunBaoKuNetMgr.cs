namespace GameLogic;

/// <summary>What the player asks of the treasury.</summary>
public sealed class XianJunBaoKuNetMgr : NetModule<XianJunBaoKuNetMgr>
{
    static XianJunBaoKuDataMgr Data => XianJunBaoKuDataMgr.Instance;

    public override void Init()
    {
        On<CSNotifyXianJunActCfg>(Data.UpdateActCfg);
        On<CSNotifyXianJunActData>(Data.UpdateActData);
        On<CSNotifyGlobalXianJunActData>(Data.UpdateRecord);
    }

    /// <summary>What it won is shown when the drawer is open.</summary>
    public void ReqXianJunActTurn(uint turnCount) =>
        Request(new CSXianJunActTurnReq { TurnCnt = turnCount }, GameEvent.Get<IWelfareUI>().OnXianJunBaoKuTurnResult, awards: false);

    public void ReqGetXianJunActBoxAward(uint NeedTurnCnt) => Request(new CSGetXianJunActBoxAwardReq { CumuCnt = NeedTurnCnt });
}
