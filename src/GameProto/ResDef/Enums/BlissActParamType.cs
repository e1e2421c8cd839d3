namespace ResDef;

/// <summary>Bliss-lottery parameters, sent by the server.</summary>
public enum BlissActParamType
{
    BLISS_ACT_PARAM_AWARD_POOL_INIT_DIAMOND = 100,
    BLISS_ACT_PARAM_ONCE_LOTTER_DIAMOND = 101,
    BLISS_ACT_PARAM_MULTI_LOTTER_DIAMOND = 102,
    BLISS_ACT_PARAM_MULTI_LOTTER_CNT = 103,
    BLISS_ACT_PARAM_AWARD_POOL_ADD_DIAMOND_RATE = 104,
}
