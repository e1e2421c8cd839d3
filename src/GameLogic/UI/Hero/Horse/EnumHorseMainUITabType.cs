namespace GameLogic;

public enum EnumHorseMainUITabType
{
    TYPE_NONE = 0,
    TYPE_BEGIN = 1,
    TYPE_BASE_INFO = 1,
    TYPE_WAKE_UP = 2,
    TYPE_SOUL = 3,
    TYPE_FASHION = 4,
    TYPE_SKILL = 5,
    TYPE_MAX = 6,
}
