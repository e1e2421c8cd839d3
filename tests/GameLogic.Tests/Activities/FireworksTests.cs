using GameLogic;
using net;
using Xunit;

public class FireworksTests : RoleTest
{
    static FireworksDataMgr Night => FireworksDataMgr.Instance;

    static void Plan(params (uint Group, uint Town, uint Own)[] boxes) =>
        Night.Update(
            new CSNotifyYanHuaActCfg
            {
                StageBootyCfgCnt = (uint)boxes.Length,
                StageBootyCfgList =
                [
                    .. boxes.Select(box => new CSYanHuaActStageBootyCfgEntry
                    {
                        Group = box.Group,
                        SvrTarget = box.Town,
                        PersonalTarget = box.Own,
                    }),
                ],
            }
        );

    [Theory]
    [InlineData(999, 50, 1, 1, false)]
    [InlineData(1000, 15, 2, 2, false)] // nothing to take: where the town is
    [InlineData(1500, 20, 2, 2, true)]
    public void A_group_opens_when_the_town_has_lit_the_one_before(uint town, int own, uint open, uint shown, bool rightIsRed)
    {
        Plan((1, 500, 5), (1, 1000, 10), (2, 1500, 20));
        Night.Update(new CSNotifyPlayerStageBootyRecord());
        Night.Update(new CSNotifyPlayerStageBootyRecord { RecordCnt = 2, StageList = [5, 10] });
        Night.Update(new CSNotifyPlayerGetYanHuaItemCnt { SvrTotalItemCnt = town, PlayerGetItemCnt = own });
        Assert.Equal(
            (open, shown, rightIsRed, false),
            (Night.GetNowMaxGroup(), Night.GetNowShowGroup(), Night.CheckIsleftOfRightRed(1, false), Night.CheckIsleftOfRightRed(2, true))
        );
    }

    [Fact]
    public void Taken_boxes_are_only_added_until_none_are_told()
    {
        Plan((1, 1, 1), (1, 1, 2));
        Night.Update(new CSNotifyPlayerGetYanHuaItemCnt { SvrTotalItemCnt = 1, PlayerGetItemCnt = 2 });
        Night.Update(new CSNotifyPlayerStageBootyRecord { RecordCnt = 1, StageList = [1] });
        Night.Update(new CSNotifyPlayerStageBootyRecord { RecordCnt = 1, StageList = [2] });
        Assert.False(Night.CheckCanGetReward());
        Night.Update(new CSNotifyPlayerStageBootyRecord());
        Assert.True(Night.CheckCanGetReward());
    }
}
