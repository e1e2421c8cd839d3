using GameLogic;
using net;
using Xunit;

public class TaskTests : RoleTest
{
    static ActivityTaskDataMgr Tasks => ActivityTaskDataMgr.Instance;

    static void Plan(bool all, params (int id, int goal)[] tasks) =>
        Tasks.OnUpdateActivityTaskCfg(
            new()
            {
                IsAll = (byte)(all ? 1 : 0),
                TaskCount = tasks.Length,
                TaskList =
                [
                    .. tasks.Select(t => new CSTaskConfigEntry
                    {
                        TaskType = 1,
                        TaskID = t.id,
                        MaxProgress = t.goal,
                    }),
                ],
            }
        );

    static void Tell(params (uint id, uint progress, uint done, byte drawn)[] tasks) =>
        Tasks.OnUpdateActivityTaskData(
            new()
            {
                TaskCount = (uint)tasks.Length,
                TaskData =
                [
                    .. tasks.Select(t => new CSTaskEntry
                    {
                        TaskType = 1,
                        TaskID = t.id,
                        CurProgress = t.progress,
                        CompleteTime = t.done,
                        HaveDrawn = t.drawn,
                    }),
                ],
            }
        );

    [Fact]
    public void What_can_be_claimed_stands_first_and_what_was_claimed_last()
    {
        Plan(true, (1, 5), (2, 5), (3, 5), (4, 5), (5, 5));
        Tell((1, 5, 9, 1), (2, 1, 0, 0), (3, 5, 0, 0), (5, 5, 9, 0));
        Assert.Equal([5, 3, 2, 4, 1], Tasks.GetActivityTaskCfgByType(1, true)!.Select(task => task.TaskID));
        Assert.Equal([5, 3, 2, 4, 1], Tasks.GetActivityTaskCfgByType(1, false)!.Select(task => task.TaskID));
        Assert.Equal(
            (true, false, true, true),
            (Tasks.CheckTaskComplete(1, 5), Tasks.CheckTaskComplete(1, 3), Tasks.CheckTaskFinish(1, 3), Tasks.CheckTaskReceive(1, 1))
        );
    }

    [Fact]
    public void A_known_task_keeps_its_text_and_takes_new_progress()
    {
        Plan(true, (1, 5));
        Plan(false, (1, 99), (2, 7));
        Assert.Equal([5, 7], Tasks.GetActivityTaskCfgByType(1, false)!.Select(task => task.MaxProgress));
        Tell((1, 1, 0, 0));
        Tell((1, 3, 0, 0), (2, 7, 1, 0));
        Assert.Equal([3, 7], Tasks.GetActivityTaskDataByType(1)!.Select(task => (int)task.CurProgress));
        Tasks.OnCleanTaskData(new() { TaskType = 1 });
        Assert.Null(Tasks.GetActivityTaskDataByType(1));
        Assert.Equal(
            (false, false, 2),
            (Tasks.CheckTaskComplete(1, 2), Tasks.CheckTaskReceive(1, 2), Tasks.GetActivityTaskCfgByType(1, true)!.Count)
        );
    }
}
