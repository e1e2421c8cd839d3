namespace GameLogic;

/// <summary>Task lists of timed activities: what there is to do, how far the role is, and which stages it has reached.</summary>
public sealed class ActivityTaskDataMgr : BaseLogicSys<ActivityTaskDataMgr>
{
    sealed class State
    {
        public readonly Dictionary<int, List<CSTaskConfigEntry>> Tasks = [];
        public readonly Dictionary<int, List<CSTaskEntry>> Progress = [];
        public readonly Dictionary<int, List<CSStageEntry>> Stages = [];
    }

    static State Current => PerRole<State>.Now;

    static List<T> Of<T>(Dictionary<int, List<T>> lists, int type)
    {
        if (!lists.TryGetValue(type, out var list))
            lists[type] = list = [];
        return list;
    }

    static void Put<T>(List<T> list, T item, Predicate<T> same)
    {
        int at = list.FindIndex(same);
        if (at < 0)
            list.Add(item);
        else
            list[at] = item;
    }

    // ---- pushes

    /// <summary>A task that is known stays as it was.</summary>
    public void OnUpdateActivityTaskCfg(CSTaskConfigData m)
    {
        if (m.IsAll != 0)
            Current.Tasks.Clear();
        foreach (var task in m.TaskList)
        {
            var list = Of(Current.Tasks, task.TaskType);
            if (!list.Exists(known => known.TaskID == task.TaskID))
                list.Add(task);
        }
        GameEvent.Get<ICommUI>().OnActivityTaskCfgUpdate();
        GameEvent.Get<IBraveRoadUI>().BraveDataUpdate();
        GameEvent.Get<IHarvestCeremonyUI>().HarvestAllDataUpdate();
    }

    public void OnUpdateActivityTaskData(CSNotifyTaskData m)
    {
        if (m.IsAll != 0)
        {
            Current.Progress.Clear();
            Current.Stages.Clear();
        }
        foreach (var task in m.TaskData)
            Put(Of(Current.Progress, task.TaskType), task, known => known.TaskID == task.TaskID);
        foreach (var stage in m.StageList)
            Put(Of(Current.Stages, stage.TaskType), stage, known => known.TaskStage == stage.TaskStage);
        HarvestCeremonyDataMgr.Instance.UpdateStage();
        SystemPrivilegeDataMgr.Instance.CheckRed();
        GameEvent.Get<ICommUI>().OnActivityTaskDataUpdate();
        GameEvent.Get<IBraveRoadUI>().BraveRoadTaskDataUpdate();
        GameEvent.Get<IHarvestCeremonyUI>().TaskDataUpdate();
    }

    public void OnCleanTaskData(CSNotifyCleanTask m) => Current.Progress.Remove(m.TaskType);

    // ---- questions

    /// <param name="needSort">To be claimed, then finished, then under way, then claimed; the list stays so.</param>
    public List<CSTaskConfigEntry>? GetActivityTaskCfgByType(int type, bool needSort)
    {
        if (!Current.Tasks.TryGetValue(type, out var list) || !needSort)
            return list;
        return Current.Tasks[type] = [
            .. list.OrderBy(task =>
                (
                    !CheckTaskComplete(type, task.TaskID),
                    CheckTaskReceive(type, task.TaskID),
                    !CheckTaskFinish(type, task.TaskID),
                    task.TaskID
                )
            ),
        ];
    }

    public CSTaskConfigEntry? GetActivityTaskCfgByTypeAndId(int type, int taskId) =>
        Current.Tasks.GetValueOrDefault(type)?.Find(task => task.TaskID == taskId);

    public List<CSTaskEntry>? GetActivityTaskDataByType(int type) => Current.Progress.GetValueOrDefault(type);

    public CSTaskEntry? GetActivityTaskDataByTypeAndId(int type, int taskId) =>
        Current.Progress.GetValueOrDefault(type)?.Find(task => task.TaskID == taskId);

    public List<CSStageEntry>? GetActivityTaskStageByType(int type) => Current.Stages.GetValueOrDefault(type);

    /// <summary>No more than it asks for.</summary>
    public long GetProgress(CSTaskConfigEntry task) =>
        Math.Min(GetActivityTaskDataByTypeAndId(task.TaskType, task.TaskID)?.CurProgress ?? 0, task.MaxProgress);

    /// <summary>Its reward waits.</summary>
    public bool CheckTaskComplete(int taskType, int taskId) =>
        GetActivityTaskDataByTypeAndId(taskType, taskId) is { CompleteTime: not 0, HaveDrawn: 0 };

    /// <summary>Its reward has been taken.</summary>
    public bool CheckTaskReceive(int taskType, int taskId) => GetActivityTaskDataByTypeAndId(taskType, taskId) is { HaveDrawn: not 0 };

    /// <summary>Nothing is left to do, even if the server has not said so yet.</summary>
    public bool CheckTaskFinish(int taskType, int taskId) =>
        GetActivityTaskDataByTypeAndId(taskType, taskId) is { } task
        && GetActivityTaskCfgByTypeAndId(taskType, taskId) is { } row
        && task.CurProgress >= row.MaxProgress;
}
