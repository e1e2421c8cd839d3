namespace GameLogic;

/// <summary>The tasks that lead a new player on, one at a time.</summary>
public sealed class BeginnerGuideDataMgr : BaseLogicSys<BeginnerGuideDataMgr>
{
    sealed class State
    {
        public readonly KeyedList<int, CSNewGuidTaskCfgEntry> Tasks = new(task => task.TaskID);
        public CSNotifyNewGuidTaskData? Current;
        public bool Clicked;
    }

    static State S => PerRole<State>.Now;

    public CSNotifyNewGuidTaskData? GetCurGuideTaskData => S.Current;

    /// <summary>The server has heard of it; it says so itself with its next news.</summary>
    public void UpdateClickState(bool click) => S.Clicked = click;

    public CSNewGuidTaskCfgEntry? GetTaskInfoById(int taskId) => S.Tasks[taskId];

    public bool CheckTaskAwardIsHave() => S.Current is { CompleteTime: not 0, HaveReceive: 0 };

    /// <summary>Today's click is still due.</summary>
    public bool IsTodayFirstClick() => S.Current is { IsClick: not 1 } && !S.Clicked;

    public void UpdateNewGuideTaskCfg(CSNotifyNewGuidTaskCfg cfg) =>
        S.Tasks.Update(true, cfg.TaskDataList.Take(cfg.TaskDataCnt).DistinctBy(task => task.TaskID));

    public void UpdateNewGuideTaskData(CSNotifyNewGuidTaskData? data)
    {
        (S.Current, S.Clicked) = (data ?? S.Current, false);
        GameEvent.Get<IGuideTaskUI>().RefreshGuideTaskData();
    }

    public void ClearTaskData()
    {
        S.Tasks.Update(true, []);
        S.Current = null;
    }
}
