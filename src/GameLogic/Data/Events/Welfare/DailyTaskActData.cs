namespace GameLogic;

/// <summary>The tasks of the day: points that they brought, and boxes which these open.</summary>
public sealed class DailyTaskActData
{
    sealed class State
    {
        public CSNotifyDailyTaskCfg Boxes = new();
        public CSNotifyDailyTaskData Now = new();
    }

    static State S => PerRole<State>.Now;
    static IWelfareUI Windows => GameEvent.Get<IWelfareUI>();

    public int m_activeScore => S.Now.ActiveScore;
    public IReadOnlyList<CSDailyTaskProgressAward> m_progressAwardList => S.Boxes.ProgressAwardList;

    public void Update(CSNotifyDailyTaskCfg m)
    {
        S.Boxes = m;
        Windows.UpdateDailyTaskData();
    }

    public void Update(CSNotifyDailyTaskData m)
    {
        S.Now = m;
        Windows.UpdateDailyTaskData();
    }

    public bool CheckProgressAwardHasGeted(int score) => S.Now.RecvProgressList.Contains(score);

    public bool CheckHaveRedNode() =>
        Ui.IsOpen(FuncType.FUNC_TYPE_DAILY_TASK)
        && (
            BraveRoadDataMgr.Instance.CanGetDailyTaskAward()
            || m_progressAwardList.Any(box => box.ActiveScore <= m_activeScore && !CheckProgressAwardHasGeted(box.ActiveScore))
        );
}
