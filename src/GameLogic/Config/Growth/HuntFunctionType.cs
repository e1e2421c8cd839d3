namespace GameLogic;

/// <summary>Numbers that set the pace of the hunt.</summary>
public enum HuntFunctionType
{
    NULL = 0,
    MON_REFRESH_TIME = 1,
    CHARA_MOV_SPD = 2,
    CHARA_MODEL_SCALE = 3,
    CHARA_ATK_SPD = 4,
    MON_MAX_NUM = 5,
}
