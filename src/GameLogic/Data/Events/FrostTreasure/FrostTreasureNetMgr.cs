namespace GameLogic;

/// <summary>What the player asks for on the frozen lake. New state arrives by itself.</summary>
public sealed class FrostTreasureNetMgr : NetModule<FrostTreasureNetMgr>
{
    static FrostTreasureDataMgr Data => FrostTreasureDataMgr.Instance;

    public override void Init()
    {
        On<CSJiangHuChessboardData>(Data.OnNotifyAdventureData);
        On<CSSendJHExchangeShopCfg>(Data.OnNotifyShopCfg);
        On<CSSendJHEachBootyCfg>(Data.OnNotifyEachBootyCfg);
        On<CSSendJHExchangeShopUnlockCfg>(Data.OnNotifyShopUnlockCfg);
        On<CSJiangHuExchangeShopData>(Data.OnNotifyAdventureShopData);
        On<CSNotifyEachAwardData>(Data.OnNotifyAdventureRoundAwardData);
        On<CSSendJiangHuAdventureParamCfg>(Data.OnNotifyAdventureParamCfg);
        On<CSNotifyJHSingleChargeData>(Data.OnNotifyChargeData);
        On<CSNotifyJHSingleChargeConfig>(Data.OnNotifyChargeCfg);
        On<CSNotifyJHGreatAdventureReel>(Data.OnUpdateReelNum);
    }

    /// <summary>What it won is shown when the figure has arrived.</summary>
    /// <param name="refused">No die has fallen.</param>
    public void OnDiceRollReq(int count, Action refused) =>
        Request(
            new CSDiceRollReq { Cnt = count },
            Data.OnCacheDiceData,
            granted =>
            {
                if (!granted)
                    refused();
            },
            awards: false
        );

    public void GetRoundAwardReq(int round) => Request(new CSGetRoundAwardReq { Round = round });

    public void OnExchangeCommodityReq(int exchangeId, int exchangeCnt) =>
        Request(new CSJHExchangeCommodityReq { ExchangeID = exchangeId, ExchangeCnt = exchangeCnt });

    public void JhExchangeExtraCommodityReq(int floors) => Request(new CSGetJHShopExtraAwardReq { Floos = floors });

    public void OnChargeDataReq(int goodId) => Request(new CSJHSingleChargeAwardReq { GoodID = goodId });
}
