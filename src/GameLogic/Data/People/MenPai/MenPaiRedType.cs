namespace GameLogic;

public enum MenPaiRedType
{
    TYPE_XIU_LIAN = 0,
    TYPE_TASK = 1,
    TYPE_FENG_LU = 2,
    TYPE_GONG_FA = 3,
    TYPE_DONATE = 4,
}
