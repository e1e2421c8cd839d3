using GameLogic;
using net;
using Xunit;

public class MysticalTreasureTests : RoleTest
{
    static MysticalTreasureDataMgr Orb => MysticalTreasureDataMgr.Instance;

    [Fact]
    public void Each_search_has_its_price_and_odds_until_all_are_found()
    {
        Orb.Update(
            new CSNotifyJiangHuActCfg
            {
                CellCnt = 3,
                CellList =
                [
                    new() { CellID = 1, ShowRate = "40%" },
                    new() { CellID = 2, ShowRate = "50%" },
                    new() { CellID = 3, ShowRate = "10%" },
                ],
                ConsumeCnt = 3,
                ConsumeList =
                [
                    new() { FindCnt = 1, MoneyCnt = 10 },
                    new() { FindCnt = 2, MoneyCnt = 20 },
                    new() { FindCnt = 3, MoneyCnt = 30 },
                ],
            }
        );
        Assert.Equal((10u, -1, false), (Orb.GetConsumeEntry()?.MoneyCnt, Orb.GetAwardCellId(), Orb.IsAllFound));
        Orb.Update(new CSNotifyJiangHuActData { PurchasedCnt = 1, BootyList = [new() { CellID = 2 }] });
        Assert.Equal((20u, 2, true, false), (Orb.GetConsumeEntry()?.MoneyCnt, Orb.GetAwardCellId(), Orb.IsFound(2), Orb.IsFound(1)));
        Assert.Equal(["80%", "20%"], Orb.Odds.Select(odds => odds.Rate));
        Orb.Update(
            new CSNotifyJiangHuActData { PurchasedCnt = 3, BootyList = [new() { CellID = 2 }, new() { CellID = 3 }, new() { CellID = 1 }] }
        );
        Assert.Equal(
            (null, 1, true, false),
            (Orb.GetConsumeEntry()?.MoneyCnt, Orb.GetAwardCellId(), Orb.IsAllFound, Orb.CurrencyAndItemCheck())
        );
    }
}
