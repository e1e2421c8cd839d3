namespace GameLogic;

/// <summary>Which timed activities there are, and whether they are open now.</summary>
public sealed class ActivityDataMgr : Singleton<ActivityDataMgr>
{
    readonly List<CSActivityOpenEntry> m_listOpenActivityList = [];

    static long Now => TimeUtil.GetServerSeconds();

    public void OnActivityOpenConfig(CSMsgResult result, CSPkg? msg)
    {
        if (msg?.Body.Message is not CSNotifyActivityOpenConfig push) return;
        m_listOpenActivityList.Clear();
        m_listOpenActivityList.AddRange(((CSNotifyActivityOpenConfig)push.Keep()).ActivityList);
        GameEvent.Get<ICommUI>()!.OnActivityOpenChg();
    }

    public void OnRoleLogout() => m_listOpenActivityList.Clear();

    CSActivityOpenEntry? First(int type) => m_listOpenActivityList.Find(a => a.ActivityType == type);

    public bool IsActivtyOpen(ActivityType type) => IsActivtyOpen((int)type);
    /// <summary>Without an opening time it is always open.</summary>
    public bool IsActivtyOpen(int ActivityType)
        => First(ActivityType) is { } a && (a.OpenTime == 0 || a.OpenTime <= Now && Now <= a.EndTime);
    /// <summary>Open, or lingering after its end.</summary>
    public bool IsActivtyOpenAndDelay(int ActivityType)
        => First(ActivityType) is { } a && (a.OpenTime == 0 || a.OpenTime <= Now && Now <= (long)a.EndTime + a.DelayTime);
    public CSActivityOpenEntry? GetActivityEntry(ActivityType type) => GetActivityEntry((int)type);
    public CSActivityOpenEntry? GetActivityEntry(int ActivityType)
        => m_listOpenActivityList.Find(a => a.ActivityType == ActivityType && a.OpenTime != 0 && a.OpenTime <= Now && Now <= a.EndTime);
    public bool IsActivityDelayDisappear(int ActivityType) => GetDelayActivityEntry(ActivityType) != null;
    public CSActivityOpenEntry? GetDelayActivityEntry(int ActivityType)
        => m_listOpenActivityList.Find(a => a.ActivityType == ActivityType && a.EndTime < Now && a.DelayTime != 0);
}
