using GameLogic;
using net;
using Xunit;

public class BraveRoadTests : RoleTest
{
    /// <summary>Where the test runs: days are those of the device.</summary>
    static readonly uint Noon = (uint)new DateTimeOffset(new DateTime(2033, 5, 18, 12, 0, 0, DateTimeKind.Local)).ToUnixTimeSeconds();

    static BraveRoadDataMgr Road => BraveRoadDataMgr.Instance;

    static CSBraveRoadData Data(byte part, int score = 0, uint bought = 0, params int[] taken) =>
        new()
        {
            IsAll = part,
            ActivityStartTime = Noon,
            ActivityEndTime = Noon + 9,
            BraveRoadActiveData = new()
            {
                ActiveScore = score,
                ActiveAwardCnt = taken.Length,
                ActiveAwardList = taken,
            },
            RewardOrderData = new() { RewardOrderBuyTime = bought },
        };

    static void Boxes(params (int level, int score)[] boxes) =>
        Road.UpdateActiveScoreRewardConfig(
            new()
            {
                Count = boxes.Length,
                CfgList = [.. boxes.Select(box => new CSActiveAwardConfigEntry { AwardLevel = box.level, ActiveScore = box.score })],
            }
        );

    [Fact]
    public void Boxes_open_with_the_score_and_once()
    {
        Assert.Equal((0, false, false), (Road.MaxActiveScore(), Road.IsCanBuyActiveScore(), Road.CurScoreRewardCanReceive(1)));
        Boxes((1, 100), (2, 200), (3, 300));
        Road.UpdateBraveRoadData(Data(0, 150));
        Assert.Equal(
            (300, true, true, false),
            (Road.MaxActiveScore(), Road.IsCanBuyActiveScore(), Road.CurScoreRewardCanReceive(1), Road.CurScoreRewardCanReceive(2))
        );
        Assert.Equal((true, false), (Road.BuyScoreAfterCanReceive(2, 50), Road.BuyScoreAfterCanReceive(2, 49)));
        Assert.True(Road.CheckActiveRed());
        Road.UpdateBraveRoadData(Data(1, 150, 0, 1));
        Assert.Equal((true, false), (Road.CurScoreRewardReceived(1), Road.CheckActiveRed()));
        Boxes();
        Assert.Equal(3, Road.GetActiveAwardConfigEntries().Count);
    }

    [Fact]
    public void A_push_replaces_only_its_part()
    {
        Road.UpdateBraveRoadData(Data(0, 10, 5));
        Road.UpdateBraveRoadData(Data(2, 99));
        Assert.Equal((10, false), (Road.GetBraveRoadActiveData()!.ActiveScore, Road.IsBuyToken()));
        Road.UpdateBraveRoadData(Data(3, 99, 5));
        Assert.Equal((10, false), (Road.GetBraveRoadActiveData()!.ActiveScore, Road.IsBuyToken()));
    }

    [Theory]
    [InlineData(0, 1, false)]
    [InlineData(12 * 3600 - 1, 1, false)]
    [InlineData(12 * 3600, 2, false)] // midnight
    [InlineData(36 * 3600, 3, true)]
    public void A_gift_waits_from_its_day_on_once_the_order_is_bought(int later, int day, bool waits)
    {
        TimeUtil.SetServerTime((ulong)(Noon + later), 0);
        Road.UpdateTokenConfig(
            new()
            {
                Count = 1,
                CfgList =
                [
                    new()
                    {
                        GiftID = 7,
                        Days = 3,
                        Limit = 2,
                    },
                ],
            }
        );
        Road.UpdateBraveRoadData(Data(0));
        Assert.Equal((day, waits, false), (Road.GetActiveOpenDay(), Road.IsBuyDay(7), Road.CheckTokenRed()));
        Road.UpdateBraveRoadData(Data(0, 0, 5));
        Assert.Equal(waits, Road.CheckTokenRed());
        var taken = Data(2, 0, 5);
        (taken.RewardOrderData.RewardOrderGiftCount, taken.RewardOrderData.RewardOrderGiftList) = (
            1,
            [
                new()
                {
                    GiftID = 7,
                    IsGetFreeGift = 1,
                    BuyCnt = 2,
                },
            ]
        );
        Road.UpdateBraveRoadData(taken);
        Assert.Equal((false, true), (Road.CheckTokenRed(), Road.IsLimitBuyGift(7)));
    }
}
