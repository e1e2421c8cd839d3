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

    static State Current => PerRole<State>.Now;

    public CSNotifyNewGuidTaskData? GetCurGuideTaskData => Current.Current;

    /// <summary>The server has heard of it; it says so itself with its next news.</summary>
    public void UpdateClickState(bool click) => Current.Clicked = click;

    public CSNewGuidTaskCfgEntry? GetTaskInfoById(int taskId) => Current.Tasks[taskId];

    public bool CheckTaskAwardIsHave() => Current.Current is { CompleteTime: not 0, HaveReceive: 0 };

    /// <summary>Today's click is still due.</summary>
    public bool IsTodayFirstClick() => Current.Current is { IsClick: not 1 } && !Current.Clicked;

    public void UpdateNewGuideTaskCfg(CSNotifyNewGuidTaskCfg cfg) =>
        Current.Tasks.Update(true, cfg.TaskDataList.Take(cfg.TaskDataCnt).DistinctBy(task => task.TaskID));

    public void UpdateNewGuideTaskData(CSNotifyNewGuidTaskData? data)
    {
        (Current.Current, Current.Clicked) = (data ?? Current.Current, false);
        GameEvent.Get<IGuideTaskUI>().RefreshGuideTaskData();
    }

    public void ClearTaskData()
    {
        Current.Tasks.Update(true, []);
        Current.Current = null;
    }
}
