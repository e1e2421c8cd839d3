namespace GameLogic;

/// <summary>When a closed activity opens next.</summary>
public sealed class MainActivityNetMgr : NetModule<MainActivityNetMgr>
{
    public void GetActivityNextOpenTimeReq(int activityType) =>
        Request(new CSGetActivityNextOpenTimeReq { ActivityType = activityType }, reply =>
            GameEvent.Get<ICommUI>().UpdateActivityNextOpenTime(reply.ActivityType, reply.OpenTime)
        );
}
