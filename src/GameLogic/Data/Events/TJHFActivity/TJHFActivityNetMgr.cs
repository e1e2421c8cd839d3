namespace GameLogic;

/// <summary>What the player asks of the sky.</summary>
public sealed class TJHFActivityNetMgr : NetModule<TJHFActivityNetMgr>
{
    static TJHFActivityDataMgr Data => TJHFActivityDataMgr.Instance;

    public override void Init()
    {
        On<CSNotifyBlissActCfg>(Data.UpdateBlissActCfg);
        On<CSNotifyBlissActData>(Data.UpdateBlissActData);
        On<CSNotifyBlissActGlobalData>(Data.RefreshBlissGlobalData);
    }

    /// <summary>What it won is shown when the rain has fallen.</summary>
    /// <param name="failed">Nothing will fall.</param>
    public void BlissActDrawReq(int drawCnt, Action failed) =>
        Request(
            new CSBlissActLotteryReq { LotteryCnt = drawCnt },
            GameEvent.Get<ITianJiangHongFuUI>().ShowTJHFBigPriceRateUI,
            granted =>
            {
                if (!granted)
                    failed();
            },
            awards: false
        );

    public void BlissActExchangeReq(int storeType, int goodsId, int exchangeCnt) =>
        Request(
            new CSBlissActExchangeReq
            {
                ShopType = storeType,
                GoodsID = goodsId,
                ExchangeCnt = exchangeCnt,
            }
        );
}
