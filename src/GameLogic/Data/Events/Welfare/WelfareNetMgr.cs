namespace GameLogic;

/// <summary>Requests and pushes of the benefits. What a claim changes comes by push.</summary>
public sealed class WelfareNetMgr : NetModule<WelfareNetMgr>
{
    const int SecondDayReport = 28,
        FirstChargeReport = 27;

    static WelfareDataMgr D => WelfareDataMgr.Instance;

    public override void Init()
    {
        On<CSGetDailySignActDataRes>(D.UpdateSignInData);
        On<CSGetDailyLuxurySignActDataRes>(D.UpdateSuperSignInData);
        On<CSNotifyDailyTaskCfg>(D.DailyTaskActData.Update);
        On<CSNotifyDailyTaskData>(D.DailyTaskActData.Update);
        On<CSNotifyAstrologyActCfg>(D.AstrologyActData.Update);
        On<CSNotifyAstrologyActData>(D.AstrologyActData.Update);
        On<CSNotifyAstrologyActDrawnRecord>(D.AstrologyActData.Update);
        On<CSNotifyRiceFullActCfg>(D.FullRiceActData.Update);
        On<CSNotifyRiceFullActData>(D.FullRiceActData.Update);
        On<CSNotifyFestivalSignActCfg>(D.Update);
        On<CSNotifyFestivalSignActData>(D.Update);
        On<CSGetCumuConsumeConfRes>(D.Update);
        On<CSGetCumuConsumeDataRes>(D.Update);
        On<CSGetCumuChargeConfRes>(D.Update);
        On<CSGetCumuChargeDataRes>(D.Update);
        On<CSNotifyLevelLimitGiftCfg>(D.Update);
        On<CSNotifyLevelLimitGiftData>(D.Update);
        On<CSNotifyChaoZhiLiBaoActCfg>(D.Update);
        On<CSNotifyFestivalExchangeCfg>(D.Update);
        On<CSNotifyFestivalExchangeData>(D.Update);
        On<CSNotifyLianXuChargeActCfg>(D.Update);
        On<CSNotifyLianXuChargeActData>(D.Update);
        On<CSNotifyLianXuChargeAwardData>(D.Update);
        On<CSNotifyNewLianXuChargeActCfg>(D.Update);
        On<CSNotifyNewLianXuChargeActData>(D.Update);
        On<CSNotifyTianTianChargeActCfg>(D.Update);
        On<CSNotifyTianTianChargeActData>(D.Update);
        On<CSNotifySeniorLianXuChargeCfg>(D.Update);
        On<CSNotifySeniorLianXuChargeData>(D.Update);
        On<CSNotifyIslandGiftCfg>(D.Update);
        On<CSNotifyIslandGiftData>(D.Update);
        On<CSNotifyWeekendCommodityConfig>(D.Update);
        On<CSNotifyWeekendGiftData>(D.Update);
        On<CSDeliverWeekendCommodityRes>(m => Ui.ShowAwards(m.BootyAwardList));
        On<CSNotifyDailySuperValueGiftCfg>(D.Update);
        On<CSNotifyDailySuperValueGiftData>(D.UpdateDailySuperValueGiftData);
        On<CSNotifyCustomBagConfig>(D.Update);
        On<CSCustomBagDataRes>(D.Update);
        On<CSNotifyDiamondDiyConfig>(D.Update);
        On<CSDiamondDiyDataRes>(D.Update);
        On<CSNotifySuperValueFundCfg>(D.Update);
        On<CSNotifySuperValueFundData>(D.Update);
        On<CSNotifyGrowFundCfg>(D.Update);
        On<CSNotifyGrowFundData>(D.Update);
        On<CSNotifySingleChargeConfig>(D.SingleChargeActData.UpdateActCfg);
        On<CSNotifySingleChargeData>(D.SingleChargeActData.UpdateActData);
        On<CSNotifyTargetGiftData>(D.UpdateTargetGiftData);
        On<CSNotifyFreeBuyActCfg>(D.Update);
        On<CSNotifyFreeBuyActData>(D.Update);
        On<CSNotifyResSpecialSaleData>(D.Update);
        On<CSNotifyFirstChargeActCfg>(D.Update);
        On<CSNotifyFirstChargeActData>(D.Update);
        On<CSNotifySecondChargeActCfg>(D.Update);
        On<CSNotifySecondChargeActData>(D.Update);
        On<CSNotifyLuxuryFirstChargeActCfg>(D.Update);
        On<CSNotifyLuckyWeekCardCfg>(D.Update);
        On<CSNotifyLuckyWeekCardData>(D.Update);
        On<CSNotifyDiamondWeekCardCfg>(D.Update);
        On<CSNotifyDiamondWeekCardData>(D.Update);
        On<CSNotifyCarnivalTaskCfg>(SevenDayHappyDataMgr.Instance.Update);
        On<CSNotifyCarnivalSubTaskCfg>(SevenDayHappyDataMgr.Instance.Update);
        On<CSNotifyCarnivalIconCfg>(SevenDayHappyDataMgr.Instance.Update);
        On<CSNotifyCarnivalTaskCntAwardCfg>(SevenDayHappyDataMgr.Instance.Update);
        On<CSNotifyCarnivalTaskData>(SevenDayHappyDataMgr.Instance.Update);
        On<CSNotifyChargeBooty>(m =>
        {
            if (m.Result.Ret != 0)
                UISys.Mgr.ShowTipMsg(m.Result);
            else
                Ui.ShowAwards(m.BootyList);
        });
    }

    public void RiceFullActCellReq(uint cell) => Request(new CSRiceFullActCellReq { CellID = cell });

    public void RiceFullActCumuBoxReq(uint box) => Request(new CSRiceFullActCumuBoxReq { NOID = box });

    // ---- sign-in
    public void SignInDataReq() => Request(new CSGetDailySignActDataReq(), D.UpdateSignInData);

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
                ItemBoxType = 1,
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
                ItemBoxType = 1,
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
            new CSAstrologyActDrawReq { DrawType = (byte)(several ? 2 : 1) },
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
