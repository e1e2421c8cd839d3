namespace GameLogic;

/// <summary>What the player asks for on the night of the fireworks. New state arrives by itself.</summary>
public sealed class FireworksNetMgr : NetModule<FireworksNetMgr>
{
    static FireworksDataMgr Data => FireworksDataMgr.Instance;

    public override void Init()
    {
        On<CSNotifyYanHuaActCfg>(Data.Update);
        On<CSYanHuaActOptionalBootyNotify>(Data.Update);
        On<CSQueryYanHuaActSvrItemCntRes>(Data.Update);
        On<CSNotifyPlayerGetYanHuaItemCnt>(Data.Update);
        On<CSNotifyPlayerStageBootyRecord>(Data.Update);
        On<CSNotifyGetYanHuaItemCondition>(Data.Update);
    }

    public void QueryYanHuaActSvrItemCntReq() => Send(new CSQueryYanHuaActSvrItemCntReq());

    public void YanHuaActStageAwardReq(uint stage) => Request(new CSYanHuaActStageAwardReq { Stage = stage });

    public void YanHuaActBuyItemReq(uint count) => Request(new CSYanHuaActBuyItemReq { BuyItemCnt = count });

    /// <param name="total">All that has been earned, whatever the way.</param>
    public void YanHuaActGetItemReq(bool total, uint way) =>
        Request(new CSYanHuaActGetItemReq { Total = (byte)(total ? 1 : 0), GetType = way });

    /// <summary>What it won is shown when the sky is dark again.</summary>
    public void YanHuaActChouJiangReq(uint count, Action<CSYanHuaActChouJiangRes> lit) =>
        Request(new CSYanHuaActChouJiangReq { ChouJiangCnt = count }, lit, awards: false);

    /// <summary>A choice that is refused closes its window, too.</summary>
    public void OnYanHuaActOptionalBootyReq(uint cell, uint booty) =>
        Request(new CSYanHuaActOptionalBootyReq { CellID = (int)cell, OptionalBootyID = booty }, done: _ =>
            GameEvent.Get<ICommOptionalUI>().OnCloseSelectUI()
        );
}
