namespace GameLogic;

/// <summary>What the player asks for at the harvest. New state arrives by itself.</summary>
public sealed class HarvestCeremonyNetMgr : NetModule<HarvestCeremonyNetMgr>
{
    static HarvestCeremonyDataMgr Data => HarvestCeremonyDataMgr.Instance;

    public override void Init()
    {
        On<CSHarvestAltarMarketCfgData>(Data.UpdateAltarMarketConfig);
        On<CSHarvestAltarParamCfg>(Data.UpdateHarvestAltarParamCfg);
        On<CSHarvestLotteryCellCfg>(Data.UpdateLotteryCellCfg);
        On<CSHarvestAccChargeCfgData>(Data.UpdateHarvestAccChargeCfg);
        On<CSNotifyHarvestData>(Data.UpdateHarvestData);
    }

    public void HarvestMarketBuyReq(int id) => Request(new CSHarvestBuyReq { ID = id });

    public void HarvestWheatReceiveReq() => Request(new CSHarvestWheatConvertReq());

    public void HarvestChargeRewardReq(int day) => Request(new CSHarvestChargeAwardReq { Day = day });

    public void HarvestGetBigRewardReq() => Request(new CSHarvestBigAwardReq());

    /// <summary>What it won is shown when the light has come to rest.</summary>
    public void HarvestHarvestLotteryReq(int count) =>
        Request(new CSHarvestLotteryLotteryReq { Count = count }, GameEvent.Get<IHarvestCeremonyUI>().LotteryResultRes, awards: false);
}
