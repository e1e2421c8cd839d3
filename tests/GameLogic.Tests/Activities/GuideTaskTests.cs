using GameLogic;
using net;
using Xunit;

public class GuideTaskTests : RoleTest
{
    static BeginnerGuideDataMgr Tasks => BeginnerGuideDataMgr.Instance;

    [Theory]
    [InlineData(0u, 0, 0, false, true)]
    [InlineData(9u, 0, 1, true, false)]
    [InlineData(9u, 1, 1, false, false)]
    public void An_award_waits_from_completion_until_it_is_taken(uint completed, byte taken, byte clicked, bool waits, bool clickDue)
    {
        Tasks.UpdateNewGuideTaskData(
            new()
            {
                TaskID = 1,
                CompleteTime = completed,
                HaveReceive = taken,
                IsClick = clicked,
            }
        );
        Assert.Equal((waits, clickDue), (Tasks.CheckTaskAwardIsHave(), Tasks.IsTodayFirstClick()));
        Tasks.UpdateNewGuideTaskData(null);
        Assert.Equal(1, Tasks.GetCurGuideTaskData?.TaskID);
    }

    [Fact]
    public void The_first_of_two_tasks_with_one_id_stays()
    {
        Tasks.UpdateNewGuideTaskCfg(
            new() { TaskDataCnt = 2, TaskDataList = [new() { TaskID = 4, SortNo = 1 }, new() { TaskID = 4, SortNo = 2 }] }
        );
        Assert.Equal(1, Tasks.GetTaskInfoById(4)?.SortNo);
        Tasks.UpdateNewGuideTaskCfg(new());
        Assert.Null(Tasks.GetTaskInfoById(4));
    }
}
