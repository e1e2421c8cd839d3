namespace GameLogic;

/// <summary>Which timed activities there are, and whether they are open now.</summary>
public sealed class ActivityDataMgr : Singleton<ActivityDataMgr>
{
    readonly List<CSActivityOpenEntry> m_listOpenActivityList = [];

    static long Now => TimeUtil.GetServerSeconds();

    public void OnActivityOpenConfig(CSMsgResult result, CSPkg? msg)
    {
        if (msg?.Body.Message is not CSNotifyActivityOpenConfig push)
            return;
        m_listOpenActivityList.Clear();
        m_listOpenActivityList.AddRange(((CSNotifyActivityOpenConfig)push.Keep()).ActivityList);
        GameEvent.Get<ICommUI>().OnActivityOpenChg();
    }

    public int Count => m_listOpenActivityList.Count;

    public void OnRoleLogout() => m_listOpenActivityList.Clear();

    // entrances ask every second: a predicate that captures would be garbage each time
    CSActivityOpenEntry? First(int type)
    {
        foreach (var a in m_listOpenActivityList)
            if (a.ActivityType == type)
                return a;
        return null;
    }

    public bool IsActivtyOpen(ActivityType type) => IsActivtyOpen((int)type);

    /// <summary>Without an opening time it is always open.</summary>
    public bool IsActivtyOpen(int ActivityType) =>
        First(ActivityType) is { } a && (a.OpenTime == 0 || a.OpenTime <= Now && Now <= a.EndTime);

    /// <summary>Open, or lingering after its end.</summary>
    public bool IsActivtyOpenAndDelay(int ActivityType) =>
        First(ActivityType) is { } a && (a.OpenTime == 0 || a.OpenTime <= Now && Now <= (long)a.EndTime + a.DelayTime);

    public CSActivityOpenEntry? GetActivityEntry(ActivityType type) => GetActivityEntry((int)type);

    public CSActivityOpenEntry? GetActivityEntry(int ActivityType)
    {
        foreach (var a in m_listOpenActivityList)
            if (a.ActivityType == ActivityType && a.OpenTime != 0 && a.OpenTime <= Now && Now <= a.EndTime)
                return a;
        return null;
    }

    public bool IsActivityDelayDisappear(int ActivityType) => GetDelayActivityEntry(ActivityType) != null;

    public CSActivityOpenEntry? GetDelayActivityEntry(int ActivityType)
    {
        foreach (var a in m_listOpenActivityList)
            if (a.ActivityType == ActivityType && a.EndTime < Now && a.DelayTime != 0)
                return a;
        return null;
    }
}
