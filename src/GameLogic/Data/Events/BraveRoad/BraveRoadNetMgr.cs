namespace GameLogic;

public sealed class BraveRoadNetMgr : NetModule<BraveRoadNetMgr>
{
    static BraveRoadDataMgr Data => BraveRoadDataMgr.Instance;
    static IBraveRoadUI UI => GameEvent.Get<IBraveRoadUI>();

    public override void Init()
    {
        On<CSBraveRoadActiveAwardCfg>(Data.UpdateActiveScoreRewardConfig);
        On<CSBraveRoadParamCfg>(Data.UpdateBraveRoadParamCfg);
        On<CSBraveRoadModelConfig>(Data.UpdateBraveModelConfig);
        On<CSBraveRoadRewardOrderCfgData>(Data.UpdateTokenConfig);
        On<CSBraveRoadData>(Data.UpdateBraveRoadData);
    }

    /// <param name="isFree">Takes the free part; else buys the other.</param>
    public void BuyTokenGiftReq(uint giftId, bool isFree) =>
        Request(new CSRewardOrderGiftBuyReq { GiftID = (int)giftId, IsFree = (byte)(isFree ? 1 : 0) }, done: granted =>
        {
            // after the reward window
            if (granted)
                UI.BraveTokenDataUpdate();
        });

    public void ActiveScoreBuyReq(int num) => Request(new CSBraveRoadActiveBuyReq { Count = num }, _ => UI.BraveDataUpdate());

    public void ActiveScoreBoxRewardReq(int awardLevel) =>
        Request(new CSBraveRoadActiveAwardReq { AwardLevel = awardLevel }, _ => UI.BraveDataUpdate());
}
