namespace GameLogic;

/// <summary>When the world boss is awake, and what is told of those who fight it.</summary>
public sealed class WorldBossDataMgr : BaseLogicSys<WorldBossDataMgr>
{
    const int MostEvents = 100;

    sealed class State
    {
        public readonly List<CSBroadcastNotifyRes> Events = [];
        public CSNotifyWorldBossActTime? Time;
    }

    static State Current => PerRole<State>.Now;

    public IReadOnlyList<CSBroadcastNotifyRes> BossEventDatas => Current.Events;
    public CSNotifyWorldBossActTime? WorldBossActTime => Current.Time;

    public void HandBossTime(CSNotifyWorldBossActTime time) => Current.Time = time;

    public override bool OnInit()
    {
        GameEvent.AddListener(ICommUI_Event.OnActivityOpenChg, ClearBossEventDatas);
        return true;
    }

    public void HandBossEvent(CSBroadcastNotifyRes news)
    {
        if (string.IsNullOrEmpty(news.Msg))
            return;
        if (Current.Events.Count == MostEvents)
            Current.Events.RemoveAt(0);
        Current.Events.Add(news);
        GameEvent.Get<IBattleUI>().UpdataWorldBossInfo();
    }

    /// <summary>Once it sleeps, nobody asks any more.</summary>
    void ClearBossEventDatas()
    {
        if (Game.IsOpen(ActivityType.ACTIVITY_TYPE_WORLD_BOSS))
            return;
        Current.Events.Clear();
        GameEvent.Get<IBattleUI>().UpdataWorldBossInfo();
    }
}
