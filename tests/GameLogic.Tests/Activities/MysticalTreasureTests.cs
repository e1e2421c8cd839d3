using GameLogic;
using net;
using Xunit;

public class MysticalTreasureTests : RoleTest
{
    static MysticalTreasureDataMgr Orb => MysticalTreasureDataMgr.Instance;

    [Fact]
    public void Each_search_has_its_price_until_all_are_found()
    {
        Orb.Update(
            new CSNotifyJiangHuActCfg
            {
                CellCnt = 2,
                CellList = [new() { CellID = 1 }, new() { CellID = 2 }],
                ConsumeCnt = 2,
                ConsumeList = [new() { FindCnt = 1, MoneyCnt = 10 }, new() { FindCnt = 2, MoneyCnt = 20 }],
            }
        );
        Assert.Equal((10u, -1, false), (Orb.GetConsumeEntry()?.MoneyCnt, Orb.GetAwardCellId(), Orb.IsAllFound));
        Orb.Update(new CSNotifyJiangHuActData { PurchasedCnt = 1, BootyList = [new() { CellID = 2 }] });
        Assert.Equal((20u, 2, true, false), (Orb.GetConsumeEntry()?.MoneyCnt, Orb.GetAwardCellId(), Orb.IsFound(2), Orb.IsFound(1)));
        Orb.Update(new CSNotifyJiangHuActData { PurchasedCnt = 2, BootyList = [new() { CellID = 2 }, new() { CellID = 1 }] });
        Assert.Equal(
            (null, 1, true, false),
            (Orb.GetConsumeEntry()?.MoneyCnt, Orb.GetAwardCellId(), Orb.IsAllFound, Orb.CurrencyAndItemCheck())
        );
    }
}
