using GameLogic;
using net;
using Xunit;

public class AdvancedTreasureTests : RoleTest
{
    static AdvancedTreasureDataMgr Wheel => AdvancedTreasureDataMgr.Instance;

    [Theory]
    [InlineData(0, true)]
    [InlineData(1, false)]
    public void The_free_draw_comes_back_after_its_time(int early, bool free)
    {
        TimeUtil.SetServerTime(2_000_000_000, 0);
        Wheel.UpdateAdTreasureParamCfg(new() { ParamCnt = 1, ParamList = [new() { FuncID = 104, FuncValue = 86400 }] });
        Wheel.UpdateAdTreasureActData(new() { LastFreeTime = (uint)(2_000_000_000 - 86400 + early) });
        Assert.Equal(free, Wheel.CheckCanFreeTurn());
    }

    [Theory]
    [InlineData(49, false, false)]
    [InlineData(50, false, true)]
    [InlineData(50, true, false)]
    public void A_box_waits_from_its_count_on_until_it_is_taken(int draws, bool taken, bool waits)
    {
        Wheel.UpdateAdTreasureAccCfg(new() { CfgCnt = 1, CfgList = [new() { TotalLotteryCnt = 50 }] });
        Wheel.UpdateAdTreasureActData(
            new()
            {
                LotteryCnt = draws,
                LotteryDrawAwardCnt = taken ? 1 : 0,
                LotteryDrawAwardList = taken ? [50] : [],
            }
        );
        Assert.Equal(waits, Wheel.CheckHaveCanTakeBox());
    }

    [Fact]
    public void The_hit_is_a_place_on_its_layer_and_an_empty_draw_changes_nothing()
    {
        Assert.Equal((null, -1), (Wheel.GetOneLayerCfg(1), Wheel.GetAwardTargetID(1)));
        Wheel.UpdateAdTreasurePoolCfg(
            new()
            {
                CfgCnt = 4,
                CfgList =
                [
                    new() { Rank = 1, AwardNO = 5 },
                    new() { Rank = 2, AwardNO = 1 },
                    new() { Rank = 1, AwardNO = 7 },
                    new() { Rank = 1, AwardNO = 9 },
                ],
            }
        );
        Wheel.UpdateBootyAward(
            new()
            {
                HitList = new() { HitGridCnt = 1, HitGridList = [7] },
                BootyAwardList = new() { AwardItemCnt = 1 },
            }
        );
        Assert.Equal((1, -1), (Wheel.GetAwardTargetID(1), Wheel.GetAwardTargetID(2)));
        Wheel.UpdateBootyAward(new());
        Assert.Equal((1, 1), (Wheel.GetAwardTargetID(1), Wheel.AwardList!.AwardItemCnt));
    }

    [Fact]
    public void Options_come_from_the_first_pool_and_the_first_of_an_id_stays()
    {
        static CSAdvancedTreasureOptCfgEntry Pool(uint id, params (uint award, int item)[] options) =>
            new()
            {
                PoolID = id,
                AwardList =
                [
                    .. options.Select(option => new CSAdvancedTreasureOptEntry
                    {
                        AwardID = option.award,
                        BootyAwardList = new() { AwardItemCnt = 1, AwardItem = [new() { AwardItemID = option.item }] },
                    }),
                ],
            };
        Wheel.UpdateAdTreasureOptCfg(new() { CfgCnt = 2, CfgList = [Pool(2, (8, 80)), Pool(1, (3, 30), (3, 31), (4, 40))] });
        Assert.Equal([3u, 4u], Wheel.GetOptEntryDic.Keys);
        Assert.Equal((3u, 0u, 0u), (Wheel.GetAwardIDByItemId(30), Wheel.GetAwardIDByItemId(31), Wheel.GetAwardIDByItemId(80)));
    }
}
