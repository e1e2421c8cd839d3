namespace net;

/// <summary>Changes in a ranking.</summary>
public enum XyRankChangeEventType
{
    XY_RANK_CHANGE_EVENT_TYPE_OVER = 1,
    XY_RANK_CHANGE_EVENT_TYPE_NO1 = 2,
    XY_RANK_CHANGE_EVENT_TYPE_NORMAL = 3,
}
