using net;
using static net.TurnTableType;

namespace Game.Tests;

/// <summary>What the client makes of what machines that draw prizes tell it.</summary>
[Collection("game")]
public class DrawDataTests : IDisposable
{
    static LuckWheelDataMgr Wheel => LuckWheelDataMgr.Instance;
    static XianJunBaoKuDataMgr Treasury => XianJunBaoKuDataMgr.Instance;

    public void Dispose() => PerRole.Drop();

    [Theory]
    [InlineData(0, 0, 100)]
    [InlineData(250, 1, 50)]
    [InlineData(600, 3, 300)]
    [InlineData(700, 3, 200)]
    [InlineData(1250, 5, 250)]
    public void Diamonds_bring_turns(uint bought, uint turns, uint missing)
    {
        Wheel.HandTurnTableBuyDiamond(new() { ActBuyDiamond = bought });
        Assert.Equal((0u, 0u), (Wheel.GetCurChargeWheelCount(), Wheel.NeedBuyDiamondVal()));
        Wheel.HandChargeTurnTableCfg(
            new()
            {
                CfgCnt = 3,
                ChargeTurnTableCfgList = [Tier(100, 1), Tier(300, 2), Tier(600, 3)],
                StartCircleBuyDiamondVal = 600,
                CircleUnit = 300,
            }
        );
        Assert.Equal((turns, missing), (Wheel.GetCurChargeWheelCount(), Wheel.NeedBuyDiamondVal()));

        static CSChargeTurnTableCfgEntry Tier(uint diamonds, uint turns) => new() { BuyDiamondVal = diamonds, TurnCnt = turns };
    }

    [Fact]
    public void Boxes_taken_are_added_up_until_the_whole_list_comes()
    {
        Taken(1, 10);
        Taken(0, 10, 30);
        Assert.Equal((true, true, false), (Has(10), Has(30), Has(20)));
        Taken(1, 20);
        Assert.Equal((false, true), (Has(10), Has(20)));

        static bool Has(uint turns) => Wheel.GetBoxIsAward((int)TURN_TABLE_TYPE_LUCKY, turns);
        static void Taken(byte total, params uint[] boxes) =>
            Wheel.HandTurnTableBoxAwardData(
                new()
                {
                    Total = total,
                    TurnTableTypeCnt = 1,
                    TurnTableAwardList =
                    [
                        new()
                        {
                            TurnTableType = (uint)TURN_TABLE_TYPE_LUCKY,
                            AwardBoxCnt = (uint)boxes.Length,
                            AwardBoxList = boxes,
                        },
                    ],
                }
            );
    }

    [Theory]
    [InlineData(uint.MaxValue, true)]
    [InlineData(1, false)] // only turns that were paid for wait a day longer
    public void A_free_turn_calls_while_the_wheel_turns(uint end, bool calls)
    {
        const uint lucky = (uint)TURN_TABLE_TYPE_LUCKY;
        GameRun.Until(() => TimeUtil.GetServerSeconds() > 1, "the first second");
        GameRun.Push(
            new CSNotifyActivityOpenConfig
            {
                ActivityCount = 1,
                ActivityList =
                [
                    new()
                    {
                        ActivityType = (int)ResDef.ActivityType.ACTIVITY_TYPE_TURNTABLE,
                        OpenTime = 1,
                        EndTime = end,
                        DelayTime = 86400,
                    },
                ],
            }
        );
        Wheel.HandTurnTableCellList(new() { CellCnt = 1, TurnTableCellList = [new() { TurnTableType = lucky }] });
        Wheel.HandTurnTableParamCfg(new() { TurnTableTypeCnt = 1, TurnTableParamCfgList = [new() { TurnTableType = lucky }] });
        Assert.Equal(calls, Wheel.IsFreeTurnWheel());
        GameRun.Push(new CSNotifyActivityOpenConfig());
    }

    [Theory]
    [InlineData(3, 3, "2 1 0")]
    [InlineData(3, 10, "2 1 0 9 8 7 6 5 4 3")]
    [InlineData(0, 10, "9 8 7 6 5 4 3 2 1 0")]
    [InlineData(0, 0, "")]
    public void The_newest_prize_is_told_first(uint next, uint count, string order)
    {
        Treasury.UpdateRecord(
            new()
            {
                Idx = next,
                GlobalDataCnt = count,
                GlobalDataList = [.. Enumerable.Range(0, (int)count).Select(slot => new CSGlobalXianJunActDataEntry { Name = $"{slot}" })],
            }
        );
        Assert.Equal(order, string.Join(' ', Treasury.GetRecordList().Select(record => record.Name)));
    }
}
