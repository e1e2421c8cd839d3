namespace GameLogic;

/// <summary>What the player asks for at the festival. New state arrives by itself.</summary>
public sealed class HolidayActNetMgr : NetModule<HolidayActNetMgr>
{
    static HolidayActDataMgr Data => HolidayActDataMgr.Instance;

    public override void Init()
    {
        On<CSNotifyFestActCfg>(Data.Update);
        On<CSGetFestCumuConsumeConfRes>(Data.Update);
        On<CSGetFestCumuConsumeDataRes>(Data.Update);
        On<CSGetFestCumuChargeConfRes>(Data.Update);
        On<CSGetFestCumuChargeDataRes>(Data.Update);
        On<CSNotifyFestLianXuChargeCfg>(Data.Update);
        On<CSNotifyFestLianXuChargeData>(Data.Update);
        On<CSNfFestLianXuChargeAwardData>(Data.Update);
        On<CSNotifyFestLevelLimitGiftCfg>(Data.Update);
        On<CSNotifyFestLevelLimitGiftData>(Data.Update);
        On<CSNotifyFestivalJiziCfg>(Data.Update);
        On<CSNotifyFestivalJiziData>(Data.Update);
    }

    public void SendGetCumuChargeConfReq() => Send(new CSGetFestCumuChargeConfReq());

    public void SendGetCumuChargeDataReq() => Send(new CSGetFestCumuChargeDataReq());

    public void SendGetCumuChargeAwardReq(int money) => Request(new CSGetFestCumuChargeAwardReq { CumuMoney = money });

    public void CumuConsumeAwardReq(int level) => Request(new CSGetFestCumuConsumeAwardReq { CumuMoneyLevel = level });

    public void LianXuAwardReq(bool isDaily, int day, int diamond) =>
        Request(
            new CSGetFestLianXuChargeAwardReq
            {
                IsDaily = (byte)(isDaily ? 1 : 0),
                Day = day,
                Diamond = diamond,
            },
            _ => GameEvent.Get<IHolidayActUI>().GetLianXuAwardSucc()
        );

    public void SendLevelLimitGiftBuyReq(uint pack) => Request(new CSFestLevelLimitGiftBuyReq { DangWei = pack });

    public void SendFestivalExchangeExchangeReq(uint prize, uint times) =>
        Request(new CSFestivalJiziExchangeReq { DangWei = prize, ExchangeCnt = times });
}
