namespace GameLogic;

/// <summary>The tasks of the day: points that they brought, and boxes which these open.</summary>
public sealed class DailyTaskActData
{
    sealed class State
    {
        public CSNotifyDailyTaskCfg Boxes = new();
        public CSNotifyDailyTaskData Now = new();
    }

    static State Current => PerRole<State>.Now;
    static IWelfareUI Windows => GameEvent.Get<IWelfareUI>();

    public int m_activeScore => Current.Now.ActiveScore;
    public IReadOnlyList<CSDailyTaskProgressAward> m_progressAwardList => Current.Boxes.ProgressAwardList;

    public void Update(CSNotifyDailyTaskCfg m)
    {
        Current.Boxes = m;
        Windows.UpdateDailyTaskData();
    }

    public void Update(CSNotifyDailyTaskData m)
    {
        Current.Now = m;
        Windows.UpdateDailyTaskData();
    }

    public bool CheckProgressAwardHasGeted(int score) => Current.Now.RecvProgressList.Contains(score);

    public bool CheckHaveRedNode() =>
        Game.IsOpen(FuncType.FUNC_TYPE_DAILY_TASK)
        && (
            BraveRoadDataMgr.Instance.CanGetDailyTaskAward()
            || m_progressAwardList.Any(box => box.ActiveScore <= m_activeScore && !CheckProgressAwardHasGeted(box.ActiveScore))
        );
}
