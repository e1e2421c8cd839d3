namespace net;

/// <summary>State of a lucky-bag day.</summary>
public enum FUDAI_ACT_STATE
{
    FUDAI_ACT_STATE_NONE = 0,
    FUDAI_ACT_STATE_AWARD = 1,
    FUDAI_ACT_STATE_AWARD_CONTINUE = 2,
    FUDAI_ACT_STATE_AWARDED = 3,
}
