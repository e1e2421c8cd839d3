namespace GameLogic;

public enum ConsumptionRankUIRankType
{
    TYPE_SELF_SVR = 0,
    type_CORSS_SVR = 1,
}
