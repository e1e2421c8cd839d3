namespace GameLogic;

public sealed class ZhaoCaiActNetMgr : NetModule<ZhaoCaiActNetMgr>
{
    public override void Init()
    {
        On<CSNotifyZhaoCaiActData>(ZhaoCaiActDataMgr.Instance.HandleZhaoCaiData);
        On<CSNotifyZhaoCaiActRecords>(ZhaoCaiActDataMgr.Instance.HandleZhaoCaiActRecord);
        On<CSNotifyZhaoCaiActCfg>(ZhaoCaiActDataMgr.Instance.HandZhaoCaiActCfg);
    }

    /// <param name="won">How much of which money.</param>
    public void ReqZhaoCaiActInput(Action<CurrencyType, uint> won) =>
        Request(new CSZhaoCaiActInputReq(), reply => won((CurrencyType)reply.MoneyType, reply.MoneyCnt));
}
