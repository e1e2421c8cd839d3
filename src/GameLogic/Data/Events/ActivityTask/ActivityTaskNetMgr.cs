namespace GameLogic;

public sealed class ActivityTaskNetMgr : NetModule<ActivityTaskNetMgr>
{
    static ActivityTaskDataMgr Data => ActivityTaskDataMgr.Instance;

    public override void Init()
    {
        On<CSTaskConfigData>(Data.OnUpdateActivityTaskCfg);
        On<CSNotifyTaskData>(Data.OnUpdateActivityTaskData);
        On<CSNotifyCleanTask>(Data.OnCleanTaskData);
    }

    public void GetTaskRewardReq(int taskType, uint taskId) => Request(new CSGetTaskAwardReq { TaskType = taskType, TaskID = taskId });

    public void TaskOpenNextStageReq(int activity, int taskType, int stage) =>
        Request(
            new CSTaskOpenNextStageReq
            {
                ActiveSubID = activity,
                TaskType = taskType,
                NextStage = stage,
            }
        );

    public void GetAllTaskAwardReq(int taskType) =>
        Request(new CSGetAllTaskAwardReq { TaskType = taskType }, _ => GameEvent.Get<IHarvestCeremonyUI>().HarvestGetAllEchoTaskRes());
}
