namespace net;

/// <summary>Rewards of a level.</summary>
public enum XiaKeXingAwardType
{
    XIAKEXING_AWARD_NORMAL = 0,
    XIAKEXING_AWARD_LINGPAI = 1,
}
