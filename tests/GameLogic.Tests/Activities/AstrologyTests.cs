using GameLogic;
using net;
using Xunit;

public class AstrologyTests : RoleTest
{
    static AstrologyActData Stars => WelfareDataMgr.Instance.AstrologyActData;

    [Fact]
    public void News_add_to_what_is_known_until_all_is_told_again()
    {
        Stars.Update(
            new CSNotifyAstrologyActCfg
            {
                ChargeCfgCnt = 1,
                ChargeCfgList = [new() { DangCi = 300, AccDiamond = 900 }],
                CreditCfgCnt = 1,
                CreditCfgList =
                [
                    new()
                    {
                        ExchangeID = 1,
                        Credit = 10,
                        LimitCnt = 2,
                    },
                ],
            }
        );
        Stars.Update(
            new CSNotifyAstrologyActData
            {
                IsTotal = 1,
                ChargeDiamond = 299,
                Credit = 10,
                TaskCnt = 1,
                TaskList = [new() { TaskID = 5, Progress = 1 }],
            }
        );
        Assert.Equal((false, true, false), (Stars.CheckHasCanGetAwardRechargeDangci(), Stars.CheckCanExchange(), Stars.CanGetTaskAward(5)));
        Stars.Update(
            new CSNotifyAstrologyActData
            {
                ChargeDiamond = 300,
                Credit = 10,
                TaskCnt = 2,
                TaskList = [new() { TaskID = 5 }, new() { TaskID = 5, CompleteTime = 1 }],
                CreditDataCnt = 1,
                CreditDataList = [new() { ExchangeID = 1, ExchangeCnt = 2 }],
            }
        );
        Assert.Equal((true, false, true), (Stars.CheckHasCanGetAwardRechargeDangci(), Stars.CheckCanExchange(), Stars.CanGetTaskAward(5)));
        Stars.Update(
            new CSNotifyAstrologyActData
            {
                ChargeDiamond = 300,
                RewardedChargeCnt = 1,
                RewardedChargeList = [300],
            }
        );
        Assert.False(Stars.CheckHasCanGetAwardRechargeDangci());
        Stars.Update(new CSNotifyAstrologyActData { IsTotal = 1, ChargeDiamond = 300 });
        Assert.Equal((true, false), (Stars.CheckHasCanGetAwardRechargeDangci(), Stars.CanGetTaskAward(5)));
    }
}
