using GameLogic;
using net;
using Xunit;

public class SevenDayTests : RoleTest
{
    static SevenDayHappyDataMgr Week => SevenDayHappyDataMgr.Instance;

    /// <summary>Worlds number and sort their tasks as they like.</summary>
    [Fact]
    public void A_day_shows_all_its_goals_and_all_its_gifts_whatever_tasks_they_belong_to()
    {
        Week.Update(
            new CSNotifyCarnivalTaskCfg
            {
                CfgList = [new() { TaskID = 3, Days = 1 }, new() { TaskID = 4, Days = 1 }, new() { TaskID = 5, Days = 2 }],
            }
        );
        Week.Update(
            new CSNotifyCarnivalSubTaskCfg
            {
                CfgList =
                [
                    new() { TaskID = 3, TaskSubID = 1 },
                    new()
                    {
                        TaskID = 3,
                        TaskSubID = 2,
                        LimitCnt = 1,
                        GiftBootyList = new() { AwardItem = [new()] },
                    },
                    new() { TaskID = 4, TaskSubID = 1 },
                    new() { TaskID = 5, TaskSubID = 1 },
                ],
            }
        );
        Week.Update(new CSNotifyCarnivalTaskData { ActDayIdx = 1 });

        Assert.Equal([(3u, 1u), (4u, 1u)], Week.RowsOf(1, gifts: false).Select(row => (row.TaskID, row.TaskSubID)));
        Assert.Equal([(3u, 2u)], Week.RowsOf(1, gifts: true).Select(row => (row.TaskID, row.TaskSubID)));
        Assert.Equal((false, true), (Week.CheckDayHasRed(1, gifts: false), Week.CheckDayHasRed(1, gifts: true)));
    }
}
