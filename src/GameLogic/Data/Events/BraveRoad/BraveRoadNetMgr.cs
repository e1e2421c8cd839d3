namespace GameLogic;

public sealed class BraveRoadNetMgr : NetModule<BraveRoadNetMgr>
{
    static BraveRoadDataMgr D => BraveRoadDataMgr.Instance;
    static IBraveRoadUI UI => GameEvent.Get<IBraveRoadUI>();

    public override void Init()
    {
        On<CSBraveRoadActiveAwardCfg>(D.UpdateActiveScoreRewardConfig);
        On<CSBraveRoadParamCfg>(D.UpdateBraveRoadParamCfg);
        On<CSBraveRoadModelConfig>(D.UpdateBraveModelConfig);
        On<CSBraveRoadRewardOrderCfgData>(D.UpdateTokenConfig);
        On<CSBraveRoadData>(D.UpdateBraveRoadData);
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
