namespace GameLogic;

/// <summary>Requests and pushes of the benefits. What a claim changes comes by push.</summary>
public sealed class WelfareNetMgr : NetModule<WelfareNetMgr>
{
    const int SecondDayReport = 28,
        FirstChargeReport = 27;

    static WelfareDataMgr Data => WelfareDataMgr.Instance;

    public override void Init()
    {
        On<CSGetDailySignActDataRes>(Data.UpdateSignInData);
        On<CSGetDailyLuxurySignActDataRes>(Data.UpdateSuperSignInData);
        On<CSNotifyDailyTaskCfg>(Data.DailyTaskActData.Update);
        On<CSNotifyDailyTaskData>(Data.DailyTaskActData.Update);
        On<CSNotifyAstrologyActCfg>(Data.AstrologyActData.Update);
        On<CSNotifyAstrologyActData>(Data.AstrologyActData.Update);
        On<CSNotifyAstrologyActDrawnRecord>(Data.AstrologyActData.Update);
        On<CSNotifyRiceFullActCfg>(Data.FullRiceActData.Update);
        On<CSNotifyRiceFullActData>(Data.FullRiceActData.Update);
        On<CSNotifyFestivalSignActCfg>(Data.Update);
        On<CSNotifyFestivalSignActData>(Data.Update);
        On<CSGetCumuConsumeConfRes>(Data.Update);
        On<CSGetCumuConsumeDataRes>(Data.Update);
        On<CSGetCumuChargeConfRes>(Data.Update);
        On<CSGetCumuChargeDataRes>(Data.Update);
        On<CSNotifyLevelLimitGiftCfg>(Data.Update);
        On<CSNotifyLevelLimitGiftData>(Data.Update);
        On<CSNotifyChaoZhiLiBaoActCfg>(Data.Update);
        On<CSNotifyFestivalExchangeCfg>(Data.Update);
        On<CSNotifyFestivalExchangeData>(Data.Update);
        On<CSNotifyLianXuChargeActCfg>(Data.Update);
        On<CSNotifyLianXuChargeActData>(Data.Update);
        On<CSNotifyLianXuChargeAwardData>(Data.Update);
        On<CSNotifyNewLianXuChargeActCfg>(Data.Update);
        On<CSNotifyNewLianXuChargeActData>(Data.Update);
        On<CSNotifyTianTianChargeActCfg>(Data.Update);
        On<CSNotifyTianTianChargeActData>(Data.Update);
        On<CSNotifySeniorLianXuChargeCfg>(Data.Update);
        On<CSNotifySeniorLianXuChargeData>(Data.Update);
        On<CSNotifyIslandGiftCfg>(Data.Update);
        On<CSNotifyIslandGiftData>(Data.Update);
        On<CSNotifyWeekendCommodityConfig>(Data.Update);
        On<CSNotifyWeekendGiftData>(Data.Update);
        On<CSNotifyDailySuperValueGiftCfg>(Data.Update);
        On<CSNotifyDailySuperValueGiftData>(Data.UpdateDailySuperValueGiftData);
        On<CSNotifyCustomBagConfig>(Data.Update);
        On<CSCustomBagDataRes>(Data.Update);
        On<CSNotifyDiamondDiyConfig>(Data.Update);
        On<CSDiamondDiyDataRes>(Data.Update);
        On<CSNotifySuperValueFundCfg>(Data.Update);
        On<CSNotifySuperValueFundData>(Data.Update);
        On<CSNotifyGrowFundCfg>(Data.Update);
        On<CSNotifyGrowFundData>(Data.Update);
        On<CSNotifySingleChargeConfig>(Data.SingleChargeActData.UpdateActCfg);
        On<CSNotifySingleChargeData>(Data.SingleChargeActData.UpdateActData);
        On<CSNotifyTargetGiftData>(Data.UpdateTargetGiftData);
        On<CSNotifyFreeBuyActCfg>(Data.Update);
        On<CSNotifyFreeBuyActData>(Data.Update);
        On<CSNotifyResSpecialSaleData>(Data.Update);
        On<CSNotifyFirstChargeActCfg>(Data.Update);
        On<CSNotifyFirstChargeActData>(Data.Update);
        On<CSNotifySecondChargeActCfg>(Data.Update);
        On<CSNotifySecondChargeActData>(Data.Update);
        On<CSNotifyLuxuryFirstChargeActCfg>(Data.Update);
        On<CSNotifyLuckyWeekCardCfg>(Data.Update);
        On<CSNotifyLuckyWeekCardData>(Data.Update);
        On<CSNotifyDiamondWeekCardCfg>(Data.Update);
        On<CSNotifyDiamondWeekCardData>(Data.Update);
        On<CSNotifyCarnivalTaskCfg>(SevenDayHappyDataMgr.Instance.Update);
        On<CSNotifyCarnivalSubTaskCfg>(SevenDayHappyDataMgr.Instance.Update);
        On<CSNotifyCarnivalIconCfg>(SevenDayHappyDataMgr.Instance.Update);
        On<CSNotifyCarnivalTaskCntAwardCfg>(SevenDayHappyDataMgr.Instance.Update);
        On<CSNotifyCarnivalTaskData>(SevenDayHappyDataMgr.Instance.Update);
        OnDelivery<CSNotifyChargeBooty>();
        OnDelivery<CSDeliverWeekendCommodityRes>();
        OnDelivery<CSDailySuperValueGiftBuySuccRes>();
        OnDelivery<CSNotifyCustomBagBuySuccAward>();
        OnDelivery<CSNotifyDiamondDiyBuySuccAward>();
    }

    /// <summary>What was paid for arrives by itself.</summary>
    static void OnDelivery<M>()
        where M : class, IMessage<M>, IAwards, new() =>
        On<M>(m =>
        {
            if (!Net.Refuses(m))
                Ui.ShowAwards(m.Awards);
        });

    public void RiceFullActCellReq(uint cell) => Request(new CSRiceFullActCellReq { CellID = cell });

    public void RiceFullActCumuBoxReq(uint box) => Request(new CSRiceFullActCumuBoxReq { NOID = box });

    // ---- sign-in
    public void SignInDataReq() => Request(new CSGetDailySignActDataReq(), Data.UpdateSignInData);

    public void SuperSignInDataReq() => Send(new CSGetDailyLuxurySignActDataReq());

    public void SignInDailyReq(int SignDay) =>
        Request(new CSDailySignActSignReq { SignDay = SignDay }, reply => Signed(reply.BootyAwardList, SignDay), awards: false);

    public void SuperSignInDailyReq(int SignDay) =>
        Request(new CSDailyLuxurySignActSignReq { SignDay = SignDay }, reply => Signed(reply.BootyAwardList, SignDay), awards: false);

    public void SignInTotalReq(int SignDay) => Request(new CSSignTotalLoginAwardReq { Day = SignDay });

    public void SuperSignInTotalReq(int SignDay) => Request(new CSLuxurySignTotalLoginAwardReq { Day = SignDay });

    /// <summary>A box that the points of the day's tasks have opened.</summary>
    public void DailyTaskRecvProgressAwardReq(int score) => Request(new CSDailyTaskRecvProgressAwardReq { ActiveScore = score });

    static void Signed(CSBootyAwardList awards, int day)
    {
        Ui.ShowAwards(awards, advert: true);
        if (BaseConfigInfo.LocalAreaType == LocalAreaType.TW && day == 2)
            DZylLib.DealMessage(SecondDayReport, "");
    }

    // ---- events that pay for something

    public void SendFestivalSignActSignReq(uint day) => Request(new CSFestivalSignActSignReq { SignDay = (int)day });

    public void CumuConsumeAwardReq(int costLevel) => Request(new CSGetCumuConsumeAwardReq { CumuMoneyLevel = costLevel });

    public void SendGetCumuChargeAwardReq(int money) => Request(new CSGetCumuChargeAwardReq { CumuMoney = money });

    public void SendLevelLimitGiftBuyReq(uint dangwei) => Request(new CSLevelLimitGiftBuyReq { DangWei = dangwei });

    public void SendFestivalExchangeExchangeReq(uint dangwei) => Request(new CSFestivalExchangeExchangeReq { DangWei = dangwei });

    public void SendGetDailySuperValueFreeGiftReq() => Request(new CSGetDailySuperValueFreeGiftReq());

    public void IslandGiftDrawReq() => Request(new CSIslandGiftDrawReq(), GameEvent.Get<IWelfareUI>().SendTruningGiftData, awards: false);

    public void WeekendCommodityFillReq(uint pack, uint pick, uint box) =>
        Request(
            new CSWeekendCommodityFillReq
            {
                CommodityID = pack,
                ItemBoxID = box,
                ItemID = (int)pick,
            }
        );

    public void WeekendCommodityBuyReq(uint pack) => Request(new CSWeekendCommodityBuyReq { CommodityID = pack });

    public void ChangeCustomBagReq(uint bag, uint box, uint what) =>
        Request(
            new CSChangeCustomBagReq
            {
                BagID = bag,
                ItemBoxID = box,
                ItemBoxType = (int)ItemBoxType.Chosen,
                BootyID = what,
            }
        );

    public void GetFreeReq(uint bag) => Request(new CSGetCustomBagFreeAwardReq { BagID = bag });

    public void DiamondDiyChangeReq(uint bag, uint box, uint what) =>
        Request(
            new CSChangeDiamondDiyReq
            {
                BagID = bag,
                ItemBoxID = box,
                ItemBoxType = (int)ItemBoxType.Chosen,
                BootyID = what,
            }
        );

    public void DiamondDiyFreeDataReq(uint bag) => Request(new CSGetDiamondDiyAwardReq { BagID = bag });

    public void FreeBuyActBuyReq(int offer) => Request(new CSFreeBuyActBuyReq { AwardItemID = offer });

    public void FreeGetActBuyReq(int offer) => Request(new CSFreeBuyActReturnAwardReq { AwardItemID = offer });

    public void SendSpecialSaleGiftBuyReq() => Request(new CSResSpecialSaleBuyReq());

    public void SendGetSuperValueFundAwardReq(int day) => Request(new CSReceiveSuperValueFundAwardReq { LoginDay = day });

    public void SendGetGrowFundAwardReq(int level) => Request(new CSReceiveGrowFundAwardReq { RoleLevel = level });

    public void SingleChargeAwardReq(int goods) => Request(new CSSingleChargeAwardReq { GoodID = goods });

    /// <param name="isDaily">For one day, not for so many.</param>
    public void LianXuAwardReq(bool isDaily, int day, int diamond) =>
        Request(
            new CSGetLianXuChargeAwardReq
            {
                IsDaily = (byte)(isDaily ? 1 : 0),
                Day = day,
                Diamond = diamond,
            }
        );

    public void GetNewLianXuChargeDayRewardReq(int day) => Request(new CSGetNewLianXuChargeAwardReq { Day = day });

    public void GetTianTianChargeDayRewardReq(int day) => Request(new CSGetTianTianChargeAwardReq { Day = day });

    public void GetSeniorLianXuChargeDayRewardReq(int day) => Request(new CSGetSeniorLianXuChargeAwardReq { Day = day });

    public void SendFirstChargeGiftAwardReq() => Request(new CSFirstChargeGiftAwardReq(), _ => DZylLib.DealMessage(FirstChargeReport, ""));

    public void SendSecondChargeGiftAwardReq() => Request(new CSSecondChargeGiftAwardReq());

    // ---- stargazing; 0 asks for all that can be taken

    public void ReceiveAstrologyRechargeReq(uint tier) => Request(new CSReceiveAstrologyRechargeReq { DangCi = tier });

    public void ReceiveAstrologyConsumeReq(uint tier) => Request(new CSReceiveAstrologyConsumeReq { DangCi = tier });

    public void ReceiveAstrologyTaskReq(uint task) => Request(new CSReceiveAstrologyTaskReq { TaskID = task });

    public void AstrologyActBoxRewardReq(uint times) => Request(new CSAstrologyActBoxRewardReq { Times = times });

    public void AstrologyActExchangeReq(uint goods, uint count) =>
        Request(new CSAstrologyActExchangeReq { ExchangeID = goods, ExchangeCnt = count });

    /// <summary>What it won is shown when the stars stand still.</summary>
    public void AstrologyActDrawReq(bool several) =>
        Request(
            new CSAstrologyActDrawReq { DrawType = (byte)(several ? AstrologyDrawType.Multiple : AstrologyDrawType.Single) },
            reply => GameEvent.Get<IAstrologyActUI>().OnDrawnSuccess(reply.LastHitCellID, reply.BootyAwardList),
            awards: false
        );

    // ---- activities that send their data on request only

    public void SendGetCumuChargeConfReq() => Send(new CSGetCumuChargeConfReq());

    public void SendGetCumuChargeDataReq() => Send(new CSGetCumuChargeDataReq());

    public void CustomBagDataReq() => Send(new CSCustomBagDataReq());

    public void DiamondDiyDataReq() => Send(new CSDiamondDiyDataReq());

    // ---- the seven days

    public void ReqDrawnCarnivalTaskAward(uint taskID, uint taskSubID) =>
        Request(new CSDrawnCarnivalTaskAwardReq { TaskID = taskID, TaskSubID = taskSubID });

    public void ReqDrawnCarnivalTaskCntAward(int taskCnt) => Request(new CSDrawnCarnivalTaskCntAwardReq { TaskCnt = taskCnt });

    public void ReqBuyCarnivalGift(uint taskID, uint taskSubID, int giftID) =>
        Request(
            new CSBuyCarnivalGiftReq
            {
                GiftID = giftID,
                TaskID = taskID,
                TaskSubID = taskSubID,
            }
        );

    // ---- cards for a week

    public void ChangeLuckyWeekCardReq(uint day, uint option) => Request(new CSChangeLuckyWeekCardReq { Day = day, BootyID = option });

    public void LuckyWeekCardAwardReq(int day) => Request(new CSLuckyWeekCardAwardReq { Day = day });

    public void ClickLuckyWeekReq() => Request(new CSClickLuckyWeekReq { Reserve = 1 }, wait: false);

    public void BuyDiamondWeekReq() => Request(new CSBuyDiamondWeekReq());

    public void ChangeDiamondWeekCardReq(uint day, uint option) => Request(new CSChangeDiamondWeekCardReq { Day = day, BootyID = option });

    public void DiamondWeekCardAwardReq(int day) => Request(new CSDiamondWeekCardAwardReq { Day = day });

    public void ClickDiamondWeekCardReq() => Request(new CSClickDiamondWeekReq { Reserve = 1 }, wait: false);
}
